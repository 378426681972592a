/** The file behind an address that another app or the browser has handed over, named so that its kind shows. */
export async function convertUriToFile(uri: string): Promise<File> {
  const reply = await fetch(uri);
  if (!reply.ok) throw new Error(`No file at ${uri}`);
  const content = await reply.blob();
  const lastPart = decodeURIComponent(new URL(reply.url || uri, "file:///").pathname.split("/").at(-1)!);
  const type = content.type.split(";")[0]!;
  const name = /\.\w+$/.test(lastPart) ? lastPart : `${lastPart || "file"}.${type.split("/")[1] ?? "bin"}`;
  return new File([content], name, { type });
}
