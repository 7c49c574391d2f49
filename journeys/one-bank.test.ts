/** Every generation and the phone read one set of books, in the money of the bank's market. */
import { expect, it } from 'vitest';
import type { Account } from '#stand-ins/bank/books/records';
import {
  bank,
  button,
  complaints,
  dialog,
  heading,
  look,
  open,
  openLegacyHome,
  openScreen,
  page,
  press,
  read,
  signOn,
  start,
} from './support/journey';

/**
 * With void the expression yields undefined, so evaluate neither waits for what the call returns
 * nor has to carry it out of the page.
 */
const toContainer = () => page.evaluate('void KT.getR47Flow().r47FlowV2()');
const toLegacyPages = () => page.evaluate('KT.globalNav.HomeIconClick()');

/** As the pages ask it. */
const askPhone = (operation: string, ...args: unknown[]) =>
  page.evaluate(`new Promise((resolve) =>
    nativePlugin.${operation}(...${JSON.stringify(args)}, (error, answer) => resolve(answer ?? error)))`);

/**
 * Posts straight into the bank's books, past the pages, so a page can show the new balance just by
 * asking the bank again. The customer needs a current account and a card: the cast below hides a
 * missing one from the compiler.
 */
function payCard(amount: string): void {
  const { books } = bank.customer();
  const [from, to] = [books.accounts('current')[0], books.accounts('card')[0]] as [Account, Account];
  books.post({ from, to, amount, description: 'Card payment' });
}

it('shows a posting wherever the customer goes next', async () => {
  await start({ signedOn: true });
  await openLegacyHome();
  await read('84 250,75');

  // 84 250,75 less 1 000,50 leaves 83 250,25 on the account, and the card's debt falls by the same
  // amount to 27 429,70.
  payCard('1000.50');
  await toContainer();
  await heading('Robin Sample').waitFor();
  await press('All your accounts');
  await read('83 250,25');
  await read('27 429,70');

  payCard('250');
  await toLegacyPages();
  await read('Hello, Robin Sample');
  await read('83 000,25');
  // The lists must match in length, so there are exactly two cards, and the first has two
  // balances. The empty object lets the second balance be anything. 27 429,70 less 250 is
  // 27179.70.
  expect(await askPhone('getCardList')).toMatchObject([
    { cardName: 'Platinum Card', balInfo: [{ balance: '27179.70' }, {}] },
    { cardName: 'Cashback Card' },
  ]);
  // Checked before the next step makes a request fail on purpose.
  expect(complaints).toEqual([]);

  bank.trouble('payments/refreshProfile', 'lost');
  payCard('100');
  // Listens before the step that causes the failure, as the event could otherwise pass unnoticed.
  const hasFailed = page.waitForEvent('requestfailed');
  await toContainer();
  await hasFailed;
  await press('All your accounts');
  // The refresh was lost, so the container shows what it was last told: 83 250,25, and neither the
  // 83 000,25 of the legacy page nor the 82 900,25 now in the books.
  await read('83 250,25');
});

it.each([
  { market: 'HK', locale: 'zh', balance: '42,125.38', currency: 'HKD' },
  { market: 'SG', locale: 'en', balance: '8,425.08', currency: 'SGD' },
] as const)('is in $market in every generation', async ({ market, locale, balance, currency }) => {
  await start({ market, locale });
  await openScreen('');
  await press('Sign on');
  await signOn();
  await read(balance);
  expect(await page.evaluate('getCountryCode()')).toBe(market);
  expect(await askPhone('getCustomerProfile')).toMatchObject({ businessPrimaryCurrency: currency });

  await open();
  await button('Sign on').waitFor();
  expect(await page.evaluate('KT.getBusinessID()')).toBe(bank.market.legacyId);
  expect(await page.evaluate('KT.refreshConfig.asRefreshAjax()')).toMatchObject({
    businessPrimaryCurrency: currency,
  });
  expect(await page.evaluate('KT.getCurrentLocale()')).toBe(locale);
});

it('has the customer sign on his phone, or refuse', async () => {
  await start({ customer: 'demo-credit', signingRule: 'Y' });
  await openScreen('postlogin/dashboard/dashboard_101');
  await read('Credit Line');
  expect(await askPhone('identityServiceGetTransmitSigningRule')).toBe('Y');
  const request = ['bill_pay', 'transactionDetails', { payeeName: 'City Power', transactionAmount: 120.5 }];
  for (const [choice, message] of [
    ['Refuse', 'failure'],
    ['Sign', 'success'],
  ] as const) {
    // Not awaited here, because the phone answers when the customer has chosen in the dialog.
    // askPhone resolves with the error where there is no answer, so a refusal can be compared like
    // a success.
    const answer = askPhone('identityServiceTransmitSigning', request);
    await read('Payee name: City Power', dialog());
    await look('signing');
    await press(choice);
    expect(await answer).toMatchObject({ message });
  }
  expect(complaints).toEqual([]);
});
