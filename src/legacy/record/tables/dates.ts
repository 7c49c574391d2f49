import type { Values } from '../values';

const twoDigits = (part = '') => (part.length === 1 ? `0${part}` : part);

/** The date format of a field, or of the hidden field beside it that keeps the clear date. */
const dateFormat = (field: HTMLElement) =>
  field.dataset.dateformat ||
  field.parentElement?.querySelector<HTMLElement>('.dateHiddenInputField')?.dataset.dateformat;

const isShown = (page: string) => document.querySelector(`#${page}.ui-page-active`) !== null;

function ageWording(): string | undefined {
  if (isShown('kettro-regform')) return 'MINDOB_REG';
  if (isShown('kettro-crda')) return 'MINDOB_CRDA';
  if (!isShown('kettro-userDecission')) return undefined;
  return document.querySelector('#forgotCredContinueBtn.forgotPwdContinueBtn')
    ? 'MINDOB_RESETPWD'
    : 'MINDOB_RETUID';
}

/**
 * The latest date of birth allowed. For a field it answers that date in the field's format. Without one it
 * brings day and month to two digits for all later calls, and answers whether there is such a date.
 */
export const latestBirthDate =
  ({ dobMax: latest = {} }: { readonly dobMax?: Partial<Values['dobMax']> }) =>
  (field?: ArrayLike<HTMLElement>): string | true | undefined => {
    if (field) {
      return (field[0] && dateFormat(field[0]))
        ?.replace(/d+/i, latest.dobMaxDay ?? '')
        .replace(/m+/i, latest.dobMaxMonth ?? '')
        .replace(/y+/i, latest.dobMaxYear ?? '');
    }
    if (!latest.dobMaxDay && !latest.dobMaxMonth && !latest.dobMaxYear) return undefined;
    latest.dobMaxDay = twoDigits(latest.dobMaxDay);
    latest.dobMaxMonth = twoDigits(latest.dobMaxMonth);
    return true;
  };

interface MinimumAge {
  readonly dobMinAge?: string;
  readonly MinimumDOBContentKT?: Readonly<Partial<Record<string, string>>>;
}

export const minimumAge = ({ MinimumDOBContentKT: texts, dobMinAge = '' }: MinimumAge) => ({
  getContent: () => texts,
  /** The popup about the minimum age, worded for what the customer is doing on the page on show. */
  getDisplayText(): string {
    const wording = ageWording();
    const body = texts?.MINDOB_PopupBody ?? '';
    const worded = wording ? body.replace('{0}', () => texts?.[wording] ?? '') : body;
    return worded.replace('{1}', () => dobMinAge);
  },
});
