import IconColorFilter from "@tabler/icons-react/icons/IconColorFilter";
import { text } from "../../texts";
import type { Tool } from "../../tool";

export const filters: Tool = {
  id: "filters",
  name: () => text("Filters"),
  icon: IconColorFilter,
  load: async () => (await import("./filters-tool")).FiltersTool,
};
