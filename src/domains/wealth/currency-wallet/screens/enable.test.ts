/*
 * Renders the enrolment page for a single card and checks which button it offers. Without
 * accountDetails the card still counts as free and can be turned on; an empty list says that there
 * is nothing to link, so the page offers a currency instead.
 */
import { expect, it } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { WalletEnrolmentComponent } from './enable';

it.each([
  ['turns the wallet on', undefined, 'Turn on Nomara'],
  ['offers a first currency', [], 'Add a currency'],
])('%s where the bank tells these accounts for the card: %j', async (_, accountDetails, button) => {
  const enrolment = 'nwallet/multiCurrencyAccountEnrollment';
  const { calls } = startApp({
    services: {
      'nwallet/multiCurrencyAccountEligibility': { cardId: 'C', accountDetails },
      [`${enrolment}/C`]: { enrollmentStatusFlag: true },
    },
  });
  const { nativeElement } = await show(WalletEnrolmentComponent);
  const page = nativeElement as HTMLElement;
  const action = page.querySelector<HTMLButtonElement>('.page-actions button');
  expect([action?.textContent.trim(), action?.disabled]).toEqual([button, false]);
  expect(page.textContent.includes('You have no account')).toBe(accountDetails !== undefined);
  if (accountDetails) return;
  action?.click();
  // The request follows the click with some delay, so the last call is polled for.
  await expect.poll(() => calls.at(-1)?.body).toEqual({ account: {}, autoTopUpFlag: false });
});
