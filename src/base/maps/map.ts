/** All that pages know of maps, in every generation. */
import { Scope } from '../scope';
import type { MapPlan, Marker } from './contract';
import { loadMapScript, type MapSource } from './script';

export type { MapPlan, Marker, Position } from './contract';
export { hasMaps, type MapSource } from './script';

export interface ShownMap {
  /** Fails if the script does not come. Of a map that is destroyed before, nothing more is heard. */
  readonly drawn: Promise<void>;
  readonly destroy: () => void;
}

/** Fills the holder, which needs a size of its own. */
export function showMap<Place extends Marker>(
  holder: HTMLElement,
  plan: MapPlan<Place>,
  source?: MapSource,
): ShownMap {
  const life = new Scope();
  const drawn = life.during(loadMapScript(source)).then((draw) => void life.onEnd(draw(holder, plan)));
  return { drawn, destroy: () => life.end() };
}
