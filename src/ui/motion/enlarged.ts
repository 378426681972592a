/** Whether a pinch has enlarged the page. The browser moves it then, and no finger drags anything in it. */
export const isEnlarged = (): boolean => visualViewport!.scale > 1.01;

/** Lets style sheets know. */
export const watchEnlarging = (): void =>
  visualViewport!.addEventListener("resize", () =>
    document.documentElement.toggleAttribute("data-enlarged", isEnlarged()),
  );
