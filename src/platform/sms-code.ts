/** Waits for the text message that brings this page's code. Null where the browser can't read it. */
export async function waitForSmsCode(signal: AbortSignal): Promise<string | null> {
  if (!("OTPCredential" in globalThis)) return null;
  const wanted = { otp: { transport: ["sms"] }, signal } as CredentialRequestOptions;
  try {
    const message = (await navigator.credentials.get(wanted)) as { code?: string } | null;
    return message?.code ?? null;
  } catch {
    return null;
  }
}
