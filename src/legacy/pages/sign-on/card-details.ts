import { dateDropDown } from '../../runtime/fields/date-drop-down';
import type { TextField } from '../../runtime/fields/field';
import { bind } from '../../toolkit/elements';

declare module '../../record/added-later' {
  interface Signon {
    cardPageShow: typeof cardPageShow;
    changeMethodDate: typeof changeMethodDate;
  }
}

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
export const changeMethodDate = ({ matchObj }: { readonly matchObj: TextField }): void =>
  void clearHiddenError(matchObj);

/** Sets up the form for a card's number and dates. */
export function cardPageShow(): void {
  const pickers = document.querySelectorAll<HTMLInputElement>(`${container} [data-matchidentifier]`);
  for (const picker of pickers) {
    dateDropDown(picker, { changeCB: changeMethodDate, blurCB: changeMethodDate });
  }
}

bind(document, {
  [`input ${container} input`]: (field) => {
    if (field instanceof HTMLInputElement && !field.value) clearHiddenError(field);
  },
});
