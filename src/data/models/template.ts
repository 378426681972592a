import { type Infer, integer, list, real, record, text, truth } from "../record";

const TemplateLink = record({ href: text });

/** A named file of a template. */
const Cover = record({ name: text, md5: text, links: TemplateLink });
export type Cover = Infer<typeof Cover>;

export const Frame = record({
  /** Which of the user's pictures the frame shows, from 1. */
  userInput: integer,
  mainFrame: Cover,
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
  music: Cover.required(),
  cover: Cover.required(),
  coverImage: Cover.required(),
  transitions: list(Transition.required(), { onBadElement: "fail" }),
  frames: list(Frame.required(), { onBadElement: "fail" }),
});
export type Template = Infer<typeof Template>;

export const TemplatesResponse = record({
  templates: list(Template.required(), { onBadElement: "fail" }),
});
export type TemplatesResponse = Infer<typeof TemplatesResponse>;
