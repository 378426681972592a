/*
 * Makes a mediabunny input that detects the container format and reads from the blob.
 */
import { ALL_FORMATS, BlobSource, Input } from "mediabunny";

export const open = (file: Blob): Input => new Input({ source: new BlobSource(file), formats: ALL_FORMATS });
