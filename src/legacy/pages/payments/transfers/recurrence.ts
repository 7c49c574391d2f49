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
import { date, end, rhythm } from './fields';
import { road } from './road';
import { texts } from './texts';

/** What a transfer that doesn't repeat has in place of a rhythm. */
export const single: readonly string[] = ['', 'ONCE'];

/** What is planned already, unless it is known to be paid only once: so it would be if nothing were said of it. */
function isSeries(fields: readonly DescribedField[]): boolean {
  const { planned, isRepeated } = road.state.setUp;
  const told = fields.find(({ fieldKey }) => fieldKey === rhythm);
  if (!planned || !told) return false;
  return told.fieldValue === undefined
    ? isRepeated !== false && canChoose(told)
    : !single.includes(told.fieldValue);
}

/**
 * What the form says of a planned payment. Where it has what it would propose for any new one, the plan counts: its day is
 * known, and how it repeats is for the customer to say.
 */
export function asPlanned(fields: readonly DescribedField[]): readonly DescribedField[] {
  const { plannedFor, isRepeated } = road.state.setUp;
  const isNew = ({ fieldKey, fieldValue }: DescribedField) =>
    fieldKey === rhythm && single.includes(fieldValue ?? '');
  const isUntold = isRepeated === true && fields.some(isNew);
  return fields.map((field) => {
    const { fieldKey, fieldValue } = field;
    if (isUntold && (fieldKey === rhythm || fieldKey === end)) return { ...field, fieldValue: undefined };
    const isUsualDay = fieldKey === date && (dayIn(fieldValue) ?? today()) === today();
    return plannedFor && isUsualDay ? { ...field, fieldValue: plannedFor } : field;
  });
}

const canChoose = ({ values = [] }: DescribedField) => values.length > 0;

/** Without the fields that the market does not want, and with its word for the first. */
export function offeredHere(fields: readonly DescribedField[]): readonly DescribedField[] {
  const isPlannedSeries = isSeries(fields);
  if (KT.getIsRecurringSupported() !== 'true' && !isPlannedSeries)
    return fields.filter(({ fieldKey }) => fieldKey !== rhythm && fieldKey !== end);
  return fields.map((field) => {
    const { fieldKey, fieldLabel, fieldValue, isOptional } = field;
    if (fieldKey !== rhythm && fieldKey !== end) return field;
    // Where the bank doesn't repeat how a series goes on, the customer says it.
    const isUntold = isPlannedSeries && fieldValue === undefined && canChoose(field);
    const word = fieldKey === rhythm ? KT.getRecurringTransactionLabel() : undefined;
    return { ...field, fieldLabel: word ?? fieldLabel, isOptional: isOptional && !isUntold };
  });
}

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
  const word = KT.getCommonDate();
  if (word && usual === today()) setPicked(date, usual, word);
  else pickDay(date, usual);
}

bind(document, { [`input #${rhythm}`]: followRecurrence });
