import { ApiUrl } from "~/core/api-url";
import type { RequestOptions } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { ContentMetadata } from "../models/post";
import { StoryMetadata } from "../models/story";
import type { Field } from "../record";

/** A file of a post or story with its size on the screen. A clip comes as two, its still first. */
export interface UploadFile {
  file: File;
  width: number;
  height: number;
}

/** What the author decides about a post. */
export interface PostDetails {
  title: string;
  isPrivate: boolean;
  preventComment: boolean;
  preventSave: boolean;
  preventRepost: boolean;
}

export type SendOptions = Required<Pick<RequestOptions, "onSendProgress" | "signal">>;

const sizes = (files: readonly UploadFile[]): string =>
  `[${files
    .map(({ width, height }) => JSON.stringify({ commandName: null, ratio: { width, height } }))
    .join(", ")}]`;

const noPlace = { latitude: "0.0", longitude: "0.0" };

function form(fields: Record<string, string | boolean>, files: readonly UploadFile[]): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) body.append(name, String(value));
  for (const { file } of files) {
    body.append("contents", new Blob([file], { type: "application/octet-stream" }), file.name);
  }
  return body;
}

/** What the server has made of the upload; null when no usable answer came, and nobody knows whether it arrived. */
const send = <Made>(url: string, body: FormData, type: Field<Made>, options: SendOptions) =>
  request<Made | "refused" | null>({
    ...options,
    method: "post",
    url,
    body,
    read: as(type),
    otherwise: () => "refused",
  });

export const uploadRepository = {
  newPost(
    { title, isPrivate, preventComment, preventSave, preventRepost }: PostDetails,
    files: readonly UploadFile[],
    options: SendOptions,
  ) {
    const fields = {
      title,
      ...noPlace,
      filterArguments: sizes(files),
      preventComment,
      preventSave,
      preventRepost,
      isPublic: !isPrivate,
      shopTags: "[]",
    };
    return send(ApiUrl.newpost(), form(fields, files), ContentMetadata, options);
  },

  newStory: (files: readonly UploadFile[], options: SendOptions) =>
    send(
      ApiUrl.newStory(),
      form({ ...noPlace, filterArguments: sizes(files) }, files),
      StoryMetadata,
      options,
    ),
};
