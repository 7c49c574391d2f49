/** Transfers that repeat. Only for these does the customer say when they end. */
import type { DescribedField } from '#base/described-field';
import { today } from '#base/days';
import { KT } from '#legacy/record/record';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { dayIn } from '#legacy/runtime/fields/dates';
import { pickDay } from '#legacy/runtime/pickers/calendar';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { bind } from '#legacy/toolkit/elements';
import { paymentTexts } from '../shared/texts';
import { road } from './road';
import { texts } from './texts';

export const rhythm = 'RECURRINGFREQUENCY';
const [end, date] = ['RECURRINGUNTILNOOFTXN', 'TRANSFERDATE'] as const;
/** What a transfer that doesn't repeat has in place of a rhythm. */
export const single: readonly string[] = ['', 'ONCE'];

/** Of what is planned already, and would be paid only once if nothing were said of it. */
const isSeries = (fields: readonly DescribedField[]): boolean =>
  road.state.setUp.planned !== undefined &&
  fields.some(({ fieldKey, fieldValue = '' }) => fieldKey === rhythm && !single.includes(fieldValue));

/** Without the fields that the market does not want, and with its word for the first. */
export const offeredHere = (fields: readonly DescribedField[]): readonly DescribedField[] =>
  KT.getIsRecurringSupported() === 'true' || isSeries(fields)
    ? fields.map((field) =>
        field.fieldKey === rhythm
          ? { ...field, fieldLabel: KT.getRecurringTransactionLabel() ?? field.fieldLabel }
          : field,
      )
    : fields.filter(({ fieldKey }) => fieldKey !== rhythm && fieldKey !== end);

/** The day of a single transfer is the first of those that repeat: its label and what stands there change together. */
export function followRecurrence(): void {
  const chosen = fieldWithId(rhythm);
  const label = document.querySelector(`label[for='${date}']`);
  if (!chosen || !label) return;
  const isRepeated = !single.includes(clearText(chosen));
  const wasRepeated = label.textContent === texts.firstOn;
  fieldWithId(end)?.closest('.step-field')?.toggleAttribute('hidden', !isRepeated);
  label.replaceChildren(isRepeated ? texts.firstOn : paymentTexts.date);
  if (wasRepeated && !isRepeated) returnToUsualDay();
}

/** The market has a word for it, where that is today. */
function returnToUsualDay(): void {
  const usual = dayIn(road.state.fieldType.find(({ fieldKey }) => fieldKey === date)?.fieldValue);
  const [field, word] = [fieldWithId(date), KT.getCommonDate()];
  if (field && word && usual === today()) setPicked(field, usual, word);
  else pickDay(date, usual);
}

bind(document, { [`input #${rhythm}`]: followRecurrence });
