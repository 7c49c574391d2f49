/*
 * Checks the replacement and loss-report rules against a table of cards. Each row lays a few
 * differing traits over one active debit card, then compares both answers at once, so a change to
 * one rule also shows where the other should have stayed as it was.
 */
import { expect, it } from 'vitest';
import type { CardDetails } from '#domains/cards/shared/card-details';
import { isCCReportLostReplaceAllowed, isDebitReportLostReplaceAllowed, isReplaceCard } from './eligibility';

const inUse: CardDetails = {
  cardId: 'C-1',
  cardName: 'Card',
  cardNumber: '••••1234',
  cardImageName: '100_201',
  cardStatus: 'ACT',
  subCardType: 'DEBIT',
  localCardActivationIndicator: 'ACTIVE',
  plasticActivatedFlag: true,
  cardFunctionsAllowed: [{ cardFunction: 'REPORT_LOST_STOLEN' }],
};
/**
 * Inactive and without a reason for its issue, which the rules read as a card sent in the place of
 * another.
 */
const reissued = { localCardActivationIndicator: 'INACTIVE', plasticActivatedFlag: false } as const;
const isNew = { ...reissued, cardIssueReason: 'NEWLY_ONBOARDED_CARD' } as const;
/**
 * An explicit false is what marks a loss; the base card leaves the flag out and so counts as not
 * lost.
 */
const isLost = { lostStolenReplacedFlag: false } as const;

// For a lost credit card that was never activated, the loss means it no longer counts as on its
// way, so it can be replaced; the same loss rules out a report, hence true and false.
it.each<[string, Partial<CardDetails>, replace: boolean, report: boolean]>([
  ['a debit card in use', {}, true, false],
  ['a debit card without plastic', { plasticActivatedFlag: false }, true, true],
  ['a new debit card', isNew, false, true],
  ['a debit card in the place of another', reissued, false, false],
  ['a lost debit card', isLost, true, false],
  ['a debit card that can only be helped by phone', { cardFunctionsAllowed: [] }, false, false],
  ['a credit card in use', { subCardType: 'CREDIT' }, true, true],
  ['a lost credit card in use', { subCardType: 'CREDIT', ...isLost }, true, true],
  ['a new credit card', { subCardType: 'CREDIT', ...isNew }, true, true],
  ['a credit card in the place of another', { subCardType: 'CREDIT', ...reissued }, false, false],
  [
    'a lost credit card that was never activated',
    { subCardType: 'CREDIT', ...isNew, ...isLost },
    true,
    false,
  ],
])('says whether %s can be replaced, and reported lost', (_, traits, replace, report) => {
  const card = { ...inUse, ...traits };
  // Credit and debit cards have separate report rules, while replacement goes through one function
  // for both.
  const canBeReported =
    card.subCardType === 'CREDIT' ? isCCReportLostReplaceAllowed : isDebitReportLostReplaceAllowed;
  expect([isReplaceCard(card), canBeReported(card)]).toEqual([replace, report]);
});
