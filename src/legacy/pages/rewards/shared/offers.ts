/** What shops offer, as the bank tells of it. */
import type { Received } from '#bank/fields';
import type { shopOffer } from '#bank/records/shop-offer';
import type { Marker } from '#base/maps/map';

type Told = Received<typeof shopOffer>;

export type Known<Entry> = Entry & { readonly offerCode: string; readonly merchant: string };

/** What has no code is no offer that anybody could have. */
export const offersIn = <Entry extends Told>(offers: readonly Entry[] = []): readonly Known<Entry>[] =>
  offers.flatMap((offer) => {
    const { offerCode, deal = '', merchant = deal } = offer;
    return offerCode ? [{ ...offer, offerCode, merchant }] : [];
  });

/** Their shops, as maps show them. */
export const markersOf = <Offer extends Known<Told>>(
  offers: readonly Offer[],
): readonly (Marker & { readonly offer: Offer })[] =>
  offers.flatMap((offer) => {
    const { latitude, longitude } = offer.place ?? {};
    return latitude && longitude
      ? [{ lat: Number(latitude), lng: Number(longitude), label: offer.merchant, offer }]
      : [];
  });
