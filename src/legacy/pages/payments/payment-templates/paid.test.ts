/*
 * Takes one charge from the entry form through the password step to the result, against a scripted
 * bank, and looks at which ordinance numbers the record then lists as paid.
 */
import { expect, it, vi } from 'vitest';
import { KT } from '#legacy/record/record';
import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { loadRecord } from '#legacy/testing/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import '#legacy/toolkit/toolkit';
import type { Charge } from './road';
import renderShell from './shell.hbs';

const type = (id: string, value: string) => {
  const field = elementWithId(id, HTMLInputElement);
  if (field) field.value = value;
  // A value set by script fires no event, so the input event is sent by hand; it bubbles, to reach
  // listeners further up.
  field?.dispatchEvent(new Event('input', { bubbles: true }));
};

it.each([
  ['the whole', '500.00', ['1881']],
  ['a part', '100.00', []],
])('counts a charge as paid after %s of it', async (_, amount, paid) => {
  loadRecord();
  withoutStepUp();
  await import('./entry');
  const { chargeFields, sendEntry, showEntry } = await import('./entry-form');
  const { road, steps } = await import('./road');
  KT.paidFinesTaxesList = [];
  showMarkup(document.body, renderShell({}));
  const bank = scriptBank({ page_name: 'PNT_Flow_Template' });
  const charge = { ordinanceNumber: '1881', amount: '500.00' } as object as Charge;
  road.state.landing = { accounts: [{ accountId: '7' }] };
  showEntry({ title: 'Fine', charge, fieldType: chargeFields(charge, []), back: steps.charges });
  type('AMOUNT', amount);
  // Both replies are empty, so the bank repeats no amount.
  bank.replies({}, {});
  await sendEntry();
  type('retype-password', 'Quenlo2026');
  elementWithId('pt-verification-authorize', HTMLButtonElement)?.click();
  // The result comes some time after the tap. Its button is drawn after the list is written, so
  // once it is there the list can be read.
  await vi.waitFor(() => expect(document.getElementById('pntt-done')).not.toBeNull());
  expect(KT.paidFinesTaxesList).toEqual(paid);
});
