/** What the bank is told about a trip, and how it is written for the customer. */

import type { EntryOf, StepReply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn, joined, maskNumber } from '#base/text';
import { foremost, listedOrNone, listedIfTold } from '#base/told';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { texts } from './texts';

export interface TravelCard {
  readonly cardNo: string;
  readonly cardName: string;
  readonly cardMaskedNo: string;
}

export interface Traveller {
  readonly name: string;
  /** That of the first card of his group. */
  readonly cardMaskedNo?: string;
}

type CardReply = StepReply<'nameTravelNotify/ktro_common_noForm', 'getNameTravelNotify'>;

type Listed = EntryOf<StepReply<'travelSelectCountry/ktro_common_noForm', ''>['countries']>;

export interface Place {
  readonly code: string;
  readonly name: string;
  /** The bank's cards don't work there. */
  readonly isRestricted?: boolean;
}

export const placesIn = (listed?: ArrayLike<Listed>): readonly Place[] =>
  listedOrNone('code', listed).map(({ code, name = code, isRestricted }) => ({ code, name, isRestricted }));

/** The bank's word for a trip without a last day. */
export const openEnded = 'Open Ended';

/** A trip as the customer has entered it, or as the bank lists it. */
interface Notice {
  readonly card?: Partial<TravelCard>;
  readonly travellers: readonly string[];
  readonly places: readonly Place[];
  readonly startDate?: Day;
  /** `openEnded`, or a day. */
  readonly endDate?: string;
  readonly budget?: Decimal;
}

/** As he has entered it: nothing of it is missing. */
export interface Trip extends Notice {
  readonly card: TravelCard;
  readonly startDate: Day;
  readonly endDate: string;
}

interface ListedNotice extends Notice {
  readonly noticeId: string;
}

export const noticesIn = ({
  notices,
}: StepReply<'travelNotify/ktro_common_noForm', ''>): readonly ListedNotice[] =>
  listedOrNone('noticeId', notices).map(({ travellers = [], places, budget, ...notice }) => ({
    ...notice,
    travellers,
    startDate: readDay(notice.startDate),
    endDate: readDay(notice.endDate) ?? notice.endDate,
    places: placesIn(places),
    budget: readDecimal(budget),
  }));

/** Nothing where the bank doesn't tell them. */
export function cardsIn({ travelNotifyList: [list] = [] }: CardReply): readonly TravelCard[] | undefined {
  const told = list?.cardList?.flatMap(({ travelCardList = [{}] }) => Array.from(travelCardList));
  return listedIfTold('cardNo', told)?.map(({ cardNo, cardName = '', cardMaskedNo }) => ({
    cardNo,
    cardName,
    cardMaskedNo: cardMaskedNo || maskNumber(cardNo),
  }));
}

export const getNamesFromCard = ({ travelNotifyList: [list] = [] }: CardReply): readonly Traveller[] =>
  (list?.cardList ?? []).flatMap(({ travelCardList, travelNameList = [] }) => {
    const first = foremost(travelCardList);
    return travelNameList.flatMap(({ name }) => (name ? [{ name, cardMaskedNo: first?.cardMaskedNo }] : []));
  });

export const namesOf = (places: readonly Place[]): string => places.map(({ name }) => name).join(', ');

export const periodOf = ({ startDate, endDate }: Notice): string =>
  endDate === openEnded
    ? fillIn(texts.openPeriod, { first: dayLabel(startDate) })
    : fillIn(texts.period, { first: dayLabel(startDate), last: dayLabel(endDate) });

export function factsOf(notice: Notice) {
  const { card, travellers, places, budget } = notice;
  return [
    { label: texts.card, value: joined(' ', card?.cardName, card?.cardMaskedNo) },
    { label: texts.travellers, value: travellers.join(', ') },
    { label: texts.destinations, value: namesOf(places) },
    { label: texts.when, value: periodOf(notice) },
    { label: texts.budget, value: budget ? showMoney(budget) : undefined },
  ];
}
