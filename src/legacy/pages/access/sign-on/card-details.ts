import { clearTextField } from '#legacy/runtime/fields/clear-buttons';
import { dateDropDown } from '#legacy/runtime/fields/date-drop-down';
import type { TextField } from '#legacy/runtime/fields/field';
import { bind } from '#legacy/toolkit/elements';

const container = '#iar-newCardsInputContainer';

/** Messages about the clear values behind the fields. */
const hiddenErrors: Readonly<Record<string, string>> = {
  CARDNO: 'unMaskedCardNoErrorMsg',
  DOB: 'unMaskedDobErrorMsg',
  EXPDATE: 'unMaskedExpDateErrorMsg',
};

const clearHiddenError = ({ id }: HTMLElement) =>
  document.getElementById(hiddenErrors[id] ?? '')?.classList.add('displayNone');

/** Another date has been chosen: what was wrong with the old one no longer matters. */
const changeMethodDate = ({ matchObj }: { readonly matchObj: TextField }): void =>
  void clearHiddenError(matchObj);

/** Sets up the form for a card's number and dates. */
export function cardPageShow(): void {
  const form = document.querySelector(container);
  if (!form) return;
  for (const picker of form.querySelectorAll<HTMLInputElement>('[data-matchidentifier]'))
    dateDropDown(picker, { changeCB: changeMethodDate, blurCB: changeMethodDate });
  clearTextField(form, { addToAllTextfield: true });
}

bind(document, {
  [`input ${container} input`]: (field) => {
    if (field instanceof HTMLInputElement && !field.value) clearHiddenError(field);
  },
});
