import IconChartBar from "@tabler/icons-react/icons/IconChartBar";
import { useContext, useEffect, useState } from "react";
import { go } from "~/ui/navigation/screens";
import { text } from "../first-texts";
import { IsWatched, isOwnPost, type PostOperation } from "../post-on-show";
import styles from "../side-column.module.css";

let hasWiggled = false;

/** Draws attention to itself once, on the first own post that the user sees after a start. */
function WigglingChart() {
  const isWatched = useContext(IsWatched);
  const [isWiggling, setWiggling] = useState(false);
  useEffect(() => {
    if (!isWatched || hasWiggled) return;
    const timer = setTimeout(() => {
      hasWiggled = true;
      setWiggling(true);
    }, 1000);
    return () => clearTimeout(timer);
  }, [isWatched]);
  return <IconChartBar size={28} stroke={2.5} className={isWiggling ? styles.wiggling : undefined} />;
}

export const insights: PostOperation = {
  name: () => text("Post insights"),
  icon: IconChartBar,
  ColumnIcon: WigglingChart,
  appliesTo: ({ post }) => isOwnPost(post),
  run: ({ post }) => void go("insights", { post }),
};
