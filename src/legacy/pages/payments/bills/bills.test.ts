/*
 * Walks the bill page through a scripted bank, and checks after each change of company which step
 * holds the field for a phone number. The form of a bill and that of a new company draw their
 * fields under the same ids, so each has to lose its fields when the other takes over.
 */
import { expect, it } from 'vitest';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import { showMarkup } from '#legacy/toolkit/templates';
import '#legacy/toolkit/toolkit';
import renderShell from './shell.hbs';

const tap = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();
const numbers = () =>
  [...document.querySelectorAll('#MOBILENUMBER')].map((field) => field.closest('.step')?.id);

it('keeps the number of a bill apart from that of a new company', async () => {
  loadRecord();
  withoutStepUp();
  // Its words are the record's.
  const { showLanding } = await import('./landing');
  await import('./pages');
  const bank = scriptBank({ page_name: 'obp' });
  showMarkup(document.body, renderShell({}));
  showLanding({
    payees: [{ payeeInstanceID: 'phone', payeeDesc: 'Phone' }],
    merchants: [{ merchantNum: '7', merchantName: 'City Phones' }],
  });
  const choosePayee = async () => {
    bank.replies({ fieldType: [{ fieldKey: 'MOBILENUMBER' }] });
    tap('#obp-toselection');
    tap('[data-option="0"]');
    await expect.poll(numbers).toEqual(['obp-landing-page']);
    await settled();
  };
  await choosePayee();
  tap('#obp-toselection');
  // With one payee listed, option 0 is that payee, 1 scans a bill and 2 adds a company.
  tap('[data-option="2"]');
  tap('#obpGroupListitem');
  tap('[data-option="0"]');
  expect(numbers()).toEqual(['obp-addPayee']);
  tap('.obp-toLanding');
  await choosePayee();
});
