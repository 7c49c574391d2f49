/** What the bank is told about a trip, and how it is written for the customer. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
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

/** Cards that the same people hold. */
interface CardGroup {
  readonly travelCardList: readonly TravelCard[];
  readonly travelNameList?: readonly Traveller[];
}

export interface CardReply extends FlowReply {
  readonly travelNotifyList?: readonly { readonly cardList: readonly CardGroup[] }[];
  /** Goes back to the bank with the notice. */
  readonly raceFlag?: string;
}

export interface Place {
  readonly code: string;
  readonly name: string;
  /** The bank's cards don't work there. */
  readonly isRestricted?: boolean;
}

/** The bank's word for a trip without a last day. */
export const openEnded = 'Open Ended';

export interface Notice<Card = Pick<TravelCard, 'cardName' | 'cardMaskedNo'>> {
  readonly card: Card;
  readonly travellers: readonly string[];
  readonly places: readonly Place[];
  readonly startDate: Day;
  /** `openEnded`, or a day. */
  readonly endDate: string;
  readonly budget?: Decimal;
}

const groupsIn = ({ travelNotifyList: [list] = [] }: CardReply) => list?.cardList ?? [];

export const cardsIn = (reply: CardReply): readonly TravelCard[] =>
  groupsIn(reply).flatMap(({ travelCardList }) => travelCardList);

export const getNamesFromCard = (reply: CardReply): readonly Traveller[] =>
  groupsIn(reply).flatMap(({ travelCardList: [first], travelNameList = [] }) =>
    travelNameList.map((traveller) => ({ ...traveller, cardMaskedNo: first?.cardMaskedNo })),
  );

export const namesOf = (places: readonly Place[]): string => places.map(({ name }) => name).join(', ');

export const periodOf = ({ startDate, endDate }: Notice): string =>
  endDate === openEnded
    ? fillIn(texts.openPeriod, { first: dayLabel(startDate) })
    : fillIn(texts.period, { first: dayLabel(startDate), last: dayLabel(endDate) });

export function factsOf(notice: Notice) {
  const { card, travellers, places, budget } = notice;
  return [
    { label: texts.card, value: joined(' ', card.cardName, card.cardMaskedNo) },
    { label: texts.travellers, value: travellers.join(', ') },
    { label: texts.destinations, value: namesOf(places) },
    { label: texts.when, value: periodOf(notice) },
    { label: texts.budget, value: budget && showMoney(budget) },
  ];
}
