import type { Outcome } from "~/core/outcome";
import { site } from "~/core/server-address";
import { storageKey } from "~/core/storage-keys";
import { replyCopy } from "../http/reply-copies";
import { type Infer, integer, list, real, record, text, truth } from "../record";

const TemplateLink = record({ href: text });

const TemplateFile = record({ name: text, md5: text, links: TemplateLink });
export type TemplateFile = Infer<typeof TemplateFile>;

export const Frame = record({
  /** Which of the user's pictures the frame shows, from 1. */
  userInput: integer,
  mainFrame: TemplateFile,
  ffmpegCommand: text.as("ffmpeg_command"),
  ffmpegCommandMd5: text.as("ffmpeg_command_md5"),
});
export type Frame = Infer<typeof Frame>;

export const Transition = record({
  transition: text,
  reverse: truth,
  numberOfImages: integer,
  openGlCommand: text.as("openGL_command"),
  progress: real.required(),
  link: TemplateLink.required(),
  md5: text,
});
export type Transition = Infer<typeof Transition>;

/** A video made from the user's pictures. */
export const Template = record({
  templateName: text,
  numberOfInput: integer.as("numberOFInput"),
  music: TemplateFile.required(),
  cover: TemplateFile.required(),
  coverImage: TemplateFile.required(),
  transitions: list(Transition.required(), { required: true }),
  frames: list(Frame.required(), { required: true }),
});
export type Template = Infer<typeof Template>;

export const TemplatesResponse = record({
  templates: list(Template.required(), { required: true }),
});
export type TemplatesResponse = Infer<typeof TemplatesResponse>;

const copy = replyCopy(storageKey("dBKeysTemplatesData"), TemplatesResponse, {
  since: storageKey("dBKeysTemplateTimestamp"),
  milliseconds: 86_400_000,
});

/** The server is asked anew once the kept templates are a day old. */
export const loadTemplates = (): Promise<Outcome<TemplatesResponse>> => copy.load(site`filters/templates/`);
