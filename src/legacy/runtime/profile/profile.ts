import { currencyOf, type Holding, mainBalance } from '#base/account-balances';
import { accountKind, isCardInUse, isCardLocked, isDormant } from '#base/account-states';
import { isPositive } from '#base/money';
import { lifeOfPage } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { perSession } from '#base/session';
import { tab } from '#base/storage';
import { accountLabel, behindMask } from '#base/text';
import { type Having, onlyOne, listedOrNone } from '#base/told';
import { KT } from '../../record/record';
import { contentOf } from '../flow/reply';
import { balancesOutdated } from '../flow/unknown';
import { commonLogger } from '../log/log';
import { Sandbox } from '../page/hub';
import { unblockUI } from '../page/loader';
import { isSignedOn } from '../session/mode';
import { asRefreshAjax, type Summary } from './refresh';

/** What the bank tells of the customer who is signed on. Any field may be missing. */
export interface CustomerProfile {
  readonly customerID?: string;
  readonly activeUserId?: string;
  /** "true", as a text or not: he has one account only, whose details are his first page; he has nothing but cards. */
  readonly singleAccount?: string | boolean;
  readonly isCardOnlyAcc?: string | boolean;
  readonly welcomeMessage?: { readonly userName?: string };
  readonly accountSummary?: { readonly brandingType?: string };
  readonly accountClusters?: readonly AccountCluster[];
  /** His debit cards. */
  readonly activeZorvCardDetails?: readonly DebitCard[];
}

interface DebitCard {
  readonly cloakedZorvCardNo?: string;
  readonly lastFourDigitsOfZorvCardNo?: string;
  /** Of the account that it draws on, masked. */
  readonly accountNo?: string;
  /** "ACT": it is in use, "DCT" and "PBA": it waits to be activated. */
  readonly zorvCardStatusCode?: string;
}

interface AccountCluster {
  /** "4": cards. */
  readonly catagoryCode: string | number;
  readonly objAccountInfoTab?: readonly Account[];
}

export interface Account extends Holding {
  readonly accountId?: string;
  /** Its id where the bank gives none by that name. */
  readonly UUID?: string;
  readonly cloakedAccountNo?: string;
  /** Whose it is: his, or his and those with whom he shares it. */
  readonly cloakedRelNo?: string;
  readonly accountName?: string;
  /** Of a card: "ACT", "NOC" while it has to be activated, "DORM" while it sleeps. "DORMANT": an account sleeps. */
  readonly productAccountStatusCode?: string;
  /** Not empty: it is blocked. */
  readonly blockAccountStatus?: string;
  /** Masked by the bank. */
  readonly accountNumber?: string;
  /** Neither empty nor a no: the details are not shown, and the market's message of this key says why. */
  readonly isInlineMessageDisplay?: string;
  readonly inLineMsgNoDetailsContentId?: string;
  /** Of a partner's card: whose it is. */
  readonly costcoUserRole?: string;
}

/** All that the profile lists, in its order. */
export const accountsIn = ({ accountClusters = [] }: CustomerProfile = {}): readonly Account[] =>
  accountClusters.flatMap(({ objAccountInfoTab = [] }) => objAccountInfoTab);

/** The first of its ids that the bank gives. */
const idOf = ({ accountId, UUID, cloakedAccountNo }: Account) => accountId || UUID || cloakedAccountNo;

/** The account or card that a reply names by one of its ids. */
export const accountBy = (id: string): Account | undefined =>
  accountsIn(customerProfile()).find(
    ({ accountId, UUID, cloakedAccountNo }) => id && [accountId, UUID, cloakedAccountNo].includes(id),
  );

/** Can pay and be paid at any time. An account that sleeps has to be woken first. */
export const isPayingAccount = (account: Account): boolean =>
  ['CHECKING', 'SAVINGS'].includes(accountKind(account)) && !isDormant(account.productAccountStatusCode);

export const isCard = (account: Account = {}): boolean => accountKind(account) === 'CREDIT_CARD';

export const currencyIn = (account?: Account): string => currencyOf(account) ?? '';

/** The bank doesn't say that it is blocked, or has to be activated or woken first. He may have locked it. */
export const isUsedCard = (account: Account): boolean =>
  isCard(account) && !account.blockAccountStatus && isCardInUse(account.productAccountStatusCode);

/** It can also pay. */
export const isActiveCard = (account: Account): boolean =>
  isUsedCard(account) && !isCardLocked(account.productAccountStatusCode);

const own = (isMeant: (account: Account) => boolean) => () => accountsIn(customerProfile()).filter(isMeant);

/** The loss of a card keeps nobody from paying what he owes on it. */
const isPayableCard = (account: Account): boolean =>
  isUsedCard(account) || (isCard(account) && isPositive(mainBalance(account).amount));

export const payingAccounts = own(isPayingAccount);
export const ownCards = own(isCard);
export const activeCards = own(isActiveCard);
export const payableCards = own(isPayableCard);
/** A bill can be paid by card, too. */
export const payers = (): readonly Account[] => [...payingAccounts(), ...activeCards()];
/** To which he can move money. */
export const ownTargets = (): readonly Account[] => [...payingAccounts(), ...payableCards()];

/**
 * His debit cards, which are no accounts of the profile, with that on which each draws. Its masked number may be that of
 * several.
 */
export const debitCards = () =>
  listedOrNone('cloakedZorvCardNo', customerProfile()?.activeZorvCardDetails).map((card) => ({
    accountId: card.cloakedZorvCardNo,
    accountNumber: behindMask(card.lastFourDigitsOfZorvCardNo ?? ''),
    productAccountStatusCode: card.zorvCardStatusCode,
    linkedAccount: onlyOne(payingAccounts().filter((one) => one.accountNumber === card.accountNo)),
  }));

export const activeDebitCards = () =>
  debitCards().filter(({ productAccountStatusCode = 'ACT' }) => productAccountStatusCode === 'ACT');

/** An account or a card in a reply. What the reply doesn't say of it is as the profile has it. */
export const accountIn = <Told extends Account>(told: Told): Told => {
  const accountId = idOf(told);
  return accountId ? { ...accountBy(accountId), ...told, accountId } : told;
};

/** Its name and number. Empty where neither the reply nor the profile has them. */
export const labelOf = (told: Account = {}): string => accountLabel(accountIn(told));

/** `accountIn` for a whole list. What has no id can't be named to the bank, and is left out. */
export const accountsOf = <Told extends Account>(
  listed: readonly Told[] | undefined,
): readonly Having<'accountId', Told>[] => listedOrNone('accountId', listed?.map(accountIn));

/** `accountsOf`, and the customer's `usual` ones where the bank lists none or names none of those it lists. */
export const accountsOr = <Told extends Account>(
  listed: readonly Told[] | undefined,
  usual: () => readonly Account[],
): readonly Having<'accountId', Told | Account>[] => {
  const named = accountsOf(listed);
  return named.length > 0 || listed?.length === 0 ? named : listedOrNone('accountId', usual());
};

/** A reply in which these lists can come from the profile, since the bank may leave them open. */
export type WithAccounts<Reply, Lists extends keyof Reply> = Omit<Reply, Lists> & {
  readonly [List in Lists]?: readonly Account[];
};

/** `withAccounts(reply, { accounts: payers })`: each list is as `accountsOr` has it. */
export const withAccounts = <Reply extends object, Lists extends keyof Reply>(
  reply: Reply,
  usual: Readonly<Record<Lists, () => readonly Account[]>>,
): WithAccounts<Reply, Lists> => {
  const lists = Object.entries<() => readonly Account[]>(usual).map(([name, own]) => {
    const listed = Reflect.get(reply, name) as readonly Account[] | undefined;
    return [name, accountsOr(listed, own)];
  });
  return { ...reply, ...(Object.fromEntries(lists) as WithAccounts<Reply, Lists>) };
};

declare module '../../record/added-later' {
  interface AddedLater {
    /** The customer's profile, for container screens. They have their own until his accounts are in this one. */
    readonly angCustProfile?: CustomerProfile | undefined;
    refreshConfig: typeof refreshConfig;
  }
  interface Util {
    asAdaCommonRefreshCall(): Promise<void>;
  }
}

/** Pages read the profile under this key, too. */
const key = 'cProfile';

/** The page hub tells of every change under this name. */
export const profileChanged = 'customerProfileChanged';

/** As the bank has told it. Nothing unless someone is signed on. */
function storedProfile(): CustomerProfile | undefined {
  const text = tab.getItem(key);
  return text ? (JSON.parse(text) as CustomerProfile) : undefined;
}

/** Lists ask for the profile once for each of their entries. */
const lastRead = perSession((): { text?: string | null; profile?: CustomerProfile | undefined } => ({}));

/** The customer's profile. Every account has its id and its category, wherever the bank tells them. */
export function customerProfile(): CustomerProfile | undefined {
  const text = tab.getItem(key);
  const last = lastRead();
  if (last.text !== text) {
    const profile = storedProfile();
    last.profile = profile && { ...profile, accountClusters: profile.accountClusters?.map(clusterIn) };
    last.text = text;
  }
  return last.profile;
}

const clusterIn = (cluster: AccountCluster): AccountCluster => ({
  ...cluster,
  objAccountInfoTab: cluster.objAccountInfoTab?.map((account) => ({
    ...account,
    accountId: idOf(account),
    categoryCode: String(cluster.catagoryCode),
  })),
});

/**
 * Who is signed on, by the bank's name for him, or else who is about to be. He may have signed on by his number, or typed
 * his user id in another letter case.
 */
export const userId = (): string => customerProfile()?.activeUserId || KT.signon.userId || '';

/** Takes the fields of the profile that a reply brings; the others stay. */
export function updateCProfile(reply: Summary, reason: string): void {
  if (reply.status !== 'success') return;
  const { appMode, ...profile } = contentOf(reply);
  tab.setItem(key, JSON.stringify({ ...storedProfile(), ...profile }));
  commonLogger(`Customer profile updated : ${reason}`);
  new Sandbox().publish(profileChanged);
}

export const clearProfile = (): void => tab.removeItem(key);

/** Asks the bank for the balances again; whoever shows them hears of it from the page hub. */
async function asAdaCommonRefreshCall(): Promise<void> {
  const reply = await asRefreshAjax().catch(() => undefined);
  if (reply && isSignedOn()) updateCProfile(reply, 'refresh');
}

new Sandbox().startListening(lifeOfPage, {
  [balancesOutdated]: () => isSignedOn() && asAdaCommonRefreshCall(),
});

// Money may have moved while another generation had the screen.
screenOwner.onChange((owner) => {
  if (owner === 'legacy' && customerProfile()) void asAdaCommonRefreshCall();
});

const refreshConfig = { asRefreshAjax, updateCProfile };

export const record = {
  get angCustProfile() {
    const profile = storedProfile();
    return profile?.accountClusters && profile;
  },
  refreshConfig,
  util: { asAdaCommonRefreshCall },
};

/** Called when the balances could not be refreshed: the old ones stay. */
export const globals = { refreshErrorCb: unblockUI };
