/** When a card pays: once, or again and again. */
import { addDays, addMonths, type Day } from '#base/days';
import type { Enrolment, ScheduleType } from '../enrolments';
import type { Frequency } from '../records';

export interface Schedule {
  readonly type: Extract<ScheduleType, 'FUTURE_DATE' | 'FUTURE_DATE_RECURRING'>;
  readonly startDate: Day;
  readonly frequency: Frequency;
  /** How many payments there are, if they repeat. Nothing until the customer has said it. */
  readonly count?: number;
}

const rhythms: Readonly<
  Record<Frequency, readonly [step: (first: Day, count: number) => Day, perYear: number]>
> = {
  WEEKLY: [(first, count) => addDays(first, 7 * count), 52],
  BIWEEKLY: [(first, count) => addDays(first, 14 * count), 26],
  MONTHLY: [(first, count) => addMonths(first, count), 12],
  QUARTERLY: [(first, count) => addMonths(first, 3 * count), 4],
  SEMI_ANNUALLY: [(first, count) => addMonths(first, 6 * count), 2],
  ANNUALLY: [(first, count) => addMonths(first, 12 * count), 1],
};

export const frequencies = Object.keys(rhythms) as readonly Frequency[];

/** "Every month". */
export const frequencyName = (
  frequency: Frequency,
  monthly: string,
  {
    Txt_Frequencies: others,
  }: { readonly Txt_Frequencies: Readonly<Record<Exclude<Frequency, 'MONTHLY'>, string>> },
): string => (frequency === 'MONTHLY' ? monthly : others[frequency]);

/** Nothing is set up for longer. */
const years = 2;

/** The days on which it can end, from the second payment on. Each is counted from the first: the 31st comes back. */
export function endDates({ startDate, frequency }: Schedule): readonly Day[] {
  const [step, perYear] = rhythms[frequency];
  return Array.from({ length: years * perYear }, (_, index) => step(startDate, index + 1));
}

export const isRecurring = ({ type }: Pick<Schedule, 'type'>): boolean => type === 'FUTURE_DATE_RECURRING';

/** Nothing for a single payment, and while its end is open. */
export const endDateOf = (schedule: Schedule): Day | undefined =>
  isRecurring(schedule) && schedule.count ? endDates(schedule)[schedule.count - 2] : undefined;

/** As an earlier payment had it, from a new day on. */
export function scheduleOf(
  { paymentScheduleType: type, standingInstruction }: Enrolment,
  startDate: Day,
): Schedule {
  const frequency = type === 'FUTURE_DATE_RECURRING' ? 'MONTHLY' : frequencies.find((one) => one === type);
  // Of what isn't known to repeat, one payment is enough.
  if (!frequency) return { type: 'FUTURE_DATE', startDate, frequency: 'MONTHLY' };
  return {
    type: 'FUTURE_DATE_RECURRING',
    startDate,
    frequency,
    count: standingInstruction?.standingInstructionDuration,
  };
}
