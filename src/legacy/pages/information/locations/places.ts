/** What the bank tells of its branches and cash machines, and how the map marks them. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { Position } from '#base/maps/map';
import { type Decimal, readDecimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { texts } from './texts';

type Told = StepReply<'locationUtilities/ktro_location_proximitySearch', 'search'>;

export interface Place {
  /** As the market's list of kinds has it. */
  readonly type: string;
  readonly name: string;
  readonly address?: string;
  readonly position?: Position;
  /** Kilometres from where the search began. */
  readonly distance?: Decimal;
  readonly hours?: { readonly days?: string; readonly from?: string; readonly to?: string };
  /** Nothing where nobody knows. */
  readonly isOpenNow?: boolean;
}

/** What the bank has found, and around which place. */
export interface Found {
  readonly places: readonly Place[];
  readonly centre?: Position;
  readonly near?: string;
}

const positionIn = ({ latitude, longitude }: NonNullable<Told['centre']>): Position | undefined =>
  latitude && longitude ? { lat: Number(latitude), lng: Number(longitude) } : undefined;

/** Without a name it is known by its address. */
export const placeIn = (told: EntryOf<Told['objZorvLocation']>): Place => ({
  type: told.locationType?.toLowerCase() ?? '',
  name: told.locationName ?? told.address ?? '',
  address: told.address,
  position: positionIn(told),
  distance: readDecimal(told.distance),
  hours: told.operatingHours,
  isOpenNow: told.operatingHours?.isOpenNow,
});

export const foundIn = ({ objZorvLocation = [], centre }: Told): Found => ({
  places: objZorvLocation.map(placeIn),
  centre: centre && positionIn(centre),
  near: centre?.name,
});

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

/** Only branches have a grey icon for when they are closed. Of a kind without an icon, the map draws its own sign. */
export function getImageNameType({ type, isOpenNow }: Place): string | undefined {
  const file = entriesIn(KT.getLocatorImageInfo() ?? '').get(`${type}_img`);
  const prefix = type === 'branch' && isOpenNow === false ? 'grey_popup_' : 'popup_';
  return file && `/${KT.getDocRoot() ?? ''}/QVJ/presignon/images/${prefix}${file}`;
}

/** As markup: some are trade marks. */
export const kindOf = ({ type }: Place): string => placeTypes().find(({ key }) => key === type)?.label ?? '';

/** Nothing where nobody has told them. */
const openingHours = ({ hours }: Place): string | undefined =>
  hours && fillIn(texts.hours, { days: hours.days, from: hours.from, to: hours.to });

export const distanceOf = ({ distance }: Place): string | undefined =>
  distance && fillIn(texts.distance, { distance: showAmount(distance, KT.getMoneyFormat(), 1) });

export function factsOf(place: Place): readonly object[] {
  const { address, isOpenNow } = place;
  return [
    { label: texts.address, value: address },
    { label: texts.openingHours, value: openingHours(place) },
    ...(isOpenNow === undefined
      ? []
      : [{ label: texts.now, value: isOpenNow ? texts.openNow : texts.closedNow }]),
    { label: texts.wayThere, value: distanceOf(place) },
  ];
}
