import IconColorFilter from "@tabler/icons-react/icons/IconColorFilter";
import IconSparkles from "@tabler/icons-react/icons/IconSparkles";
import { type ComponentProps, useRef } from "react";
import { GlassButton } from "~/ui/buttons/glass-button";
import { useHint } from "~/ui/hints/use-hint";
import styles from "./camera.module.css";
import { text } from "./texts";

interface FiltersButtonProps extends ComponentProps<"button"> {
  /** Faces, places and the like come with the colours. */
  hasEffects: boolean;
}

export function FiltersButton({ hasEffects, ...rest }: FiltersButtonProps) {
  const button = useRef<HTMLButtonElement>(null);
  useHint(hasEffects ? "arFilters" : undefined, () => [
    {
      target: button.current,
      title: text("Filters and effects"),
      text: text("Change the colors, put something on your face, or be somewhere else."),
    },
  ]);
  const Icon = hasEffects ? IconSparkles : IconColorFilter;
  return (
    <GlassButton ref={button} className={styles.round} name={text("Filters")} {...rest}>
      <Icon size={26} />
    </GlassButton>
  );
}
