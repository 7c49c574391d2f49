/*
 * Puts the schedule of a payment into one line of text, from the frequency and its first and last
 * day.
 */
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import type { Sent } from '../road';
import type { Texts } from '../texts';

const pattern = 'D MMM YYYY';

/** How a payment repeats, from when and until when. */
export function rhythmOf(
  { recurrence, transferDate }: Pick<Sent, 'recurrence' | 'transferDate'>,
  { frequencies, Txt_From, Txt_Until }: Texts['FPS_Recurring'],
): string {
  // A single payment gets no dates here, not even its `transferDate`.
  if (!recurrence) return frequencies.once;
  const { frequency, untilDate } = recurrence;
  // The last part is there only with an `untilDate`.
  return joined(
    ' ',
    frequencies[frequency],
    fillIn(Txt_From, { date: showDay(transferDate, pattern) }),
    untilDate && fillIn(Txt_Until, { date: showDay(untilDate, pattern) }),
  );
}
