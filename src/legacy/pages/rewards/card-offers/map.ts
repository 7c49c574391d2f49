import { hasMaps, showMap } from '#base/maps/map';
import { KT } from '#legacy/record/record';
import { mapSource } from '#legacy/runtime/device/maps';
import { shownStep } from '#legacy/runtime/steps/go-to-step';
import { clearRefusal, showRefusal } from '#legacy/runtime/steps/send';
import { markersOf } from '../shared/offers';
import { type Offer, page, road } from './road';
import { texts } from './texts';

/** Whether the market shows maps of its offers, and one of these has a place on it. */
export const areOnMap = (offers: readonly Offer[]): boolean =>
  KT.mapVisibilityRule() === 'true' && hasMaps(mapSource()) && markersOf(offers).length > 0;

/** Draws them in place of the map that the holder has. Without a map the customer is led back, and told there. */
export function drawMap(
  holderId: string,
  offers: readonly Offer[],
  goBack: () => void,
  onPick?: (offer: Offer) => void,
): void {
  const { maps, position: own } = road.state;
  maps.get(holderId)?.destroy();
  clearRefusal();
  const markers = markersOf(offers);
  const [centre] = markers;
  const holder = document.getElementById(holderId);
  if (!holder || !centre) return;
  const map = showMap(holder, { centre, markers, own, onPick: ({ offer }) => onPick?.(offer) }, mapSource());
  maps.set(holderId, map);
  map.drawn.catch(() => {
    // He may have gone on meanwhile.
    if (holder.hidden || !shownStep(document.getElementById(page))?.contains(holder)) return;
    goBack();
    showRefusal({ status: 'error', errorCode: '', errorMsg: texts.noMap });
  });
}
