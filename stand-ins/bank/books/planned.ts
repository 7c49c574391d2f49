/** Payments that are still to come, and how they repeat. */
import { addDays, addMonths, type Day, dayNumberOf, monthOf } from '#base/days';
import type { DescribedField } from '#base/described-field';
import { choicesIn } from '../described';
import type { Books } from './books';
import type { Account, Scheduled } from './records';

type Recurrence = Pick<Scheduled, 'repeats' | 'times' | 'monthDay'>;

const once = 'ONCE';
const rhythms = { [once]: 'Only once', weekly: 'Every week', monthly: 'Every month' };
/** Only services of the bank's own plan by the year. */
const names = { ...rhythms, yearly: 'Every year' };
const open = 'OPEN';
const counts = [3, 6, 12, 24].map((times) => ({ key: String(times), value: `After ${times} payments` }));

const [rhythm, end] = ['RECURRINGFREQUENCY', 'RECURRINGUNTILNOOFTXN'] as const;

/** The form's fields, with what was chosen before. */
export const recurrenceFields = ({ repeats, times }: Recurrence = {}): readonly DescribedField[] => [
  {
    fieldKey: rhythm,
    fieldLabel: 'Repeat',
    fieldDispType: 'DROPDOWN',
    fieldValue: repeats ?? once,
    // Forms that know of no repeating leave it out.
    isOptional: true,
    values: choicesIn(rhythms),
  },
  {
    fieldKey: end,
    fieldLabel: 'It ends',
    fieldDispType: 'DROPDOWN',
    fieldValue: String(times ?? open),
    isOptional: true,
    values: [
      { key: open, value: 'When I stop it' },
      // It may have run for a while.
      ...(times && !counts.some(({ key }) => key === String(times))
        ? [{ key: String(times), value: `After ${times} payments` }]
        : []),
      ...counts,
    ],
  },
];

export function recurrenceIn(fields: Readonly<Record<string, string>>): Recurrence {
  const repeats = fields[rhythm] === 'weekly' || fields[rhythm] === 'monthly' ? fields[rhythm] : undefined;
  return { repeats, times: (repeats && Number(fields[end])) || undefined };
}

/** What the form still asks once the payment doesn't repeat. */
export const withoutEnd = (
  form: readonly DescribedField[],
  fields: Readonly<Record<string, string>>,
): readonly DescribedField[] =>
  fields[rhythm] === once ? form.filter(({ fieldKey }) => fieldKey !== end) : form;

/** Nothing for a single payment. */
export const recurrenceText = ({ repeats, times }: Recurrence): string | undefined =>
  repeats && [names[repeats], times && `${times} times`].filter(Boolean).join(', ');

/** What is left of it once it has been paid on that day. */
export function nextOf(plan: Recurrence, day: Day): (Recurrence & { date: Day }) | undefined {
  const { repeats, times, monthDay = dayNumberOf(day) } = plan;
  if (!repeats || times === 1) return undefined;
  const left = { repeats, times: times && times - 1 };
  if (repeats === 'weekly') return { ...left, date: addDays(day, 7) };
  const month = addMonths(monthOf(day), repeats === 'yearly' ? 12 : 1);
  const [same, last] = [addDays(month, monthDay - 1), addDays(addMonths(month, 1), -1)];
  return { ...left, monthDay, date: same < last ? same : last };
}

export const removePlan = ({ scheduled }: Books, plan: Scheduled): void =>
  void scheduled.splice(0, scheduled.length, ...scheduled.filter((one) => one !== plan));

/** Has a debt paid back for as long as something is owed on that account. */
export function collect(books: Books, plan: Scheduled, debt: Account): void {
  books.scheduled.push(plan);
  books.followers.push(({ account }) => {
    // Whoever has paid back earlier owes nothing any more.
    if (account === debt && !books.balance(debt).lt(0)) removePlan(books, plan);
  });
}
