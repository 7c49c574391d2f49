/*
 * Plays a customer who adds a travel notice, by clicking through the real pages while a scripted
 * bank answers. Before each test the form is opened anew from one card's details, with its cards
 * and travellers already loaded. A test then sets up the bank's next replies before the press that
 * asks for them, and looks at the buttons, the texts or the last request sent.
 */
import { addDays, today } from '#base/days';
import { beforeEach, expect, it } from 'vitest';
import { pages } from '#legacy/toolkit/pages';
import { loadRecord } from '#legacy/testing/record';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import '#legacy/toolkit/toolkit';
import { open } from './pages';

const travelCardList = [
  { cardNo: '4000000000000093', cardName: 'Platinum Card', cardMaskedNo: '••••0093' },
  { cardNo: '4000000000000094', cardName: 'Second Card', cardMaskedNo: '••••0094' },
];
const travelNameList = [{ name: 'Robin' }, { name: 'Charlie' }];
const countries = [
  { code: 'GE', name: 'Georgia' },
  { code: 'IT', name: 'Italy' },
];

let bank: ReturnType<typeof scriptBank>;

/**
 * Waits until the calls and drawing that follow the click have settled, so the next query sees
 * their result. A selector that finds nothing clicks nothing.
 */
async function press(selector: string): Promise<void> {
  document.querySelector<HTMLElement>(selector)?.click();
  await settled();
}
/**
 * Turns the calendar forwards only, so the day must not lie before what it shows at first.
 */
const choose = async (field: string, day: string) => {
  await press(`#${field}`);
  while (!document.querySelector(`[data-day="${day}"]`)) await press('[data-next]');
  await press(`[data-day="${day}"]`);
};
const canGoOn = () => !document.querySelector<HTMLButtonElement>('#tvlnt-setup-continue')?.disabled;
const travellers = () =>
  [...document.querySelectorAll('#trvlNames label')].map((one) => one.textContent.trim());

beforeEach(async () => {
  loadRecord();
  withoutStepUp();
  bank = scriptBank(
    ...['travelNotify', 'addCardTravelNotify', 'nameTravelNotify', 'travelSelectCountry'].map(
      (page_name) => ({
        page_name,
      }),
    ),
  );
  document.body.innerHTML =
    '<div data-role="page" id="kettro-travelNT" class="ui-page-active"><div class="steps"></div></div>';
  pages.activePage = document.getElementById('kettro-travelNT');
  // The last two replies feed the form: first the cards, then the names for the card that gets
  // picked by itself.
  bank.replies(
    {},
    { raceFlag: 'N', travelNotifyList: [{ cardList: [{ travelCardList }] }] },
    { travelNotifyList: [{ cardList: [{ travelCardList, travelNameList }] }] },
  );
  // Masked otherwise than the bank's `••••0094`, yet the last four digits agree, and so the second
  // card is chosen.
  await open('**** 0094');
  await press('#trvlAddBtn');
});

it('sends the trip that was reviewed, with the card that the customer came from', async () => {
  expect(travellers()).toEqual(['Robin ••••0093', 'Charlie ••••0093']);
  const [first, later] = [addDays(today(), 1), addDays(today(), 9)];
  await choose('trvlStart', first);
  await choose('trvlEnd', first);
  // Both days are set and a traveller is ticked, but no place is chosen yet.
  expect(canGoOn()).toBe(false);

  // One list for each of the two times that the countries are opened.
  bank.replies({ countries }, { countries });
  for (const { code } of countries) {
    await press('.optional .country');
    await press(`[data-place=${code}]`);
  }
  // The first bin belongs to Georgia, so Italy alone is left to be sent.
  await press('#destination .showTrashBin');
  expect(canGoOn()).toBe(true);
  // The last day would lie before the first.
  await choose('trvlStart', later);
  // The start moves to day 9 while the end is day 1, which empties the end.
  expect(canGoOn()).toBe(false);
  await press('#trvlOpenEnd');
  await press('#tvlnt-setup-continue');
  await press('#trvlConfirmBtn');
  expect(bank.sent.at(-1)).toEqual({
    page: 'travelNotify',
    _eventId: 'confirm',
    raceFlag: 'N',
    CardNum: '4000000000000094',
    CardName: 'Second Card',
    travellers: 'Robin',
    places: 'IT',
    startDate: later,
    endDate: 'Open Ended',
  });
});

it('needs a place to go', async () => {
  bank.replies({ countries });
  await choose('trvlStart', today());
  await press('#trvlOpenEnd');
  await press('.optional .country');
  await press('[data-place=GE]');
  expect(canGoOn()).toBe(true);
  await press('#destination .showTrashBin');
  expect(canGoOn()).toBe(false);
  expect(document.querySelector('.optional')?.textContent.trim()).toBe('Select a Country');
  expect(document.querySelector<HTMLInputElement>('#trvlBudget')?.disabled).toBe(true);
});

// A missing list and a card without its fields count as a failed answer; only an empty list means
// that there are no cards.
it.each([
  [undefined, "can't show this"],
  [[{}], "can't show this"],
  [[], 'nothing to choose'],
])('says that there is no card to choose only where the bank does: %j', async (travelCardList, text) => {
  bank.replies({ travelNotifyList: [{ cardList: [{ travelCardList }] }] });
  await press('#trvlAddBtn');
  await press('#trvlCard');
  expect(document.querySelector('dialog .empty-list')?.textContent).toContain(text);
});
