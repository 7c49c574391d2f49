/** Offers as customers look through them: those in shops, then those online. */
import { fillIn } from '#base/text';
import { showMarkup } from '#legacy/toolkit/templates';
import renderLists from './lists.hbs';
import type { Collection, Offer } from './road';
import { texts } from './texts';

/** An offer that is good in the shop and online stands in both, and one that says neither among those online. */
const categorise_Offers = (offers: readonly Offer[]) => ({
  inStoreOffersList: offers.filter(({ place }) => place),
  onlineOffersList: offers.filter(({ place, site }) => site ?? !place),
});

export type ListName = keyof ReturnType<typeof categorise_Offers>;

/** @param lengthOf how many offers of a list show; all, unless it says. */
export function drawLists(
  placeId: string,
  { name, offers, isUnknown }: Collection,
  lengthOf: (list: ListName) => number = () => Infinity,
): void {
  const place = document.getElementById(placeId);
  if (!place) return;
  const { inStoreOffersList, onlineOffersList } = categorise_Offers(offers);
  const list = (id: ListName, title: string, all: readonly Offer[]) => ({
    id,
    title,
    offers: all.slice(0, lengthOf(id)),
    hasMore: all.length > lengthOf(id),
  });
  const lists = [
    list('inStoreOffersList', texts.inStore, inStoreOffersList),
    list('onlineOffersList', texts.online, onlineOffersList),
  ];
  const none = fillIn(texts.noOffers, { TABNAME: name });
  const listed = isUnknown ? undefined : offers;
  showMarkup(place, renderLists({ lists: lists.filter((one) => one.offers.length > 0), listed, none }));
}
