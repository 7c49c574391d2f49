/** What the page that asks tells the customer, and what it forgets. */
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { elementWithId, setClass } from '#legacy/toolkit/elements';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { mfaPage } from './cover';

/** What the bank says to an answer that it doesn't take. */
export const showRefusal = ({ errorCode = '', errorMsg }: FormReply): void =>
  showError(errorMsg || KT.getmfaErrorCode().mfaErrorData?.[errorCode]);

/** Without a text, a general one says that something went wrong. */
export function showError(text = ''): void {
  SiteCatalystAPI.MFAcustError = text;
  document.getElementById('errormfaPwddiv')?.replaceChildren(text);
  setClass('#errormfaPwddiv', 'displayNone', !text);
  setClass('#errordiv', 'displayNone', Boolean(text));
}

export const mfahideerrordiv = (): void => setClass('#errormfaPwddiv, #errordiv', 'displayNone', true);

/**
 * Empties whatever holds a code or an answer; the questions keep their hidden ids. The customer begins anew at the first
 * field that shows.
 */
export function clearMfaPassword(): void {
  const fields = [
    ...document.querySelectorAll<HTMLInputElement>(
      `#${mfaPage} :is(.digit-boxes, .field) > input:not([type=hidden])`,
    ),
  ];
  for (const field of fields) {
    field.value = '';
    field.dispatchEvent(new Event('input', { bubbles: true }));
  }
  fields.find((field) => !field.closest('[hidden]'))?.focus();
}

/** Tells the customer of his new code. */
export function generateNewCodeMsgForUser(text: string): void {
  elementWithId('generateNewCodeMsg', HTMLElement)?.replaceChildren(text);
}
