import { getDateString } from '#base/dates';
import { KT } from '../../record/record';
import { type TextField, uncover } from './field';
import { mask } from './masks';
import { commonValidator } from './validation';

interface DateChoice<Kind> {
  readonly thisObj: HTMLInputElement;
  readonly matchObj: TextField;
  /** What the date field shows. */
  readonly dateVal: string;
  readonly dateType: string | undefined;
  readonly eventType: Kind;
  readonly ContBtnCb?: () => void;
}

interface Callbacks {
  readonly changeCB?: (choice: DateChoice<'change'>) => void;
  readonly blurCB?: (choice: DateChoice<'blur'>) => void;
  /** Handed on to the others, for the page's button. */
  readonly ContBtnCB?: () => void;
}

/**
 * Lets the customer choose the date of a read-only field with the browser's own picker, an input of type "date" or
 * "month" whose `data-matchidentifier` is a class of that field. Once chosen, the date is hidden; the clear one is in
 * the hidden field "unMasked" and the field's id. `data-format` says how it shows, if not as the market's dates.
 */
export function dateDropDown(
  picker: HTMLInputElement,
  { changeCB, blurCB, ContBtnCB }: Callbacks = {},
): void {
  const { matchidentifier, datetype, format } = picker.dataset;
  const field = document.querySelector<HTMLInputElement>(`.${matchidentifier}`);
  if (!field) return;
  const choice = <Kind>(eventType: Kind): DateChoice<Kind> => ({
    thisObj: picker,
    matchObj: field,
    dateVal: field.value,
    dateType: datetype,
    eventType,
    ContBtnCb: ContBtnCB,
  });

  picker.addEventListener('change', () => {
    uncover(field, getDateString(picker.value, format ?? KT.getUiDateFormat() ?? 'DD/MM/YYYY'));
    changeCB?.(choice('change'));
  });
  picker.addEventListener('blur', () => {
    mask(field.id, `unMasked${field.id}`);
    // A read-only field is never wrong.
    field.readOnly = false;
    commonValidator(field.id);
    field.readOnly = true;
    blurCB?.(choice('blur'));
  });
}
