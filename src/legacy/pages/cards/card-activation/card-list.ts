/** The cards to choose from: those that wait to be activated and, for customers, all that can be used abroad. */
import type { FlowReply } from '#base/flow';
import { accountView } from '#legacy/runtime/profile/account-list';
import { turnTo } from '#legacy/runtime/steps/views';
import '../shared/card-list';
import renderCards from './card-list.hbs';
import { type ListedCard, show } from './flow';
import { shownDays } from './overseas/days';
import { texts } from './texts';

interface Cards extends FlowReply {
  readonly cardList?: readonly ListedCard[];
  /** "true": cash abroad is for this customer, too. */
  readonly hasOverseas?: string;
}

export const stateOf = ({ status }: ListedCard): string =>
  ({ active: texts.active, inactive: texts.waits })[status] ?? texts.notActive;

const offAbroad = (card: ListedCard) => (card.status === 'active' ? texts.offAbroad : stateOf(card));

export function showCards({ cardList = [], hasOverseas }: Cards, isAbroad = false): void {
  const cards = cardList.map((card) => ({
    ...accountView(card),
    id: card.accountId,
    isNew: card.status === 'inactive',
    note: stateOf(card),
    abroad: { ...accountView(card), note: shownDays(texts.onAbroad, card) ?? offAbroad(card) },
  }));
  const hasNew = cards.some(({ isNew }) => isNew);
  show('crda-cardActivationList', renderCards({ cards, hasNew, hasOverseas: hasOverseas === 'true' }));
  turnTo(isAbroad ? 'overSeasCardList' : 'localCardList');
}
