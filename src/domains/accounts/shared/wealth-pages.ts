/** The pages of the form on a customer's wealth, for the provider of whatever road asks for it. */
import {
  block,
  calendarSheet,
  call,
  close,
  formPage,
  type Hearing,
  type Methods,
  onlyIf,
  pickerSheet,
  type Step,
  tagged,
  tell,
} from '#lumora/builders';
import type { TagOf } from '#lumora/builders/tags';
import type { Selection } from '#lumora/primitives/core/selection';
import { wealthFormText, wealthText as text } from './texts';
import type { WealthFormProvider } from './wealth-form';

type Form = Methods<Omit<WealthFormProvider, 'prepare'>>;

interface Road extends Omit<Parameters<typeof formPage>[0], 'fields' | 'submit'> {
  /** The road's own sheets: of a list from which one or several are chosen, and of the calendar. */
  readonly sheets: Readonly<Record<'one' | 'several' | 'day', Step>>;
  /** Of a question that is answered by a button. Its method also gets the field. */
  readonly answerTag?: TagOf<Selection>;
  readonly onSubmit: Step;
}

export function wealthForm(form: Form, { sheets, answerTag, onSubmit, ...page }: Road) {
  const choose = call(form.setSingleDropdownData, sheets, { kv: true });
  const rows = (from: Form['mainRows']) =>
    block('v2-input', {
      from,
      on: {
        valueChanged: tell(form.setinputTextdata, { kv: true }),
        focusOut: tell(form.leaveField, { kv: true }),
        labelClicked: choose,
        iconClicked: choose,
      },
    });
  const answered = tell(form.setbuttonSelectValueAction, { kv: true });
  const buttons = (from: Form['pensionButtons']) =>
    block('v2-chips', {
      from,
      set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
      on: { selectionUpdated: answerTag ? tagged(answerTag, answered) : answered },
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
    submit: [wealthFormText.txt_Submit, onSubmit, { enabled: form.canActivateSubmitBtnV2 }],
  });
}

/** The sheets over the form. Who comes to one without a question is led to the road's start. */
export function wealthSheets(form: Form, start: Step, choiceTag?: TagOf<string>) {
  const noting = (then: Hearing<string>) => (choiceTag ? tagged(choiceTag, then) : then);
  const question = { titleFrom: form.dropdownSheetTitle, entry: onlyIf(form.isChoosing, start) };
  return {
    one: pickerSheet({
      ...question,
      options: form.options,
      onPick: noting(tell(form.setSOWDropdownValue, { then: close() })),
    }),
    several: pickerSheet({
      ...question,
      options: form.options,
      intro: form.mostText,
      onPick: noting(tell(form.setMutlipleSelectedOption)),
      footer: [text.Btn_Done, close()],
    }),
    day: calendarSheet({
      ...question,
      days: form.CalenderConfig,
      setText: wealthFormText.calenderSetText,
      cancel: [wealthFormText.calenderCancelText, close()],
      onPick: tell(form.setDateRange, { then: close() }),
    }),
  };
}
