import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useSyncExternalStore,
} from "react";
import { Notifier } from "~/core/notifier";
import { showToast } from "~/core/toast";
import { text } from "../first-texts";

/** An overlay covers the app like a screen, but what lies under it shines through. */
type LayerKind = "screen" | "sheet" | "dialog" | "overlay";

/** A screen, sheet or dialog that lies over what was there before. */
export interface Layer {
  readonly key: number;
  readonly kind: LayerKind;
  readonly view: ReactNode;
  /** In the page's own time. */
  readonly openedAt: number;
  /** On its way out; it no longer counts. */
  readonly closing: boolean;
  /** False: neither Back nor a tap beside it closes it. */
  readonly dismissible: boolean;
  /** It darkens what lies under it. */
  readonly dims: boolean;
  /** What a screen reader calls a sheet or dialog. */
  readonly label?: string;
  /** A video under it plays on. */
  readonly playsOn: boolean;
  /** It stands where it is from its first frame on. */
  readonly isQuick: boolean;
  /** Its user makes or writes something there. */
  readonly forWork: boolean;
  /** Asked before Back closes the layer, the newest first. One that returns true has dealt with it. */
  readonly backHandlers: Set<() => boolean>;
  close(): void;
}

/** What opening gives back; only this closes what was opened. */
export interface Opened<Result> {
  close(result?: Result): void;
  /** Resolves when it is closed, by whomever: with nothing where it was left without a result. */
  closed: Promise<Result | undefined>;
}

/** The parts of the app that its bar leads to. Each keeps the screens that were opened in it. */
const tabs = ["feed", "explore", "chat", "profile"] as const;
export type Tab = (typeof tabs)[number];

/** Where layers lie: over a tab's own screen, with the tab bar in view, or over the whole app. */
type Place = Tab | "root";

interface Navigation {
  tab: Tab;
  layers: Readonly<Record<Place, readonly Layer[]>>;
}

export const navigation = new Notifier<Navigation>({
  tab: "feed",
  layers: { feed: [], explore: [], chat: [], profile: [], root: [] },
});

export const closingMs = 240;
let lastKey = 0;
/** When a layer came or went last, in the page's own time, and when one came into view. */
let movedAt = 0;
let openedAt = 0;
/** Nobody has read sooner what came. */
const readingMs = 500;
const fingerWidth = 24;

function change(place: Place, change: (layers: readonly Layer[]) => readonly Layer[]): void {
  const { tab, layers } = navigation.value;
  navigation.set({ tab, layers: { ...layers, [place]: change(layers[place]) } });
}

const live = (layers: readonly Layer[]) => layers.filter((layer) => !layer.closing);

interface OpenOptions {
  /** A screen over the whole app rather than within its tab. Sheets and dialogs always are. */
  overTabs?: boolean;
  dismissible?: boolean;
  dims?: boolean;
  label?: string;
  playsOn?: boolean;
  isQuick?: boolean;
  forWork?: boolean;
}

export function open<Result = void>(
  kind: LayerKind,
  view: (opened: Opened<Result>) => ReactNode,
  {
    overTabs = false,
    dismissible = true,
    dims = true,
    playsOn = false,
    isQuick = false,
    forWork = false,
    label,
  }: OpenOptions = {},
): Opened<Result> {
  // What is opened from a sheet that stays lies over it, too.
  const isCovered = live(navigation.value.layers.root).length > 0;
  const place: Place = kind !== "screen" || overTabs || isCovered ? "root" : navigation.value.tab;
  const key = ++lastKey;
  const { promise, resolve } = Promise.withResolvers<Result | undefined>();
  const close = (result?: Result) => {
    if (!live(navigation.value.layers[place]).some((layer) => layer.key === key)) return;
    movedAt = performance.now();
    change(place, (layers) =>
      layers.map((layer) => (layer.key === key ? { ...layer, closing: true } : layer)),
    );
    setTimeout(() => change(place, (layers) => layers.filter((layer) => layer.key !== key)), closingMs);
    resolve(result);
  };
  const opened = { close, closed: promise };
  movedAt = openedAt = performance.now();
  const layer: Layer = {
    key,
    kind,
    view: view(opened),
    openedAt,
    closing: false,
    dismissible,
    dims,
    label,
    playsOn,
    isQuick,
    forWork,
    backHandlers: new Set(),
    close: () => close(),
  };
  change(place, (layers) => [...layers, layer]);
  // A slow phone takes a while to draw it.
  requestAnimationFrame(() => {
    openedAt = performance.now();
  });
  keepHistory();
  return opened;
}

export const openScreen = (view: ReactNode, options?: OpenOptions): Opened<void> =>
  open("screen", () => view, options);

export function selectTab(tab: Tab): void {
  if (tab !== navigation.value.tab) navigation.set({ ...navigation.value, tab });
}

/** Told the tab that was tapped by a user who was already at its beginning. */
export const jumpTopOfList = new Notifier<Tab | null>(null);

/** Closes the screens over a tab; false when there were none. */
export function closeScreensOfTab(tab: Tab): boolean {
  const layers = live(navigation.value.layers[tab]);
  for (const layer of layers) layer.close();
  return layers.length > 0;
}

/** Closes what would lie over a new screen. */
export function closeSheets(): void {
  for (const layer of live(navigation.value.layers.root)) if (layer.kind !== "screen") layer.close();
}

/** Leads to a tab's own screen: what lies over it closes first. */
export function showTab(tab: Tab): void {
  for (const layer of live(navigation.value.layers.root)) layer.close();
  closeScreensOfTab(tab);
  selectTab(tab);
}

/** Leaves only the tabs. */
export function closeAll(): void {
  for (const layer of Object.values(navigation.value.layers).flatMap(live)) layer.close();
}

/** What lies open where the user is, the topmost last. */
function inView(): Layer[] {
  const { tab, layers } = navigation.value;
  return live([...layers[tab], ...layers.root]);
}

/** Whether the user makes or writes something: a late answer takes nobody away from that. */
export const isAtWork = (): boolean =>
  inView().some(({ forWork }) => forWork) || !!document.activeElement?.matches("input, textarea");

/** Asked when Back is pressed with nothing left to close. */
export const lastBack: { ask: () => void } = { ask: () => leaveApp() };

export function back(): void {
  const top = inView().at(-1);
  if (!top) lastBack.ask();
  else if (![...top.backHandlers].toReversed().some((handler) => handler()) && top.dismissible) top.close();
}

/*
 * Back in the browser. Each layer has an entry in the history, and two more lie over the first, so that Back always
 * comes to us: also when it is pressed again before a busy phone has answered. Entries that a closed layer leaves behind
 * serve the next one.
 */
interface Entry {
  depth: number;
  /** Nothing was open here before the app. */
  isAlone: boolean;
}

const entry = () => history.state as Entry;
const depth = () => entry().depth;
let lastDepth = 0;
let isLeaving = false;

function keepHistory(): void {
  while (depth() < inView().length + 2) history.pushState({ ...entry(), depth: depth() + 1 }, "");
  lastDepth = depth();
}

/** Goes back to what was there before the app. Where nothing was, the phone's next Back ends it. */
export function leaveApp(): void {
  const { depth, isAlone } = entry();
  if (isAlone) {
    isLeaving = true;
    showToast(text("Press Back once more to leave."));
  }
  history.go(isAlone ? -depth : -depth - 1);
}

/** Takes over the browser's Back. */
export function startNavigation(): void {
  if (!history.state) history.replaceState({ depth: 0, isAlone: history.length === 1 } satisfies Entry, "");
  keepHistory();
  addEventListener("popstate", () => {
    if (!isLeaving) {
      if (depth() < lastDepth) back();
      keepHistory();
    }
    isLeaving = false;
  });
  let press = { at: 0, x: 0, y: 0, isAgain: false };
  document.addEventListener(
    "pointerdown",
    ({ timeStamp: at, pointerType, clientX: x, clientY: y }) => {
      const isNear = Math.hypot(x - press.x, y - press.y) < fingerWidth;
      press = { at, x, y, isAgain: isNear && pointerType === "touch" };
    },
    { capture: true },
  );
  // Neither a press that began before something opened nor the second tap of a double tap answers what has just come, nor
  // does a finger that taps the same place once more because nothing seemed to happen.
  document.addEventListener(
    "click",
    (event) => {
      const isSecondTap = event.detail > 1 && event.timeStamp - movedAt < closingMs;
      const isOldPress = press.at < openedAt + (press.isAgain ? readingMs : 0);
      if (!isSecondTap && !(isOldPress && event.detail > 0)) return;
      event.preventDefault();
      event.stopPropagation();
    },
    { capture: true },
  );
  // Escape closes what Back would close; what it was meant for first, such as a list of suggestions, keeps it.
  document.addEventListener("keydown", (event) => {
    if (event.key === "Escape" && !event.defaultPrevented && !event.isComposing && inView().length > 0)
      back();
  });
}

export const LayerContext = createContext<Layer | null>(null);

/** Asks whether the layer around it is still open: the app may have closed everything. */
export function useIsOpen(): () => boolean {
  const layer = useContext(LayerContext);
  return () =>
    Object.values(navigation.value.layers).some((layers) =>
      live(layers).some(({ key }) => key === layer?.key),
    );
}

/** Lets the screen around it answer Back itself; `handler` returns true when it did. */
export function useBack(handler: () => boolean): void {
  const layer = useContext(LayerContext);
  const answer = useEffectEvent(handler);
  useEffect(() => {
    const own = () => answer();
    layer?.backHandlers.add(own);
    return () => void layer?.backHandlers.delete(own);
  }, [layer]);
}

function isInView(layer: Layer | null, tab: Tab | null): boolean {
  const { layers, tab: current } = navigation.value;
  const screens = (layers: readonly Layer[]) => live(layers).filter(({ kind }) => kind === "screen");
  const covers = screens(layers.root);
  if (layer && layers.root.some(({ key }) => key === layer.key)) {
    return layer.kind !== "screen" || covers.at(-1)?.key === layer.key;
  }
  if (covers.length > 0) return false;
  const top = screens(layers[current]).at(-1);
  return layer ? top?.key === layer.key : !top && (tab === null || tab === current);
}

export const TabContext = createContext<Tab | null>(null);

/** Whether the user sees the screen around it, sheets and dialogs over it aside. */
export function useIsInView(): boolean {
  const layer = useContext(LayerContext);
  const tab = useContext(TabContext);
  return useSyncExternalStore(navigation.listen, () => isInView(layer, tab));
}

/** Scrolls a tab's list back to its top when the user taps the tab again. */
export function useJumpTopOfList(scrollToTop: () => void): void {
  const tab = useContext(TabContext);
  const scroll = useEffectEvent(scrollToTop);
  useEffect(() => jumpTopOfList.listen((tapped) => tapped === tab && scroll()), [tab]);
}

/** Whether a sheet, dialog or overlay lies over the screen in view that a video has to wait for. */
export const useIsInterrupted = (): boolean =>
  useSyncExternalStore(navigation.listen, () => {
    const open = live(navigation.value.layers.root);
    const over = open.slice(open.findLastIndex(({ kind }) => kind === "screen") + 1);
    return over.some(({ playsOn }) => !playsOn);
  });
