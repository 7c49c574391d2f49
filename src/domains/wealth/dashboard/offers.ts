import { type Day, readDay } from '#base/days';

interface Dated {
  readonly Txt_startDate: Day;
  readonly Txt_endDate: Day;
}

/** What the market suggests to investors for a while. */
export interface Nudge extends Dated {
  readonly title: string;
  readonly text: string;
  readonly button: string;
  readonly link: string;
}

/** Those that hold on this day: the first and the last count, too. */
export const offersOn = <Offer extends Dated>(day: Day, offers: readonly Offer[]): readonly Offer[] =>
  offers.filter(({ Txt_startDate, Txt_endDate }) => {
    const [first, last] = [readDay(Txt_startDate), readDay(Txt_endDate)];
    return first && last && first <= day && day <= last;
  });
