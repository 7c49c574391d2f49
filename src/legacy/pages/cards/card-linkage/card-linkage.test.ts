/*
 * Runs the card linkage from its opening to the list of accounts, against a scripted bank whose
 * replies name neither cards nor accounts. Both lists therefore have to come from the profile that
 * is set up before the test.
 */
import { beforeEach, expect, it } from 'vitest';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { initCardLinkageFlow } from './pages';

const accounts = [
  { UUID: 'A', accountName: 'Everyday Account', accountNumber: '••••1111', productType: 'CHECKING' },
  { UUID: 'B', accountName: 'Joint Account', accountNumber: '••••2222', productType: 'SAVINGS' },
];
/**
 * Shared by both cards below. Its account number is that of account B, which is why the row is
 * expected to say "Joint Account".
 */
const card = { lastFourDigitsOfZorvCardNo: '4021', accountNo: '••••2222', zorvCardStatusCode: 'ACT' };

beforeEach(() => {
  loadRecord();
  withoutStepUp();
  document.body.innerHTML =
    '<div data-role="page" id="kettro-cardLinkage" class="ui-page-active"><form class="steps"></form></div>';
  // The second card differs in its id and its status DCT; the single row expected below shows that
  // it is left out.
  const profile = {
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: accounts }],
    activeZorvCardDetails: [
      { ...card, cloakedZorvCardNo: 'C-1' },
      { ...card, cloakedZorvCardNo: 'C-2', zorvCardStatusCode: 'DCT' },
    ],
  };
  updateCProfile({ status: 'success', ...profile }, 'test');
});

it('takes cards and accounts from the profile where the bank lists none, and marks the present account', async () => {
  const bank = scriptBank({ page_name: 'cardLinkageInit' });
  // This transID keeps the card list even for a single card, where 'NavigateToAccountList' would
  // skip it. The empty second reply leaves the accounts to the profile.
  bank.replies({ transID: 'NavigateToCardList' }, {});
  await initCardLinkageFlow();
  const cards = [...document.querySelectorAll<HTMLElement>('[data-card]')];
  expect(cards.map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('Draws on Joint Account ••••2222'),
  ]);
  cards[0]?.click();
  // The accounts are drawn only once the reply is in, so the ticks can't be read earlier.
  await settled();
  expect(bank.sent[1]).toMatchObject({ cardUUID: 'C-1' });
  const ticks = [...document.querySelectorAll<HTMLInputElement>('input[type="radio"]')];
  expect(ticks.map(({ checked }) => checked)).toEqual([false, true]);
});
