import type { Heard } from '#base/words';
import type { Marker } from '#base/maps/map';

export type PlaceKind = 'ATM' | 'BRANCH';

/** As the bank lists it. The address may hold line breaks as markup. */
export interface Place {
  readonly kind: Heard<PlaceKind>;
  readonly title: string;
  readonly address: string;
  /** Decimal degrees as texts. */
  readonly pos: {
    readonly latitude: string;
    readonly longitude: string;
    /** Kilometres, where the customer's own position is known. */
    readonly distance?: number;
  };
}

export interface LocationDetail {
  readonly title: string;
  readonly titleTag: string;
  readonly address: string;
  /** None where no map shows. */
  readonly markers?: readonly Marker[];
}

export const positionOf = ({ pos }: Place) => ({ lat: Number(pos.latitude), lng: Number(pos.longitude) });

export const distanceTag = ({ pos: { distance } }: Place, unit: string): string =>
  distance === undefined ? '' : `${distance.toFixed(2)}${unit}`;

/** One for all that stand at the same place, as a branch and its cash machines do. */
export const markersOf = (places: readonly Place[]): readonly Marker[] =>
  places
    .map((place) => ({ ...positionOf(place), label: place.title }))
    .filter((marker, index) => placesAt(marker, places.slice(0, index)).length === 0);

/** Numbers are compared as the bank wrote them. */
export const placesAt = ({ lat, lng }: Marker, places: readonly Place[]): readonly Place[] =>
  places.filter((place) => {
    const position = positionOf(place);
    return position.lat === lat && position.lng === lng;
  });
