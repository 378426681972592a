import { useSyncExternalStore } from "react";
import type { Layer } from "~/media/composition";
import type { CompositionPlayer } from "~/media/composition-player";
import { LayerView } from "./layer-view";

interface CompositionViewProps {
  /** From back to front. They lie in the frame around them. */
  layers: readonly Layer[];
  /** Without one nothing stops, and filters move by themselves. */
  player?: CompositionPlayer;
}

const never = () => () => {};

/** Shows the layers of a composition, as far as its player has come. */
export function CompositionView({ layers, player }: CompositionViewProps) {
  const players = useSyncExternalStore(player?.videos.listen ?? never, () => player?.videos.value);
  const videos = layers.filter(({ kind }) => kind === "video");
  return layers.map((layer, index) => (
    <LayerView
      key={index}
      layer={layer}
      clock={player?.sinceBegin}
      player={players?.[videos.indexOf(layer)]}
    />
  ));
}
