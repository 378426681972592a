import { storageKey } from "~/core/storage-keys";
import { SaveMusicResponse } from "../models/music";
import { replyCopy } from "./reply-copies";

/** The page of saved sounds that came last. */
export const savedMusicCopy = replyCopy(storageKey("dBKeySavedMusic"), SaveMusicResponse);
