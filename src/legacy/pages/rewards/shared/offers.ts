/** What shops offer, as the bank tells of it. */
import type { Received } from '#bank/fields';
import type { shopOffer } from '#bank/records/shop-offer';
import type { Marker } from '#base/maps/map';
import { listedOrNone } from '#base/told';

type Told = Received<typeof shopOffer>;

/**
 * An offer that has been through offersIn: lists, markers and the search by code rely on both
 * fields without checking them.
 */
export type Known<Entry> = Entry & { readonly offerCode: string; readonly merchant: string };

export const offersIn = <Entry extends Told>(offers?: ArrayLike<Entry>): readonly Known<Entry>[] =>
  listedOrNone('offerCode', offers).map((offer) => {
    // The default for merchant reads deal, so deal has to come first. An offer with the deal 'Two
    // for one' and no merchant gets 'Two for one' as its merchant; with neither, an empty text.
    const { deal = '', merchant = deal } = offer;
    return { ...offer, merchant };
  });

/** Their shops, as maps show them. */
export const markersOf = <Offer extends Known<Told>>(
  offers: readonly Offer[],
): readonly (Marker & { readonly offer: Offer })[] =>
  offers.flatMap((offer) => {
    // Both coordinates are needed for a marker; an offer that lacks one is left out of the map but
    // stays in the lists.
    const { latitude, longitude } = offer.place ?? {};
    return latitude && longitude
      ? [{ lat: Number(latitude), lng: Number(longitude), label: offer.merchant, offer }]
      : [];
  });
