/** The bank that money goes to, searched for over the page by its name or its code. */
import '#legacy/runtime/steps/steps';
import type { EntryOf, StepFields, StepReply } from '#bank/calls';
import { type Having, listedIfTold } from '#base/told';
import { capitals } from '#legacy/runtime/fields/allowed-characters';
import { clearText, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import type { FlowOutcome } from '#legacy/runtime/flow/form-flow';
import { setBank } from '#legacy/runtime/forms/described-fields';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { openSheet } from '#legacy/runtime/page/sheets';
import { onPick } from '#legacy/runtime/pickers/pickers';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import renderRows from './bank-rows.hbs';
import './bank-search.css';
import render from './bank-search.hbs';
import { paymentTexts } from './texts';

type Found = StepReply<'payeeMgmt/ktro_pmt_viewPayee', 'bankSearch'>;
type Bank = Having<'GLOBALBANKCODE', EntryOf<Found['banks']>>;

const [nameField, codeField] = ['bankNameSearchBox', 'globalBankCodeSearchBox'] as const;

/** What the customer knows of the bank. Nothing goes along for what he has left empty. */
type Entered = Pick<
  StepFields<'payeeMgmt/ktro_pmt_viewPayee', 'bankSearch'>,
  typeof nameField | typeof codeField
>;

type Search = (entered: Entered) => Promise<FlowOutcome<Found>>;

const searchFields = [
  { id: nameField, label: paymentTexts.bankName, input: { maxlength: 40, autocomplete: 'off' } },
  { id: codeField, label: paymentTexts.bankCode, input: { ...capitals, maxlength: 11 } },
].map((field) => ({ ...field, isOptional: true }));

/** The bank that was chosen in the field, as payments name it. */
export const chosenBank = (fieldId: string) => {
  const field = fieldWithId(fieldId);
  return field?.value
    ? { selectedBankCode: clearText(field), selectedRoutingMethod: field.dataset['routingMethod'] }
    : {};
};

const typed = (id: string) => textIn(id).trim();

/** Lets the field, a picker, be a bank. It stands for the bank's code. */
export const offerBanks = (fieldId: string, searchBank: Search): void =>
  onPick(fieldId, (field) => {
    const sheet = openSheet(paymentTexts.findBank, render({ texts: paymentTexts, fields: searchFields }));
    let banks: readonly Bank[] = [];

    async function search(): Promise<void> {
      const entered = {
        [nameField]: typed(nameField) || undefined,
        [codeField]: typed(codeField) || undefined,
      };
      const outcome = await searchBank(entered);
      if (!sheet.open) return;
      const listed: Found['banks'] = outcome.kind === 'done' ? outcome.reply.banks : [];
      // A bank that is found, but not listed, has the code that the customer has typed.
      const code = entered[codeField];
      const found = listedIfTold('GLOBALBANKCODE', listed);
      banks = found ?? (code ? [{ GLOBALBANKCODE: code }] : []);
      draw('bankCodeSelection', renderRows(banks));
      const missing = found || code ? '' : paymentTexts.searchByCode;
      const problem = outcome.kind === 'refused' ? outcome.why.errorMsg : missing;
      const error = document.getElementById('bankCodeSearchError');
      error?.replaceChildren(problem);
      error?.toggleAttribute('hidden', !problem);
    }

    const button = elementWithId('bankCodeSearch', HTMLButtonElement);
    bind(sheet, {
      'input input': () => {
        if (button) button.disabled = !typed(nameField) && !typed(codeField);
      },
      'keydown input': (_, event) => {
        if (event instanceof KeyboardEvent && event.key === 'Enter') button?.click();
      },
      'tap #bankCodeSearch': () => void search(),
      'tap [data-bank]': ({ dataset }) => {
        closeDialog(sheet);
        const bank = banks[Number(dataset['bank'])];
        if (!bank) return;
        field.dataset['routingMethod'] = bank.ROUTINGMETHOD ?? '';
        setBank(fieldId, bank.GLOBALBANKCODE, bank.BANKNAME);
      },
    });
  });
