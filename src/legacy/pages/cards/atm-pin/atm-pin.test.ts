import { expect, it } from 'vitest';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import '#legacy/toolkit/toolkit';
import { initPinResetOption } from './pages';

const card = { cloakedZorvCardNo: 'C-1', zorvCardStatusCode: 'ACT' };

it.each([
  ['several debit cards', [card, { ...card, cloakedZorvCardNo: 'C-2' }], '•••• 4021'],
  ['nothing that the profile knows', undefined, "We can't show this at the moment"],
])('offers a new PIN for %s where the bank lists no cards', async (_, known, expected) => {
  loadRecord();
  withoutStepUp();
  document.body.innerHTML =
    '<div data-role="page" id="kettro-pinReset" class="ui-page-active"><form class="steps"></form></div>';
  const activeZorvCardDetails = known?.map((one) => ({ ...one, lastFourDigitsOfZorvCardNo: '4021' }));
  updateCProfile({ status: 'success', accountClusters: [], activeZorvCardDetails }, 'test');
  scriptBank({ page_name: 'pinReset' }).replies({});
  await initPinResetOption();
  expect(document.body.textContent.replaceAll('\u00a0', ' ')).toContain(expected);
});
