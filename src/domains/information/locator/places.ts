import type { EntryOf, Reply } from '#bank/calls';
import type { Marker } from '#base/maps/map';
import { numberIn } from '#base/told';
import { listed } from '#core/calls/reply';

type Told = Reply<'atmLocator/getLocations'>;

export interface Place extends Pick<EntryOf<Told['locations']>, 'kind'> {
  readonly title: string;
  /** It may hold line breaks as markup. */
  readonly address: string;
  /** Decimal degrees as texts. */
  readonly pos: {
    readonly latitude?: string;
    readonly longitude?: string;
    /** Kilometres, where the customer's own position is known. */
    readonly distance?: number;
  };
}

export const placesIn = ({ locations }: Told): readonly Place[] =>
  listed('title', locations).map(({ pos = {}, address = '', ...place }) => ({
    ...place,
    address,
    pos: { ...pos, distance: numberIn(pos.distance) },
  }));

export interface LocationDetail {
  readonly title: string;
  readonly titleTag: string;
  readonly address: string;
  /** None where no map shows. */
  readonly markers?: readonly Marker[];
}

/** None where the bank doesn't say it. */
export const markerOf = (label: string, { latitude, longitude }: Place['pos']): Marker | undefined =>
  latitude && longitude ? { lat: Number(latitude), lng: Number(longitude), label } : undefined;

export const distanceTag = ({ pos: { distance } }: Place, unit: string): string =>
  distance === undefined ? '' : `${distance.toFixed(2)}${unit}`;

/** One for all that stand at the same place, as a branch and its cash machines do. */
export const markersOf = (places: readonly Place[]): readonly Marker[] =>
  places
    .flatMap(({ title, pos }) => markerOf(title, pos) ?? [])
    .filter((marker, index) => placesAt(marker, places.slice(0, index)).length === 0);

/** Numbers are compared as the bank wrote them. */
export const placesAt = ({ lat, lng }: Marker, places: readonly Place[]): readonly Place[] =>
  places.filter(({ title, pos }) => {
    const marker = markerOf(title, pos);
    return marker?.lat === lat && marker.lng === lng;
  });
