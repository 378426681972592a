import IconSparkles from "@tabler/icons-react/icons/IconSparkles";
import { type UIEvent, useLayoutEffect, useRef, useState } from "react";
import { Loading } from "~/core/loading";
import { localDigits } from "~/core/translations";
import { loadTemplates, type Template } from "~/data/creation/templates";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { CreationFrame } from "../../editor/creation-frame";
import type { CreateFlow } from "../create-flow";
import { text } from "../texts";
import { LoopingVideo } from "./looping-video";
import styles from "./template.module.css";

interface TemplateListProps {
  flow: CreateFlow;
  onChosen: (template: Template) => void;
}

/** The templates, each with an example that moves. */
export function TemplateList(props: TemplateListProps) {
  const loading = useOwn(() => new Loading(loadTemplates));
  const { value, failure } = useNotifier(loading.state);
  const templates = value?.templates ?? [];
  return (
    <CreationFrame title={text("Templates")}>
      {failure && <FailureNotice failure={failure} onRetry={() => void loading.refresh()} />}
      {!failure && !value && <Spinner />}
      {value && templates.length === 0 && <Notice Icon={IconSparkles} message={text("Nothing here yet")} />}
      {templates.length > 0 && <Carousel templates={templates} {...props} />}
    </CreationFrame>
  );
}

/** A finger that has let go may still move the cards. */
const restMs = 150;

interface CarouselProps extends TemplateListProps {
  templates: readonly Template[];
}

/** The card in the middle plays, and can be chosen. */
function Carousel({ templates, flow, onChosen }: CarouselProps) {
  const [current, setCurrent] = useState(() => Math.min(flow.templateIndex, templates.length - 1));
  const [playing, setPlaying] = useState(current);
  const cards = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    cards.current!.children[flow.templateIndex]?.scrollIntoView({ inline: "center" });
  }, [flow]);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  const follow = ({ currentTarget }: UIEvent<HTMLElement>) => {
    const [first, second] = currentTarget.children as unknown as HTMLElement[];
    const step = second ? second.offsetLeft - first!.offsetLeft : 1;
    const index = Math.round(currentTarget.scrollLeft / step);
    setCurrent(index);
    flow.templateIndex = index;
    clearTimeout(resting.current);
    resting.current = setTimeout(() => setPlaying(index), restMs);
  };
  const template = templates[current]!;
  return (
    <div className={styles.templates}>
      <h2>{template.templateName}</h2>
      <p>{text("{count} photos", { count: template.numberOfInput ?? 0 })}</p>
      <div ref={cards} className={styles.cards} onScroll={follow}>
        {templates.map((one, index) => (
          <button
            key={index}
            type="button"
            data-current={index === current || undefined}
            aria-label={one.templateName ?? ""}
            onClick={({ currentTarget }) =>
              index === current
                ? onChosen(one)
                : currentTarget.scrollIntoView({ behavior: "smooth", inline: "center", block: "nearest" })
            }
          >
            <RemoteImage url={one.coverImage.links?.href ?? ""} fit="cover" loading="eager" />
            {index === playing && <LoopingVideo source={one.cover.links?.href ?? ""} />}
          </button>
        ))}
      </div>
      <p>{localDigits(`${current + 1}/${templates.length}`)}</p>
      <CornerButton filled onClick={() => onChosen(template)}>
        {text("Choose photos")}
      </CornerButton>
    </div>
  );
}
