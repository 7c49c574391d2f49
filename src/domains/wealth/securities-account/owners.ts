import type { EntryOf, Reply } from '#bank/calls';
import { foremost, type Having } from '#base/told';
import type { BrokerageAccount, MarketId } from '../shared/stock-records';

/** The customer alone, or with others, as the bank tells of them. */
export type Relationship = Having<
  'relationshipId',
  EntryOf<Reply<'ebrokerageAcctOpening/relationshipList'>['relationshipList']>
>;

/** `isReckoned`: they have an account, and the bank hasn't said on which further markets it can trade. */
export type Owner = Relationship & { readonly isReckoned?: boolean };

/**
 * Who has an account for shares, or could open one, each with his account and the markets that are left. Whoever can open
 * none may be missing from the bank's list, but not from that of the accounts. Where the bank doesn't say which markets are
 * left, it is those of the rules on which they don't trade.
 */
export function ownersIn(
  relationships: readonly Relationship[],
  accounts: readonly BrokerageAccount[],
  besides: (own: readonly BrokerageAccount[]) => readonly MarketId[],
): readonly Owner[] {
  const isListed = (id: string) => relationships.some(({ relationshipId }) => relationshipId === id);
  const holders = new Set(accounts.map(({ relationshipId }) => relationshipId));
  const unlisted = [...holders]
    .filter((id) => !isListed(id))
    .map((relationshipId): Relationship => ({ relationshipId }));
  return [...relationships, ...unlisted].map((one) => {
    const own = accounts.filter(({ relationshipId }) => relationshipId === one.relationshipId);
    const accountId = one.accountId ?? foremost(own)?.accountId;
    if (one.stockMarketList) return { ...one, accountId };
    const stockMarketList = besides(own).map((stockMarket) => ({ stockMarket }));
    // Shares from the United States wait for the tax form, and don't count as traded until then.
    return { ...one, accountId, stockMarketList, isReckoned: accountId !== undefined };
  });
}
