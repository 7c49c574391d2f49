/** Offers of shops near the customer. A browser follows nobody: he says on the home sheet that he passes some. */
import { callPage } from '#bridge/core/page';
import { findNearbyOffers, type NearbyOffer } from './bank';
import { kept } from './kept';
import { element, showSheet } from './sheet';

const enrolment = kept<boolean>('looks for offers');
const found = kept<readonly NearbyOffer[]>('offers');

export const looksForOffers = async (): Promise<boolean> => (await enrolment.get()) ?? false;

export const lookForOffers = (): Promise<void> => enrolment.set(true);

export async function stopLooking(): Promise<void> {
  await enrolment.set(false);
  callPage('lboDisabledCallBack', { isLBODeRegistered: 'true' });
}

/** Tells the page whether the customer lets the phone know the place. Messages are the phone's own. */
export async function checkOfferPrerequisites(): Promise<void> {
  const place = await navigator.permissions.query({ name: 'geolocation' });
  callPage('validationCheckCallBack', {
    isWifiEnabled: String(navigator.onLine),
    isLocationTurnedOn: String(place.state !== 'denied'),
    isNotificationEnabled: 'true',
    isError: 'false',
  });
}

type Choices = Readonly<Record<string, { readonly selection?: string }>>;

/** He passes some shops, and taps the message that the phone shows then: it names what he wants to hear of. */
export async function passShops(): Promise<void> {
  const choices = JSON.parse(localStorage.getItem('enrolledLBOCategories') ?? '{}') as Choices;
  const offers = (await findNearbyOffers()).filter(
    ({ category }) => choices[category]?.selection !== 'false',
  );
  await found.set(offers);
  callPage('makeLBOOfferCall', offers);
}

export async function showOffer(id: string): Promise<void> {
  const offer = (await found.get())?.find(({ offerId }) => offerId === id);
  if (!offer) throw new Error(`The phone has not found the offer ${id}`);
  await showSheet(offer.merchant, [element('p', { textContent: offer.deal })], ['Close']);
}
