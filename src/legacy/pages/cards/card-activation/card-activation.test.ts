/*
 * Tests parts of the card activation one by one: the days of a stay abroad, the typed expiry date,
 * the way to the wallet, and what the customer is told when the bank's reply says little. The
 * clock is set before each test, as the expected dates depend on it, and tests that look at a step
 * first build the page that it is shown in.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { KT } from '#legacy/record/record';
import { loadRecord } from '#legacy/testing/record';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import '#legacy/toolkit/toolkit';
import { activated } from './call-back';
import { showCards } from './card-list';
import { dateFormating } from './expiry-date';
import { cardIn, nextIn } from './flow';
import { lastDays } from './overseas/days';
import { addToApplePay, termsAddress } from './wallet';

beforeEach(() => {
  loadRecord();
  // This promise never settles, so no answer or failure can arrive and change the page while a
  // test looks at it.
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  vi.setSystemTime('2027-03-01');
});

// The 90 days count from the first day of the stay: 20 March gives 18 June. An empty day counts as
// today. A day that has passed still sets the end, 20 February giving 21 May, but the earliest end
// is never before today.
it.each([
  ['2027-03-01', '2027-03-01', '2027-05-30'],
  ['2027-03-20', '2027-03-20', '2027-06-18'],
  ['', '2027-03-01', '2027-05-30'],
  ['2027-02-20', '2027-03-01', '2027-05-21'],
])('lets a stay abroad that begins on "%s" end from %s to %s', (first, earliest, latest) => {
  expect(lastDays(first, 90)).toEqual({ earliest, latest });
});

// The field shows month and two-digit year, while `data-unmask` holds the digits alone: "08/2029"
// becomes "08/29" and "0829". A lone "0" leaves `data-unmask` unset.
it.each([
  ['0', '0', undefined],
  ['082', '08/2', '082'],
  ['08/29', '08/29', '0829'],
  ['08/2029', '08/29', '0829'],
  ['08/29 x7', '08/29', '0829'],
])('writes the date "%s" as %s', (typed, shown, clear) => {
  const field = document.createElement('input');
  field.value = typed;
  dateFormating(field);
  expect([field.value, field.dataset['unmask']]).toEqual([shown, clear]);
});

it('tells the container the last digits of the card, even where the phone knows of no wallet', () => {
  const heard = vi.fn();
  const switchToContainerView = vi.fn();
  // Even when this check throws, the event must go out and the view must switch.
  vi.stubGlobal('isAppleWalletNavigationCheckFromStaticRuleForKT', () => {
    throw new Error('no phone');
  });
  Object.assign(KT, { containerSwitch: { switchToContainerView } });
  onPageEvent(document, 'container:KTCommunication', heard);
  addToApplePay('2840');
  expect(heard).toHaveBeenCalledWith({ type: 'applePayDc', cardNumber: '2840' });
  expect(switchToContainerView).toHaveBeenCalled();
});

// Russian in RU and Polish in PL stand alone, English is paired with the country's language, and
// SG gets the Polish pair.
it.each([
  ['en', 'RU', 'en_ru'],
  ['ru', 'RU', 'ru'],
  ['pl', 'PL', 'pl'],
  ['en', 'SG', 'en_pl'],
])("has the wallet's terms in %s for %s", (locale, country, language) => {
  expect(termsAddress(locale, country)).toMatch(new RegExp(`_DC_${language}\\.pdf$`));
});

it('lets a card be activated of whose state the bank says nothing', () => {
  expect([cardIn({}), cardIn({ status: 'blocked' })].map(({ isNew }) => isNew)).toEqual([true, false]);
});

it('tells no visitor that he has no new card where the bank names none of those that it lists', () => {
  document.body.innerHTML =
    '<div data-role="page" id="kettro-crda"><form class="steps" id="crdaSteps"></form></div>';
  // `showCards` says this only if it is told no list at all and the profile has no cards either.
  // So `nextIn` must make undefined, not an empty array, of a list without a usable card.
  showCards(nextIn({ status: 'success', cardList: [{}] }));
  expect(document.getElementById('localCardList')?.textContent).toContain("We can't show this");
});

it('has new debit cards activated where the bank lists no cards', () => {
  document.body.innerHTML =
    '<div data-role="page" id="kettro-crda"><form class="steps" id="crdaSteps"></form></div>';
  const card = { cloakedZorvCardNo: 'C-1', lastFourDigitsOfZorvCardNo: '4021', zorvCardStatusCode: 'DCT' };
  updateCProfile({ status: 'success', accountClusters: [], activeZorvCardDetails: [card] }, 'test');
  // Without a `cardList` the debit cards of the profile are shown, and `cloakedZorvCardNo` becomes
  // the id in `data-activate`.
  showCards(nextIn({ status: 'success' }));
  expect(document.querySelector('[data-activate="C-1"]')?.textContent).toContain('4021');
});

it('calls no card active after a yes that leads to a page which nobody knows', () => {
  // No step belongs to "somewhere", and because `transID` is set, the outcome is called unknown
  // instead of confirmed.
  activated({ status: 'success', transID: 'somewhere' });
  expect(document.body.textContent).toContain("We don't know whether this went through");
});
