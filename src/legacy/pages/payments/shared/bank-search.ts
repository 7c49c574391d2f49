/** The bank that money goes to, searched for over the page by its name or its code. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import type { Fields } from '#legacy/runtime/calls/post';
import type { FormFlow } from '#legacy/runtime/flow/form-flow';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { openSheet } from '#legacy/runtime/page/sheets';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import renderRows from './bank-rows.hbs';
import './bank-search.css';
import render from './bank-search.hbs';
import { paymentTexts } from './texts';

interface Bank {
  readonly BANKNAME?: string;
  readonly GLOBALBANKCODE: string;
  /** How payments find their way to it. */
  readonly ROUTINGMETHOD?: string;
}

interface Found extends FlowReply {
  readonly banks?: readonly Bank[];
}

const [nameField, codeField] = ['bankNameSearchBox', 'globalBankCodeSearchBox'];

const searchFields = [
  { id: nameField, label: paymentTexts.bankName, input: { maxlength: 40, autocomplete: 'off' } },
  {
    id: codeField,
    label: paymentTexts.bankCode,
    input: { maxlength: 11, autocomplete: 'off', autocapitalize: 'characters', 'data-capitals': '' },
  },
].map((field) => ({ ...field, isOptional: true }));

/** The bank that was chosen in the field, as payments name it. */
export const chosenBank = (fieldId: string) => {
  const field = fieldWithId(fieldId);
  return field?.value
    ? { selectedBankCode: clearText(field), selectedRoutingMethod: field.dataset['routingMethod'] }
    : {};
};

const typed = (id = '') => {
  const field = fieldWithId(id);
  return field ? clearText(field).trim() : '';
};

/**
 * Lets the field, a picker, be a bank. It shows the bank's name and stands for its code. The flow has to take "bankSearch",
 * for which the bank has `searchBanks`. Where `payee` says who has his account there, it offers the banks of his country.
 */
export const offerBanks = (fieldId: string, flow: FormFlow<string>, payee: Fields = {}): void =>
  onPick(fieldId, (field) => {
    const sheet = openSheet(paymentTexts.findBank, render({ texts: paymentTexts, fields: searchFields }));
    let banks: readonly Bank[] = [];

    async function search(): Promise<void> {
      const outcome = await flow.ask({
        event: 'bankSearch',
        fields: { ...payee, bankName: typed(nameField), globalBankCode: typed(codeField) },
        viewmode: 'popup',
        screenName: 'ktro_pnt_bankSearch',
      });
      if (!sheet.open) return;
      banks = outcome.kind === 'done' ? ((outcome.reply as Found).banks ?? []) : [];
      const [list, error] = ['bankCodeSelection', 'bankCodeSearchError'].map((id) =>
        document.getElementById(id),
      );
      if (list) showMarkup(list, renderRows(banks));
      const problem = outcome.kind === 'refused' ? outcome.why.errorMsg : '';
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
        setPicked(field, bank.GLOBALBANKCODE, bank.BANKNAME ?? bank.GLOBALBANKCODE);
      },
    });
  });
