/*
 * Checks where the bar shows, which tiles the landing gets, and what the sheet offers and where
 * each way leads. The first two groups call plain functions; the others go through startWith,
 * which fills the store before WaysToPay is asked. Targets are read from the third argument of the
 * routing mock.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { DomainRegistry } from '#core/domains/registry';
import { AppStore } from '#core/stores/app-store';
import { type FunctionsEligible, makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { CardPaymentApiService } from '#domains/payments/pay-to-card/public';
import { hasFooter } from './post-login-footer';
import { tilesFor } from './tiles';
import { WaysToPay } from './ways-to-pay';

// The second address has the right prefix but contains 'replacecard', so its number and query
// don't matter; the third fails on the prefix alone.
it.each([
  ['/postlogin/dashboard/dashboard2_100', true],
  ['/postlogin/managecard/replacecard_400?x=1', false],
  ['/pnt/Payment_101', false],
])('has a bar at %s: %s', (address, expected) => {
  expect(hasFooter(address)).toBe(expected);
});

// In the second row isKTPayToCard takes the card tile away, and instant transfer drops out because
// its screen isn't among the known ones, though its rule is on. TWPnt alone still gives the usual
// list; only with isPaymemtLinkEligible does the other list apply.
it.each<[FunctionsEligible, readonly string[]]>([
  [{}, ['Lnk_Payment_PayToCard', 'Lnk_Payment_PandT']],
  [
    { isRussia: true, isInstantTransfer: true, isQR: true, isKTPayToCard: true },
    ['Lnk_Payment_PandT', 'Lbl_Pmt100_QR'],
  ],
  [{ isKTPayToCard: true, enableTollway_TH: true }, ['Lnk_Payment_PandT', 'Txt_FooterMenuTollway']],
  [{ TWPnt: true }, ['Lnk_Payment_PayToCard', 'Lnk_Payment_PandT']],
  [{ TWPnt: true, isPaymemtLinkEligible: true }, ['Lnk_Payment_PayToCard', 'Link_Payment_ePayment']],
])('under %j offers the tiles that have their module', (rules, expected) => {
  // 'topUpMobile' is there in every row, yet its tile never shows, since no row sets
  // isKTMobileTopUp.
  const has = (module: string) => ['pnt', 'topUpMobile', 'PNTEPay'].includes(module);
  expect(
    tilesFor({ rules, canPayCards: true, has, screens: ['ipsnp/landing-100'] }).map(({ text }) => text),
  ).toEqual(expected);
});

const card = (cardId: string) => ({ cardId });

/**
 * The customer holds one card, 'own', and the stored list of payable cards has 'own' and 'b'. That
 * covers his card, so offered() makes no request unless a test changes the list.
 */
function startWith(functionsEligible: FunctionsEligible, links: readonly string[] = []) {
  const { route } = startApp();
  vi.spyOn(TestBed.inject(DomainRegistry), 'has').mockImplementation((_, name) =>
    Promise.resolve(links.includes(name)),
  );
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
  store._setCustomerProfile({
    accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [{ cloakedAccountNo: 'own' }] }],
  });
  store.addCustStore('CardPaymentDestAccounts', [card('own'), card('b')]);
  store.addCustStore('showPaytoCard', true);
  return { route, store, ways: TestBed.inject(WaysToPay) };
}

// The first row shows that an unset enablePayToCard still offers the card; only false removes it.
// In the second, isKTPayment wins over the PAYBILL link, so the bill way leads to Payment_101 and
// not to paybill_200.
it.each<[FunctionsEligible, readonly string[], readonly string[]]>([
  [{}, [], ['pnt/paytocard_100']],
  [{ enablePayToCard: false, isKTPayment: true }, ['PAYBILL'], ['pnt/Payment_101']],
  [{}, ['PAYBILL'], ['pnt/paytocard_100', 'pnt/paybill_200']],
  [
    { enableScanAndPay: true, enableTollway: true, isBarcodeAndQREligible: true, enablePayToCard: false },
    [],
    ['pnt/scanandpay_100', 'tollway-setup/tollway-setup-050', 'pnt/codegenerator_100'],
  ],
])('under %j with %j leads to %j', async (rules, links, expected) => {
  const { route, ways } = startWith(rules, links);
  // Each way is begun in turn, so the targets prove the order as well as the choice.
  for (const { begin } of await firstValueFrom(ways.offered())) begin();
  expect(route.mock.calls.map(([, , target]) => target)).toEqual(expected);
});

it('asks again which cards can be paid as long as one of them could not', async () => {
  const { store, ways } = startWith({});
  const ask = vi.spyOn(TestBed.inject(CardPaymentApiService), 'loadCards').mockReturnValue(of([]));
  await firstValueFrom(ways.offered());
  expect(ask).not.toHaveBeenCalled();
  // Now 'own' is missing from the payable cards, which makes the stored answer count as out of
  // date.
  store.addCustStore('CardPaymentDestAccounts', [card('b')]);
  await firstValueFrom(ways.offered());
  expect(ask).toHaveBeenCalledOnce();
});

// Undefined falls back to whether the customer has a card, here one; a stored false is kept,
// because ?? passes over only null and undefined.
it.each([
  [undefined, true],
  [false, false],
])('lets cards be paid when the bank has said %j: %s', (answer, expected) => {
  const { store, ways } = startWith({});
  store.addCustStore('showPaytoCard', answer);
  expect(ways.canPayCards).toBe(expected);
});

// Two payable cards lead to the choice, one goes straight on with its id. With no list stored, the
// customer's own single card takes its place.
it.each([
  [[card('a'), card('b')], 'pnt/paytocard_100', undefined],
  [[card('a')], 'pnt/paytocard_300', 'a'],
  [undefined, 'pnt/paytocard_300', 'own'],
])('with %j to pay begins at %s', (cards, target, selectedCardId) => {
  const { route, store, ways } = startWith({});
  store.addCustStore('CardPaymentDestAccounts', cards);
  ways.payToCard();
  const [, , address, extras] = route.mock.calls[0] ?? [];
  expect([address, extras?.queryParams?.['selectedCardId']]).toEqual([target, selectedCardId]);
});
