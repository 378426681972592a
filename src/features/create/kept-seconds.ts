export * from "~/media/kept-seconds";
