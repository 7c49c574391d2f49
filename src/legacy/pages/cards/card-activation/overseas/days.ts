/** On which days a card can pay out cash abroad. */
import { addDays, type Day, today } from '#base/days';
import { fillIn } from '#base/text';
import { dayLabel } from '#legacy/runtime/fields/dates';
import type { Days } from '#legacy/runtime/pickers/calendar';

/** The last day can't be before the first one, nor before today where the card is abroad already. */
export const lastDays = (first: Day, maxDays: number): Days => {
  const start = first || today();
  return { earliest: start > today() ? start : today(), latest: addDays(start, maxDays) };
};

/** The text with the days in it; nothing where none are set. */
export const shownDays = (
  text: string,
  { from, to }: { readonly from?: Day; readonly to?: Day },
): string | undefined => from && to && fillIn(text, { from: dayLabel(from), to: dayLabel(to) });
