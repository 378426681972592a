/** Runs in each page before the app, and remembers every player that it makes. */
export function rememberPlayers() {
  const made = [];
  const create = document.createElement.bind(document);
  document.createElement = (name, options) => {
    const element = create(name, options);
    if (name === "video") made.push(new WeakRef(element));
    return element;
  };
  window.players = () => {
    const loaded = made.flatMap((video) => video.deref() ?? []).filter((video) => video.hasAttribute("src"));
    return { loaded: loaded.length, playing: loaded.filter((video) => !video.paused).length };
  };
}
