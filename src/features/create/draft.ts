export * from "~/media/draft-item";
