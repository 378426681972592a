/** Lets the user pick files of the phone, after a tap: "image/*", or "image/*,video/*". None where the user turns away. */
export async function pickFiles(accept: string, { several = false } = {}): Promise<readonly File[]> {
  const input = document.createElement("input");
  input.type = "file";
  input.accept = accept;
  input.multiple = several;
  input.hidden = true;
  // Some browsers forget one that isn't part of the page before the user has answered.
  document.body.append(input);
  const answered = new Promise((resolve) => {
    input.addEventListener("change", resolve);
    input.addEventListener("cancel", resolve);
  });
  input.click();
  await answered;
  input.remove();
  return [...(input.files ?? [])];
}
