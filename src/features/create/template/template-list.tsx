import IconSparkles from "@tabler/icons-react/icons/IconSparkles";
import { type UIEvent, useRef, useState } from "react";
import { Loading } from "~/core/loading";
import { localDigits } from "~/core/translations";
import { loadTemplates, type Template } from "~/data/creation/templates";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { RemoteImage } from "~/ui/image/remote-image";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { CreationFrame } from "../../editor/creation-frame";
import { text } from "../texts";
import { LoopingVideo } from "./looping-video";
import styles from "./template.module.css";

type OnChosen = (template: Template) => void;

/** The templates, each with an example that moves. */
export function TemplateList({ onChosen }: { onChosen: OnChosen }) {
  const loading = useOwn(() => new Loading(loadTemplates));
  const { value, failure } = useNotifier(loading.state);
  const templates = value?.templates ?? [];
  return (
    <CreationFrame title={text("Templates")}>
      {failure && <FailureNotice failure={failure} onRetry={() => void loading.refresh()} />}
      {!failure && !value && <Spinner />}
      {value && templates.length === 0 && <Notice Icon={IconSparkles} message={text("Nothing here yet")} />}
      {templates.length > 0 && <Carousel templates={templates} onChosen={onChosen} />}
    </CreationFrame>
  );
}

/** A finger that has let go may still move the cards. */
const restMs = 150;

/** The card in the middle plays, and can be chosen. */
function Carousel({ templates, onChosen }: { templates: readonly Template[]; onChosen: OnChosen }) {
  const [current, setCurrent] = useState(0);
  const [playing, setPlaying] = useState(0);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  const follow = ({ currentTarget }: UIEvent<HTMLElement>) => {
    const [first, second] = currentTarget.children as unknown as HTMLElement[];
    const step = second ? second.offsetLeft - first!.offsetLeft : 1;
    const index = Math.round(currentTarget.scrollLeft / step);
    setCurrent(index);
    clearTimeout(resting.current);
    resting.current = setTimeout(() => setPlaying(index), restMs);
  };
  const template = templates[current]!;
  return (
    <div className={styles.templates}>
      <h2>{template.templateName}</h2>
      <p>{text("{count} photos", { count: template.numberOfInput ?? 0 })}</p>
      <div className={styles.cards} onScroll={follow}>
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
