import IconTools from "@tabler/icons-react/icons/IconTools";
import type { ReactNode } from "react";
import { Screen } from "./screen";
import { Notice } from "./small/notice";
import { text } from "./texts";

/** Stands where a screen will come. */
export const ComingSoon = ({ title, actions }: { title: string; actions?: ReactNode }) => (
  <Screen title={title} actions={actions}>
    <Notice Icon={IconTools} title={title} message={text("We are still building this part of Tavlo.")} />
  </Screen>
);
