import IconArrowLeft from "@tabler/icons-react/icons/IconArrowLeft";
import { text } from "../first-texts";
import { IconButton } from "./icon-button";

/** The arrow at the top of what was opened. */
export const BackButton = ({ onClick }: { onClick: () => void }) => (
  <IconButton name={text("Back")} onClick={onClick}>
    <IconArrowLeft size={25} />
  </IconButton>
);
