import { pickFiles } from "~/platform/pick-files";

/** Opens the camera over the whole app. Gives the photo, or nothing where the user turned away. */
export async function takePhoto(): Promise<File | undefined> {
  const [photo] = await pickFiles("image/*");
  return photo;
}
