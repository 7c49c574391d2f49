import type { Marker } from '#base/maps/map';

interface OfferOfShop {
  readonly merchant: string;
  /** A shop that only sells online has none. */
  readonly place?: { readonly latitude: string; readonly longitude: string };
}

/** The shops of these offers, as maps show them. */
export const markersOf = <Offer extends OfferOfShop>(
  offers: readonly Offer[],
): readonly (Marker & { readonly offer: Offer })[] =>
  offers.flatMap((offer) => {
    const { merchant: label, place } = offer;
    return place ? { lat: Number(place.latitude), lng: Number(place.longitude), label, offer } : [];
  });
