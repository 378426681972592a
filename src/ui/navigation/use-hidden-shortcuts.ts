import { useEffect } from "react";
import { hideShortcutsButton } from "~/core/shortcuts-button";
import { useIsInView } from "./navigation";

/** Keeps the shortcuts button away while the screen is in view, where something else stands in its place. */
export function useHiddenShortcuts(isInPlace = true): void {
  const isHidden = useIsInView() && isInPlace;
  useEffect(() => (isHidden ? hideShortcutsButton() : undefined), [isHidden]);
}
