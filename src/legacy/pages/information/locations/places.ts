/** What the bank tells of its branches and cash machines, and how the map marks them. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { Position } from '#base/maps/map';
import { readDecimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { texts } from './texts';

type Found = StepReply<'locationUtilities/ktro_location_proximitySearch', 'search'>;
export type Place = EntryOf<Found['objZorvLocation']>;

export function positionOf({ latitude, longitude }: Found['centre'] | Place = {}): Position | undefined {
  return latitude && longitude ? { lat: Number(latitude), lng: Number(longitude) } : undefined;
}

/** "{atm=ATM, branch=Branch}" by the keys in lower case. What is no entry is reported and left out. */
function entriesIn(info: string): ReadonlyMap<string, string> {
  const entries = new Map<string, string>();
  for (const entry of info.replace(/^\{|\}$/g, '').split(', ')) {
    const [key, value] = [entry.slice(0, entry.indexOf('=')), entry.slice(entry.indexOf('=') + 1)];
    if (key && value !== entry) entries.set(key.toLowerCase(), value);
    else if (entry) SiteCatalystAPI.addToSiteCatalystErrorTracking(siteCatalyst.internalError, entry);
  }
  return entries;
}

export const placeTypes = (): readonly { readonly key: string; readonly label: string }[] =>
  [...entriesIn(KT.getLocatorTypeInfo())].map(([key, label]) => ({ key, label }));

const typeOf = ({ locationType = '' }: Place): string => locationType.toLowerCase();

/** Only branches have a grey icon for when they are closed. Of a kind without an icon, the map draws its own sign. */
export function getImageNameType(place: Place): string | undefined {
  const [type, { operatingHours }] = [typeOf(place), place];
  const file = entriesIn(KT.getLocatorImageInfo() ?? '').get(`${type}_img`);
  const prefix = type === 'branch' && operatingHours?.isOpenNow === false ? 'grey_popup_' : 'popup_';
  return file && `/${KT.getDocRoot() ?? ''}/QVJ/presignon/images/${prefix}${file}`;
}

/** As markup: some are trade marks. */
export const kindOf = (place: Place): string =>
  placeTypes().find(({ key }) => key === typeOf(place))?.label ?? '';

/** Only machines are there at any hour. Of a branch or a shop without hours, nobody has told them. */
function openingHours(place: Place): string | undefined {
  const { operatingHours } = place;
  if (!operatingHours) return typeOf(place) === 'atm' ? texts.always : undefined;
  const { days, from, to } = operatingHours;
  return fillIn(texts.hours, { days, from, to });
}

export const distanceOf = ({ distance }: Place): string | undefined =>
  readDecimal(distance) && fillIn(texts.distance, { distance: showAmount(distance, KT.getMoneyFormat(), 1) });

export function factsOf(place: Place): readonly object[] {
  const { address, operatingHours } = place;
  return [
    { label: texts.address, value: address },
    { label: texts.openingHours, value: openingHours(place) },
    ...(operatingHours?.isOpenNow !== undefined
      ? [{ label: texts.now, value: operatingHours.isOpenNow ? texts.openNow : texts.closedNow }]
      : []),
    { label: texts.wayThere, value: distanceOf(place) },
  ];
}
