/** The pages of the form on a customer's wealth, for the provider of whatever road asks for it. */
import {
  block,
  call,
  close,
  formPage,
  type Methods,
  onlyIf,
  pickerSheet,
  type Step,
  tagged,
  tell,
} from '#lumora/builders';
import { wealthText as text } from './texts';
import type { WealthFormProvider } from './wealth-form';

type Form = Methods<Omit<WealthFormProvider, 'prepare'>>;

interface Road extends Omit<Parameters<typeof formPage>[0], 'fields' | 'submit'> {
  /** The road's own sheets of options. */
  readonly one: Step;
  readonly several: Step;
  readonly onSubmit: Step;
}

export function wealthForm(form: Form, { one, several, onSubmit, ...page }: Road) {
  const rows = (from: Form['mainRows']) =>
    block('v2-input', {
      from,
      on: {
        valueChanged: tell(form.setinputTextdata, { kv: true }),
        focusOut: tell(form.leaveField, { kv: true }),
        labelClicked: call(form.setSingleDropdownData, { one, several }, { kv: true }),
      },
    });
  const buttons = (from: Form['pensionButtons']) =>
    block('v2-chips', {
      from,
      set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
      on: {
        selectionUpdated: tagged(
          form.accReacSowBtnClicked,
          tell(form.setbuttonSelectValueAction, { kv: true }),
        ),
      },
    });
  return formPage({
    ...page,
    fields: [
      rows(form.mainRows),
      buttons(form.pensionButtons),
      rows(form.pensionRows),
      buttons(form.additionalButtons),
      rows(form.additionalRows),
    ],
    submit: [text.txt_Submit, onSubmit, { enabled: form.canActivateSubmitBtnV2 }],
  });
}

const list = (form: Form, start: Step) => ({
  titleFrom: form.dropdownSheetTitle,
  entry: onlyIf(form.isChoosing, start),
  options: form.options,
});

export const wealthOption = (form: Form, start: Step) =>
  pickerSheet({ ...list(form, start), onPick: tell(form.setSOWDropdownValue, { then: close() }) });

export const wealthOptions = (form: Form, start: Step) =>
  pickerSheet({
    ...list(form, start),
    intro: text.Hint_sourceOfWealth,
    onPick: tell(form.setMutlipleSelectedOption),
    footer: [text.Btn_Done, close()],
  });
