/*
 * Checks how `ownersIn` joins the relationships that the bank lists with one known account, held
 * by 'alone'. A case gives the list and the owners expected from it; the account and the rule stay
 * the same throughout, so a difference between results comes from the list.
 */
import { expect, it } from 'vitest';
import { type BrokerageAccount, type MarketId, StockMarketCode } from '../shared/stock-records';
import { ownersIn, type Relationship } from './owners';

/** It trades in Hong Kong. */
const account: BrokerageAccount = {
  accountId: 'S-1',
  accountName: '',
  displayAccountNumber: '',
  relationshipId: 'alone',
  stockDetails: [{ stockMarket: StockMarketCode.HK }],
};
const US = { stockMarket: 'US' };
const SG = { stockMarket: 'SG' };
const HK = { stockMarket: 'HK' };

interface Case {
  readonly who: string;
  readonly listed: readonly Relationship[];
  readonly owners: readonly object[];
}

it.each<Case>([
  {
    who: 'whose account and markets the bank names',
    listed: [{ relationshipId: 'alone', accountId: 'S-1', stockMarketList: [US] }],
    owners: [{ relationshipId: 'alone', accountId: 'S-1', stockMarketList: [US] }],
  },
  {
    who: 'whose account only the list of accounts has',
    listed: [{ relationshipId: 'alone', stockMarketList: [US] }],
    owners: [{ accountId: 'S-1', stockMarketList: [US] }],
  },
  {
    who: 'whose markets only the rules tell',
    listed: [{ relationshipId: 'alone' }, { relationshipId: 'joint' }],
    owners: [
      { accountId: 'S-1', stockMarketList: [SG], isReckoned: true },
      { accountId: undefined, stockMarketList: [HK, SG], isReckoned: false },
    ],
  },
  {
    who: 'who can open no further account',
    listed: [{ relationshipId: 'joint', stockMarketList: [HK] }],
    owners: [{ relationshipId: 'joint' }, { relationshipId: 'alone', accountId: 'S-1' }],
  },
])('knows those $who', ({ listed, owners }) => {
  // Whoever has an account here trades in HK already, so SG is left; whoever has none gets both.
  // That is why 'alone' and 'joint' differ in the third case.
  const besides = (own: readonly BrokerageAccount[]): MarketId[] => (own.length > 0 ? ['SG'] : ['HK', 'SG']);
  // Just the fields named in a case are compared, but number and order of the owners must fit:
  // holders missing from the list come last.
  expect(ownersIn(listed, [account], besides)).toMatchObject(owners);
});
