/** Push alerts that come while the app is open. */
import type { PushWords, ShownAlert } from '#bridge/families/push';
import { followOrGoHome } from './home';
import { kept } from './kept';
import { element, showSheet } from './sheet';

export const pushWords = kept<PushWords>('push words');

const aboutPayments = ['42'];

/** The customer taps it, and gets to what it is about. */
export async function showAlert({ title = '', mess = '', type = '', actID }: ShownAlert): Promise<void> {
  const words = await pushWords.get();
  if (!words) throw new Error('The page has not said how alerts are worded');
  const { alertTypeMap, pushAccessAccLbl, pushMakePaymentLbl, pushDismissLbl } = words;
  const open = aboutPayments.includes(type) ? pushMakePaymentLbl : pushAccessAccLbl;
  const heading = (alertTypeMap[type] ?? title).replace(/&(amp;)+/g, '&');
  const choice = await showSheet(heading, [element('p', { textContent: mess })], [open, pushDismissLbl]);
  if (choice === open) await followOrGoHome({ key: 'pushAlert', params: { type, accountId: actID } });
}
