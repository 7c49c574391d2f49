/*
 * Checks the rules for cards on small records: what stands in a card's way, how the bank's results
 * are sorted, and which card moves to another network. The table starts from one card that nothing
 * hinders and changes a few fields in each row, so the hindrance expected follows from the change
 * and the transit flag.
 */
import { expect, it } from 'vitest';
import { type CardEntry, migrates, poplateCardListing, type Purpose, sortOut } from './cards';
import type { CardDetails } from './records';

const card: CardDetails = {
  cardId: 'a',
  cardName: 'Platinum Card',
  cardNumber: '••••0093',
  cardImageName: '100_101',
  subCardType: 'CREDIT',
  cardStatus: 'ACT',
  localCardActivationIndicator: 'ACTIVE',
  cardFunctionsAllowed: [{ cardFunction: 'REPORT_LOST_STOLEN' }],
};
/**
 * Enough for awaitsPlastic to hold. With plasticActivatedFlag set as well, a credit card can be
 * reported again, while a debit card is caught by needsCall.
 */
const blocked = { lostStolenReplacedFlag: false };
/**
 * The base card has no lostStolenReplacedFlag, so this hinders a replacement. Reporting doesn't
 * look at the indicator.
 */
const onItsWay = { localCardActivationIndicator: 'INACTIVE' } as const;

it.each<[Purpose, Partial<CardDetails>, boolean, string | undefined]>([
  ['report', {}, false, undefined],
  ['report', blocked, false, 'isBlocked'],
  ['report', { ...blocked, plasticActivatedFlag: true }, false, undefined],
  ['report', { ...blocked, plasticActivatedFlag: true, subCardType: 'DEBIT' }, false, 'isRestricted'],
  ['report', onItsWay, false, undefined],
  ['report', { cardFunctionsAllowed: [] }, false, 'isRestricted'],
  ['report', { cardFunctionsAllowed: undefined }, false, undefined],
  ['report', { cardImageName: '100_205' }, false, 'isRestricted'],
  ['report', { cardImageName: '100_205' }, true, undefined],
  ['report', { cardImageName: '100_988' }, true, 'isRestricted'],
  ['replace', blocked, false, undefined],
  ['replace', onItsWay, false, 'isOnItsWay'],
  ['replace', { cardImageName: '100_205' }, false, undefined],
])('to %s a card with %j, transit cards apart: %s, there stands in the way: %s', (...row) => {
  const [purpose, changed, isForTransitOnly, hindrance] = row;
  // Logo 205 is restricted only while the flag is false, 988 in both cases. needsWord is left out,
  // so a card without cardFunctionsAllowed can still be reported.
  const restrictions = { logos: ['205', '988'], isForTransitOnly };
  expect(poplateCardListing([{ ...card, ...changed }], purpose, restrictions)[0]?.hindrance).toBe(hindrance);
});

it('puts every chosen card into one list, and calls done only what the bank has done', () => {
  const cards = ['done', 'refused', 'unsaid', 'named'].map(
    (id) => ({ cardCloakNumber: id, cardNO: '0093' }) as CardEntry,
  );
  // Neither in the order of the cards nor complete: 'unsaid' has no result, and 'another' was not
  // chosen. sortOut matches by cardId, keeps the order of the cards and passes over the stranger.
  const results = [
    { cardId: 'refused', resultCode: 'NOT_YOURS' },
    { cardId: 'done', resultCode: 'SUCCESS', newCard: { displayCardNumber: '••••1466' } },
    { cardId: 'another', resultCode: 'SUCCESS' },
    { cardId: 'named' },
  ];
  // The new number ends in 1466, not 0093, so it is told. 'named' has no code and counts as done.
  // Its newNumber is undefined, as is the code of 'unsaid', and toEqual takes such a field for a
  // missing one.
  expect(sortOut(cards, { results })).toEqual({
    done: [{ ...cards[0], newNumber: '••••1466' }, cards[3]],
    notDone: [{ card: cards[1], code: 'NOT_YOURS' }, { card: cards[2] }],
  });
});

it('knows a card that moves to another network by its last digits', () => {
  const entry = { cardNO: '0093' } as CardEntry;
  // The same indicator in both cases, so the digits alone decide: 1234 is not 0093.
  const eligible = { migrationIndicator: 'ELIGIBLE' };
  expect(migrates(entry, [{ ...eligible, primaryCardNumber: '••••1234' }])).toBe(false);
  expect(migrates(entry, [{ ...eligible, primaryCardNumber: '••••0093' }])).toBe(true);
});
