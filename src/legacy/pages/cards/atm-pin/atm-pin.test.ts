/*
 * Opens the PIN reset page against a scripted bank and checks which step the customer lands on.
 * The first table has the bank list no cards, so the page must use those of the profile or say
 * that it has nothing to show. The second has it list one card and varies the card from whose page
 * the customer comes.
 */
import { expect, it } from 'vitest';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { initPinResetOption } from './pages';

const card = { cloakedZorvCardNo: 'C-1', zorvCardStatusCode: 'ACT' };

function openPage(): void {
  loadRecord();
  withoutStepUp();
  document.body.innerHTML =
    '<div data-role="page" id="kettro-pinReset" class="ui-page-active"><form class="steps"></form></div>';
}

it.each([
  ['several debit cards', [card, { ...card, cloakedZorvCardNo: 'C-2' }], '•••• 4021'],
  ['nothing that the profile knows', undefined, "We can't show this at the moment"],
])('offers a new PIN for %s where the bank lists no cards', async (_, known, expected) => {
  openPage();
  const activeZorvCardDetails = known?.map((one) => ({ ...one, lastFourDigitsOfZorvCardNo: '4021' }));
  updateCProfile({ status: 'success', accountClusters: [], activeZorvCardDetails }, 'test');
  scriptBank({ page_name: 'pinReset' }).replies({});
  await initPinResetOption();
  expect(document.body.textContent.replaceAll('\u00a0', ' ')).toContain(expected);
});

it.each([
  ['asks for the new PIN of the only card', undefined, 'atm-pin-change-page'],
  [
    'lets the customer choose where the one from whose page he has come is not listed',
    'C-2',
    'atm-pin-landing-page',
  ],
])('%s', async (_, cardId, step) => {
  openPage();
  scriptBank({ page_name: 'pinReset' }).replies({
    cards: [{ accountId: 'C-1', accountName: 'Platinum Card' }],
  });
  // Without an id the single card is taken at once. With C-2 no listed card matches, so the
  // landing page leaves the choice open.
  await initPinResetOption(cardId);
  expect(document.getElementById(step)?.textContent).toContain('Platinum Card');
});
