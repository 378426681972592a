import type { TablerIcon } from "@tabler/icons-react";
import IconBrandInstagram from "@tabler/icons-react/icons/IconBrandInstagram";
import IconBrandTelegram from "@tabler/icons-react/icons/IconBrandTelegram";
import IconBrandTiktok from "@tabler/icons-react/icons/IconBrandTiktok";
import IconBrandTwitter from "@tabler/icons-react/icons/IconBrandTwitter";
import IconBrandYoutube from "@tabler/icons-react/icons/IconBrandYoutube";
import styles from "./post-owner.module.css";

const logos = new Map<string, TablerIcon>([
  ["instagram", IconBrandInstagram],
  ["telegram", IconBrandTelegram],
  ["twitter", IconBrandTwitter],
  ["tiktok", IconBrandTiktok],
  ["youtube", IconBrandYoutube],
]);

/** The mark of the network that a page was taken over from, where the end of its name says so. */
export function NetworkLogo({ pageId }: { pageId: string }) {
  const Logo = logos.get(pageId.split("@").at(-1)!);
  return (
    Logo && (
      <span className={styles.network}>
        <Logo size={14} />
      </span>
    )
  );
}
