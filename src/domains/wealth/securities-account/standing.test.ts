/*
 * Runs `nextFor` and `openableFor` on small forms made by hand, to pin which answer wins when
 * several could apply. The shared investors differ in whether they have an account and whether a
 * market is left to them. The first table keeps to the manner "questions" with a payer in place,
 * and the second takes the payer away and varies the manner.
 */
import { expect, it } from 'vitest';
import type { Form, Investor } from './securities-accounts';
import { type Manner, nextFor, openableFor } from './standing';

const HK = { key: 'HK', currencyCode: 'HKD' } as const;
const account = { accountId: 'S-1', accountName: 'Securities Account', displayAccountNumber: '••••1' };
const investor = (relationshipId: string, more: Partial<Investor> = {}): Investor => ({
  relationshipId,
  relationshipTitle: relationshipId,
  marketList: [HK],
  lacksPayer: false,
  ...more,
});
const alone = investor('alone');
const joint = investor('joint');
/**
 * Has the same relationship as `alone`, so that the two differ by the account and nothing else.
 */
const owner = investor('alone', { account });
/**
 * Has an account but no market left, so a search for more markets passes him over and goes on to
 * `joint`.
 */
const fullOwner = investor('alone', { account, marketList: [] });

const payer = {
  accountId: 'C-1',
  accountName: '',
  displayAccountNumber: '',
  accountProductCode: '',
  accountCurrencyCode: 'HKD',
};
/**
 * With manner "questions", `nextFor` goes on to "account" only if the HKD product has at least one
 * settlement account. This one entry meets that, so the first table tests the other rules.
 */
const currencyCodeList = [
  {
    currencyCode: 'HKD',
    eligibleProductDetails: [{ productPriorityCode: 1, eligibleSettlementAccounts: [payer] }],
  },
];

interface Case {
  readonly who: string;
  readonly investors: readonly Investor[];
  readonly stages?: readonly string[];
  readonly seeksMarkets?: boolean;
  readonly next: string;
  /**
   * Relationship ids expected from `openableFor`, in the order of `investors`. Left out where the
   * case checks just the next step.
   */
  readonly whom?: readonly string[];
}

it.each<Case>([
  { who: 'has none', investors: [alone], next: 'account', whom: ['alone'] },
  { who: 'has one', investors: [owner], next: 'HAS_ACCOUNT' },
  { who: 'has one alone', investors: [owner, joint], next: 'account', whom: ['joint'] },
  {
    who: 'has one alone, and seeks markets',
    investors: [owner, joint],
    seeksMarkets: true,
    next: 'HAS_ACCOUNT',
  },
  {
    who: 'has one for all markets alone, and seeks markets',
    investors: [fullOwner, joint],
    seeksMarkets: true,
    next: 'account',
    whom: ['joint'],
  },
  { who: 'can pay for nothing', investors: [investor('alone', { marketList: [] })], next: 'NotAllowed' },
  { who: 'has applied', investors: [alone], stages: ['IN_PROGRESS'], next: 'InProgress' },
  {
    who: 'was declined by law',
    investors: [alone],
    stages: ['LEGAL_CHECK_FAILED'],
    next: 'LegalCheckFailed',
  },
  { who: 'has applied, in a new word', investors: [alone], stages: ['PARKED'], next: 'StatusEmptyInvalid' },
  { who: 'owes the tax form', investors: [owner], stages: ['AWAITING_DOC'], next: 'AWAITING_DOC' },
  {
    who: 'owes the tax form for an account that is not listed yet',
    investors: [alone],
    stages: ['AWAITING_DOC'],
    next: 'AWAITING_DOC',
  },
  {
    who: 'owes the tax form for the one that he has alone',
    investors: [owner, joint],
    stages: ['AWAITING_DOC'],
    next: 'account',
    whom: ['joint'],
  },
])('knows what comes next for who $who', ({ investors, stages = [], seeksMarkets, next, whom }) => {
  // The documents can stay empty, because `nextFor` judges an application by its stage alone.
  const pending = stages.map((applicationStage) => ({ applicationStage, documents: [] }));
  const form: Form = { investors, pending, currencyCodeList };
  expect(nextFor(form, 'questions', seeksMarkets)).toBe(next);
  if (whom) expect(openableFor(form).map(({ relationshipId }) => relationshipId)).toEqual(whom);
});

it.each<[Manner, string]>([
  ['questions', 'NotAllowed'],
  ['review', 'account'],
  ['form', 'account'],
])('wants an account in Hong Kong dollars only where a few questions are enough: %s', (manner, next) => {
  // Without currencies there is no HKD product, so "questions" ends in "NotAllowed". The other two
  // manners skip that check, and `alone` still has a market to open.
  expect(nextFor({ investors: [alone], pending: [], currencyCodeList: [] }, manner)).toBe(next);
});
