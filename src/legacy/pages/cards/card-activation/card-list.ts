/** The cards to choose from: those that wait to be activated, also several at once, and those for use abroad. */
import { accountView } from '#legacy/runtime/profile/account-list';
import { debitCards, ownCards } from '#legacy/runtime/profile/profile';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { turnTo } from '#legacy/runtime/steps/views';
import { elementWithId } from '#legacy/toolkit/elements';
import '../shared/card-list';
import renderCards from './card-list.hbs';
import { type Card, cardsIn, type Next, road, show } from './flow';
import { shownDays } from './overseas/days';
import { texts } from './texts';

/** Where no days are told, there may be some all the same. */
const noteAbroad = (card: Card) =>
  shownDays(texts.onAbroad, card) ?? (card.isActive ? undefined : card.state);

const knownCards = () =>
  cardsIn([...debitCards().map((card) => ({ ...card, cardType: 'DEBIT' as const })), ...ownCards()]);

/** Cash abroad is for customers. A visitor only has the card that he activates. */
export function showCards({ cards: told }: Next, isAbroad = false): void {
  const listed = told ?? knownCards() ?? [];
  const isUntold = !told && listed.length === 0;
  road.state.listed = listed;
  const newCards = listed.filter(({ isNew }) => isNew);
  const hasSeveral = newCards.length > 1;
  const cards = listed.map((card) => ({
    ...accountView(card),
    id: card.accountId,
    isNew: card.isNew,
    isTickable: hasSeveral && card.isNew,
    note: card.state,
    abroad: { ...accountView(card), note: noteAbroad(card) },
  }));
  const hasNew = newCards.length > 0;
  show(
    'crda-cardActivationList',
    renderCards({ cards, hasNew, hasSeveral, isUntold, hasOverseas: isSignedOn() }),
  );
  turnTo(isAbroad ? 'overSeasCardList' : 'localCardList');
}

export const tickedCards = (): string[] =>
  [...document.querySelectorAll<HTMLInputElement>('.newCardMultiActivation:checked')].map(
    ({ value }) => value,
  );

export function newCardMultiActivation(): void {
  const button = elementWithId('crdaListActDctBtn', HTMLButtonElement);
  if (button) button.disabled = tickedCards().length === 0;
}
