/*
 * Checks both rules about wallet cards against a table of counts, since the rules look at how many
 * cards each list has and not at the cards themselves.
 */
import { expect, it } from 'vitest';
import type { ManagedCard } from '#domains/cards/manage-cards/public';
import { hasSomethingToShow, isOneOfSeveral } from './wallet-cards';

const cards = (count: number) =>
  Array.from({ length: count }, (_, index): ManagedCard => {
    return { cardId: String(index), title: 'Card', number: `••••000${index}`, state: 'ACTIVE' };
  });

// The numbers count cards to add, cards in the wallet and inactive ones; then come the expected
// answers, shown and warned. Two in the wallet are shown without a warning, as there is none to
// add.
it.each([
  ['only a card to add', 1, 0, 0, true, false],
  ['two cards to add', 2, 0, 0, true, true],
  ['one to add beside one in the wallet', 1, 1, 0, true, true],
  ['one to add beside an inactive one', 1, 0, 1, true, true],
  ['only one in the wallet', 0, 1, 0, false, false],
  ['two in the wallet', 0, 2, 0, true, false],
  ['only inactive ones', 0, 0, 2, false, false],
])('knows what to make of %s', (_, toAdd, added, inactive, isShown, isWarned) => {
  const all = {
    displayCards: cards(toAdd),
    alreadyAddedCards: cards(added),
    inActiveCards: cards(inactive),
  };
  expect([hasSomethingToShow(all), isOneOfSeveral(all)]).toEqual([isShown, isWarned]);
});
