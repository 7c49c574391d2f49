/** Who can buy a fund, and which of his accounts hold it. */
import { isPositive } from '#base/money';
import { proposed } from '#base/told';
import type { FundDraft } from './fund-draft';
import type {
  FundAccount,
  FundAccountKind,
  FundIndicator,
  FundInvestor,
  FundRecord,
  FundRelationship,
  FundTerms,
} from './fund-records';
import type { FundRules } from './fund-rules';
import type { Half } from './investment-methods';

/** Why these people can't buy the fund yet. */
export type Obstacle = 'profile' | 'knowledge' | 'risk';

export function obstacleFor(
  { hasProfile, riskRating, knowsFunds }: FundInvestor,
  fund?: Pick<FundRecord, 'riskRating'>,
): Obstacle | undefined {
  if (!hasProfile) return 'profile';
  if (!knowsFunds) return 'knowledge';
  // Without a rating, only the bank can tell.
  return fund && riskRating && Number(fund.riskRating) > Number(riskRating) ? 'risk' : undefined;
}

/** Where savings plans are sold alone, one can be begun though the account for single orders takes none. */
export const canBuy = (
  { canOrder, accounts }: FundInvestor,
  { isRspAcctSupported, individualRspTxnSupported }: FundRules,
): boolean =>
  canOrder.once ||
  (canOrder.monthly &&
    accounts.monthly.length > 0 &&
    Boolean(isRspAcctSupported && individualRspTxnSupported));

export const isFromAbroad = (indicator?: FundIndicator): boolean => indicator === 'OFFSHORE';

/** Where the bank doesn't say of which kind the fund is, only it can tell. */
const isFor =
  ({ fundIndicator }: Partial<Pick<FundRecord, 'fundIndicator'>> = {}) =>
  ({ accountIndicator: held }: FundAccount): boolean =>
    !held || !fundIndicator || isFromAbroad(held) === isFromAbroad(fundIndicator);

/** Whether one of these people's accounts is for this fund. Who has none yet opens the right one. */
export const holdsFund = (
  { accounts }: FundRelationship,
  fund: Pick<FundRecord, 'fundIndicator'> | undefined,
): boolean => accounts.once.length === 0 || accounts.once.some(isFor(fund));

/** Leaves out these people's accounts for other funds, unless they have no others. */
export function withAccountsFor<One extends FundRelationship>(
  relationship: One,
  fund: Pick<FundRecord, 'fundIndicator'> | undefined,
): One {
  const { accounts } = relationship;
  const once = accounts.once.filter(isFor(fund));
  return once.length > 0 ? { ...relationship, accounts: { ...accounts, once } } : relationship;
}

/**
 * "unchecked": the bank couldn't be asked; "visibility": not before it may see all that they own; "locked": none of their
 * accounts takes orders; "kind": theirs are for other funds.
 */
export type Stop = 'unchecked' | 'visibility' | 'locked' | 'kind';

/** Why these people can't buy the fund now, whatever they say of themselves. */
export function stopFor(
  relationship: FundInvestor,
  fund: Pick<FundRecord, 'fundIndicator'> | undefined,
  rules: FundRules,
): Stop | undefined {
  if (relationship.isUnchecked) return 'unchecked';
  if (!canBuy(relationship, rules)) return relationship.isUnseen ? 'visibility' : 'locked';
  return holdsFund(relationship, fund) ? undefined : 'kind';
}

/**
 * Which accounts the customer has yet to open for his order. Who has none at all opens both, and nobody does so twice, nor
 * opens another beside one that takes no orders at present.
 */
export function missingAccounts({
  relationship,
  account,
  planAccount,
  transactionAmount,
  regularSavingsPlanAmount,
}: FundDraft<FundTerms>): FundAccountKind | undefined {
  if (relationship?.opened) return undefined;
  const { accounts, canOrder } = relationship ?? {};
  const canLack = (half: Half) => !accounts?.[half].length && canOrder?.[half] !== false;
  const lacksAccount = !account && canLack('once');
  const lacksPlanAccount = !planAccount && canLack('monthly');
  if (lacksAccount && lacksPlanAccount) return 'MF_AND_RSP';
  if (lacksPlanAccount && isPositive(regularSavingsPlanAmount)) return 'REGULAR_SAVINGS_PLAN';
  return lacksAccount && isPositive(transactionAmount) ? 'MUTUAL_FUND' : undefined;
}

/**
 * The accounts that the order uses: those that he has chosen, if they are these people's, else the first of each kind.
 *
 * @param isHolder says which one holds the fund already. More of it goes there, unless he has chosen another.
 */
export const accountsOf = (
  { accounts }: FundRelationship,
  { account, planAccount }: Pick<FundDraft, 'account' | 'planAccount'> = {},
  isHolder: (account: FundAccount) => boolean = () => false,
): Pick<FundDraft, 'account' | 'planAccount'> => {
  const among = (all: readonly FundAccount[], chosen?: FundAccount) =>
    all.find(({ accountId }) => accountId === chosen?.accountId) ?? proposed(all, isHolder);
  return { account: among(accounts.once, account), planAccount: among(accounts.monthly, planAccount) };
};

/** The bank has the new account, and takes no orders for it: in some cases before it may see all that its owner has. */
export class Untaken extends Error {
  constructor(readonly isUnseen: boolean) {
    super('The account takes no orders');
  }
}

/**
 * The order with the accounts that there are by now, such as one that he has opened: each half has its own. Fails as
 * `Untaken`.
 *
 * @param investors as the bank knows them now.
 */
export function withNewAccounts(
  draft: FundDraft<FundTerms>,
  investors: readonly FundInvestor[],
): Pick<FundDraft, 'relationship' | 'account' | 'planAccount'> {
  const { relationshipId, opened } = draft.relationship ?? {};
  const relationship = investors.find((one) => one.relationshipId === relationshipId);
  if (!relationship || relationship.isUnchecked) throw new Error('Nobody knows their accounts now');
  const renewed = { relationship, ...accountsOf(relationship, draft) };
  const missing = missingAccounts({ ...draft, ...renewed });
  // One for single orders leaves that for savings plans to be opened, and the other way round.
  const isOther = [opened, missing].toSorted().join() === 'MUTUAL_FUND,REGULAR_SAVINGS_PLAN';
  const isClosed =
    (isPositive(draft.transactionAmount) && !relationship.canOrder.once) ||
    (isPositive(draft.regularSavingsPlanAmount) && !relationship.canOrder.monthly);
  if (isClosed || (opened && missing && !isOther)) throw new Untaken(relationship.isUnseen === true);
  return renewed;
}

/** Accounts that stand in several lists. */
export const eachOnce = <Account extends { readonly accountId: string }>(all: readonly Account[]) => [
  ...new Map(all.map((account) => [account.accountId, account])).values(),
];

/** All that hold funds: one can be for single orders and for savings plans. */
export const fundAccountsOf = (relationships: readonly FundRelationship[]): readonly FundAccount[] =>
  eachOnce(relationships.flatMap(({ accounts }) => [...accounts.once, ...accounts.monthly]));

/**
 * Where to look for orders of one kind: savings plans can have an account of their own. The account at which he looks
 * stays if it takes such orders; else it is the latest of the same investors, and none of others.
 */
export function orderAccountFor(
  relationships: readonly FundRelationship[],
  half: Half,
  accountId?: string,
): FundAccount | undefined {
  const isShown = (account: FundAccount) => account.accountId === accountId;
  const own = relationships.find((one) => fundAccountsOf([one]).some(isShown));
  const lists = (own ? [own] : relationships).map(({ accounts }) => accounts[half]);
  return lists.flat().find(isShown) ?? lists.find(({ length }) => length > 0)?.at(-1);
}
