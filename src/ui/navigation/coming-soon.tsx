import IconTools from "@tabler/icons-react/icons/IconTools";
import type { ReactNode } from "react";
import { Notice } from "../loading/notice";
import { text } from "../texts";
import { Screen } from "./screen";

/** Stands where a screen will come. */
export const ComingSoon = ({ title, actions }: { title: string; actions?: ReactNode }) => (
  <Screen title={title} actions={actions}>
    <Notice Icon={IconTools} title={title} message={text("We are still building this part of Tavlo.")} />
  </Screen>
);
