/** Who can buy a fund, and which of his accounts hold it. */
import { proposed } from '#base/told';
import { enteredHalves, type FundDraft, type HalfDraft, type Halves } from './fund-draft';
import type {
  FundAccount,
  FundAccountKind,
  FundIndicator,
  FundInvestor,
  FundRecord,
  FundRelationship,
} from './fund-records';
import type { FundRules } from './fund-rules';
import { eachHalf, type Half } from './investment-methods';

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

/** Why these people can't buy a fund: "account" and "border", as they lack one, and can't open it here. */
export type Barrier = Obstacle | Stop | 'account' | 'border';

/** What the customer can't put right here. */
export const isHardStop = (barrier: Barrier): boolean =>
  ['visibility', 'locked', 'kind', 'account', 'border'].includes(barrier);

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
export function missingAccounts(
  order: Pick<FundDraft, 'relationship'> & Halves,
  halves: readonly Half[] = enteredHalves(order),
): FundAccountKind | undefined {
  const { relationship } = order;
  if (relationship?.opened) return undefined;
  const { accounts, canOrder } = relationship ?? {};
  const lacks = eachHalf(
    (half) => !order[half].account && !accounts?.[half].length && canOrder?.[half] !== false,
  );
  if (lacks.once && lacks.monthly) return 'MF_AND_RSP';
  if (lacks.monthly && halves.includes('monthly')) return 'REGULAR_SAVINGS_PLAN';
  return lacks.once && halves.includes('once') ? 'MUTUAL_FUND' : undefined;
}

/**
 * The halves of an order, with the accounts that will hold what is bought: those that he has chosen, if they are these
 * people's, else the first of each kind.
 *
 * @param isPreferred says which comes before the first, such as one that holds the fund already.
 */
export const withHolders = <One extends HalfDraft>(
  { accounts }: FundRelationship,
  order: Halves<One>,
  isPreferred: (account: FundAccount, half: Half) => boolean = () => false,
): Halves<One> =>
  eachHalf((half) => {
    const chosen = accounts[half].find(({ accountId }) => accountId === order[half].account?.accountId);
    return {
      ...order[half],
      account: chosen ?? proposed(accounts[half], (account) => isPreferred(account, half)),
    };
  });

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
export function withNewAccounts<One extends HalfDraft>(
  draft: Pick<FundDraft, 'relationship'> & Halves<One>,
  investors: readonly FundInvestor[],
): Pick<FundDraft, 'relationship'> & Halves<One> {
  const { relationshipId, opened } = draft.relationship ?? {};
  const relationship = investors.find((one) => one.relationshipId === relationshipId);
  if (!relationship || relationship.isUnchecked) throw new Error('Nobody knows their accounts now');
  const renewed = { relationship, ...withHolders(relationship, draft) };
  const missing = missingAccounts(renewed);
  // One for single orders leaves that for savings plans to be opened, and the other way round.
  const isOther = [opened, missing].toSorted().join() === 'MUTUAL_FUND,REGULAR_SAVINGS_PLAN';
  const isClosed = enteredHalves(draft).some((half) => !relationship.canOrder[half]);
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
