import { filterLayer } from "~/media/item-layers";
import { FilePicture } from "../files/file-picture";
import { Tile, TileStrip } from "../lists/tile-strip";
import { LayerView } from "../media/layer-view";
import { text } from "../texts";
import { type FilterClip, filterClips } from "./filter-clips";
import { filterName } from "./filter-name";

interface FilterStripProps {
  /** Shows under each filter. */
  picture?: Blob | null;
  /** Their names. */
  chosen: readonly string[];
  /** Nothing of what it colours has a filter. */
  isPlain?: boolean;
  /** Told null for the picture without a filter. */
  onChoose: (filter: FilterClip | null) => void;
  /** For filters that last as long as a finger rests on them. */
  onHold?: (filter: FilterClip) => void;
  onLetGo?: () => void;
}

/** The colour filters side by side, the picture without one first. */
export function FilterStrip({
  picture = null,
  chosen,
  isPlain = chosen.length === 0,
  onChoose,
  onHold,
  onLetGo,
}: FilterStripProps) {
  const under = <FilePicture file={picture} />;
  return (
    <TileStrip
      label={text("Filters")}
      list={filterClips}
      first={
        <Tile name={text("Original")} isChosen={isPlain} onTap={() => onChoose(null)}>
          {under}
        </Tile>
      }
      tile={(filter) => (
        <Tile
          key={filter.name}
          name={filterName(filter.name)}
          isChosen={chosen.includes(filter.name)}
          onTap={() => onChoose(filter)}
          onHold={onHold && (() => onHold(filter))}
          onLetGo={onLetGo}
        >
          {under}
          <LayerView layer={filterLayer(filter.file)} />
        </Tile>
      )}
    />
  );
}
