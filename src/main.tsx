import "@fontsource-variable/vazirmatn";
import "./ui/theme.css";
import { createRoot } from "react-dom/client";
import { App } from "./app/app";
import { applyAppearance } from "./data/appearance";
import { startSession } from "./data/session";
import { startNavigation } from "./ui/navigation";

async function start() {
  await startSession();
  await applyAppearance();
  startNavigation();
  createRoot(document.getElementById("root")!).render(<App />);
}

void start();
