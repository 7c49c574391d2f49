import type { EntryOf } from '#bank/calls';
import type { Received } from '#bank/fields';
import type { customerProfile, profileAccount } from '#bank/records/profile';
import { availableBalance, currencyOf, type Holding, mainBalance } from '#base/account-balances';
import {
  accountKind,
  canCardPay,
  isCardInUse,
  isCardLocked,
  isDormant,
  type Product,
} from '#base/account-states';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { isNo, isSet, listedIfTold } from '#base/told';

/** What the bank says of a customer after sign-on. Any field may be missing. */
export interface CustomerProfile {
  readonly customerID?: string;
  readonly activeUserId?: string;
  /** How he has proved that it is he, and in which mode of the app. Partners hear of it. */
  readonly currentMfaType?: string;
  readonly appMode?: string;
  readonly customerSegment?: string;
  readonly custType?: string;
  readonly isCardOnlyAcc?: boolean;
  readonly relationshipPricingGroup?: string;
  readonly businessPrimaryCurrency?: string;
  /** Masked by the server. */
  readonly maskedEmailId?: string;
  readonly welcomeMessage?: {
    readonly userName?: string;
    readonly customerFirstName?: string;
    readonly customerLastName?: string;
    readonly lastLoginDatetime?: string;
  };
  readonly accountSummary?: { readonly brandingType?: string };
  readonly accountClusters?: readonly AccountCluster[];
  readonly activeZorvCardDetails?: readonly DebitCard[];

  /** The office that keeps the customer's accounts. */
  readonly customerAccountOffice?: string;
  readonly branchCode?: string;
  readonly deptCode?: string;

  /** The phone that holds the active e-signature certificate. */
  readonly esign_manufacturer?: string;
  readonly esign_model?: string;
  readonly esign_certStatus?: string;
  /** "Y" or "N": there is such a certificate, and the customer's present phone is the one that holds it. */
  readonly esign_activeReg?: string;
  readonly esign_deviceIDMatch?: string;
  readonly esign_serialNoMatch?: string;

  /** "P": a parent; "C" or "T": the customer's own card may stand under a parent's control. */
  readonly parentChildAssociationIndicator?: string;
  /** Of a child: the parent alone settles what the card can do. */
  readonly parentChildToggleFlag?: boolean;
  readonly externalAccountDisplayConsentInd?: string;
  readonly gbaCustomerHoldingNonGbaAccountIndicator?: string;
  /** Whether the multi-currency wallet is open to the customer, and whether it is in use. */
  readonly gweligiblestatus?: string;
  readonly gwenrollstatus?: string;

  readonly retailOfferId?: string;
  readonly retailWaveId?: string;
  readonly retailCampaignId?: string;
  readonly activeLoanAccountsFlag?: boolean;
  readonly activeCreditCardAccountsFlag?: boolean;
  readonly activeRetailAccountsFlag?: boolean;
  readonly isCustomerForeigner?: boolean;
  readonly customerEligibleForCrossSellFlag?: boolean;
  /** As the bank writes it, unlike the flags beside it. */
  readonly customerInLoansCrossSellAgeLimit?: string | number | boolean;
}

interface AccountCluster {
  /** One of `categories`. Spelt so. */
  readonly catagoryCode: string;
  readonly objAccountInfoTab?: readonly Account[];
  /** Currency and amount, ready for display. */
  readonly totalBalance?: string;
  readonly totalDescription?: string;
}

export interface Account extends Holding {
  readonly cloakedAccountNo: string;
  readonly encAccountNo?: string;
  readonly accountNumber?: string;
  readonly accountId?: string;
  readonly UUID?: string;
  readonly accountName?: string;
  readonly accountType?: string;
  /** A debit card pays from it in its currency. */
  readonly isGWAccount?: boolean;
  readonly hostProductCode?: string;
  readonly productAccountStatusCode?: string;
  /** Not empty: it is blocked. */
  readonly blockAccountStatus?: string;
  readonly relationshipType?: string;
  readonly cloakedRelNo?: string;
  readonly relationshipPricingGroup?: string;
  readonly relationshipLevelRPG?: string;
  /** Not empty: the details are not shown, and the market's message of this key says why. */
  readonly isInlineMessageDisplay?: string;
  readonly inLineMsgNoDetailsContentId?: string;
  /** It stands for several accounts, which the list names. */
  readonly isSummary?: boolean;
  readonly productList?: readonly { readonly cloakedAccountNo?: string }[];

  readonly orgCode?: string;
  readonly cardlogo?: string;
  readonly lstFourDigitOfCard?: string;
  /** "P": primary card, "S": supplementary card. */
  readonly primarySupplementaryIndicator?: string;
  readonly CreditLineAmount?: string;
  /** Of a card's latest statement: what was owed, what is left of that, and the least that is due, with its currency. */
  readonly preStmtBalUnfrmtdVal?: BankAmount;
  readonly StmtOutstandingBalUnfrmtdVal?: BankAmount;
  readonly StmtPayDueAmt?: string;
}

interface DebitCard {
  readonly cloakedZorvCardNo: string;
  readonly lastFourDigitsOfZorvCardNo?: string;
  readonly accountNo?: string;
  readonly embossName?: string;
  readonly cardFace?: string;
  /** "ACT": active, "TLCK": locked for now, "DCT" and "PBA": to be activated. */
  readonly zorvCardStatusCode?: string;
  /** "Y": the plastic card is activated. */
  readonly plasticActivationIndicator?: string;
  readonly zorvCardLastIssueDate?: string;
}

type BankProfile = Received<typeof customerProfile>;
type GivenCluster = EntryOf<BankProfile['accountClusters']>;

/**
 * Reads what the bank or the phone gives. What a refresh doesn't repeat stays as it is `known`; with `keepsBalances`
 * also single balances of an account.
 */
export function profileIn(
  given: BankProfile,
  known: CustomerProfile = {},
  keepsBalances = false,
): CustomerProfile {
  const { accountClusters, activeZorvCardDetails, ...rest } = given;
  const told = { ...known, ...rest };
  const hasWallet = isSet(told.gwenrollstatus);
  return {
    ...told,
    parentChildToggleFlag: isSet(told.parentChildToggleFlag),
    activeLoanAccountsFlag: isSet(told.activeLoanAccountsFlag),
    activeCreditCardAccountsFlag: isSet(told.activeCreditCardAccountsFlag),
    activeRetailAccountsFlag: isSet(told.activeRetailAccountsFlag),
    isCustomerForeigner: isSet(told.isCustomerForeigner),
    customerEligibleForCrossSellFlag: isSet(told.customerEligibleForCrossSellFlag),
    appMode: told.appMode?.toString(),
    isCardOnlyAcc: isSet(told.isCardOnlyAcc),
    gweligiblestatus: isSet(told.gweligiblestatus)?.toString(),
    gwenrollstatus: hasWallet === undefined ? undefined : hasWallet ? 'Y' : 'N',
    accountClusters: accountClusters
      ? clustersIn(accountClusters, known, keepsBalances)
      : known.accountClusters,
    activeZorvCardDetails:
      listedIfTold('cloakedZorvCardNo', activeZorvCardDetails) ?? known.activeZorvCardDetails,
  };
}

function clustersIn(
  given: readonly GivenCluster[],
  profile: CustomerProfile,
  keepsBalances: boolean,
): readonly AccountCluster[] {
  const fresh = given.map((one) => clusterIn(one, profile, keepsBalances));
  const isNamed = (old: AccountCluster) => fresh.some((one) => one.catagoryCode === old.catagoryCode);
  return [...fresh, ...(profile.accountClusters ?? []).filter((old) => !isNamed(old))];
}

function clusterIn(given: GivenCluster, profile: CustomerProfile, keepsBalances: boolean): AccountCluster {
  const { catagoryCode, objAccountInfoTab, ...rest } = given;
  const code = String(catagoryCode);
  const known = profile.accountClusters?.find((cluster) => cluster.catagoryCode === code);
  const accounts = objAccountInfoTab?.map((account) => {
    const old = accountBy(profile, account.UUID ?? account.cloakedAccountNo);
    // Its category may stand beside the group alone.
    const fresh = accountIn({ ...account, categoryCode: account.categoryCode ?? code }, old);
    if (!keepsBalances || !old?.balInfo) return fresh;
    const balInfo = old.balInfo.map(
      (one) => fresh.balInfo?.find(({ balanceId }) => balanceId === one.balanceId) ?? one,
    );
    return { ...fresh, balInfo };
  });
  // Whoever has closed an account finds it gone. But balances may come alone, and then not those of all accounts.
  const isList = objAccountInfoTab?.some(({ cloakedAccountNo }) => cloakedAccountNo);
  const renewed = known?.objAccountInfoTab?.map(
    (old) => accounts?.find(({ UUID }) => UUID && UUID === old.UUID) ?? old,
  );
  return {
    ...known,
    ...rest,
    catagoryCode: code,
    objAccountInfoTab: isList ? accounts : (renewed ?? accounts),
  };
}

/** Reads an account or a card that is given in the profile's words. */
function accountIn(given: Received<typeof profileAccount>, known: Partial<Account> = {}): Account {
  const { CreditLineAmount, gwenrollstatus, isGWAccount, isSummary, isInlineMessageDisplay, ...rest } = given;
  return {
    cloakedAccountNo: '',
    ...known,
    ...rest,
    currency: rest.currency ?? known.currency ?? currencyOf(rest),
    CreditLineAmount: readDecimal(CreditLineAmount) ?? known.CreditLineAmount,
    // The bank says it in two ways.
    isGWAccount: isSet(isGWAccount ?? gwenrollstatus) ?? known.isGWAccount,
    isSummary: isSet(isSummary) ?? known.isSummary,
    isInlineMessageDisplay: isNo(isInlineMessageDisplay)
      ? ''
      : (isInlineMessageDisplay ?? known.isInlineMessageDisplay),
  };
}

/** Loans that the customer can take up on a card or a credit line. */
export interface UvroProfile {
  readonly loanEligibilityDetails: readonly {
    readonly accountId: string;
    /** "ORLAVINE" is the credit line. */
    readonly lopSupportedAccountGroup?: string;
    readonly currencyCode?: string;
    /** What can be borrowed at most. */
    readonly maximumAmount?: Decimal;
  }[];
}

/** Category codes of account clusters. */
export const categories = { deposits: '1', investments: '2', loans: '3', cards: '4' } as const;

/** Whether the bank offers the customer more products. A child gets none. */
export const canHaveMore = (profile: CustomerProfile | undefined): boolean =>
  profile?.customerEligibleForCrossSellFlag !== false;

/** The accounts of all clusters, or of those of one category. */
export const accountsIn = (profile: CustomerProfile | undefined, category?: string): readonly Account[] =>
  (profile?.accountClusters ?? [])
    .filter(({ catagoryCode }) => !category || catagoryCode === category)
    .flatMap(({ objAccountInfoTab }) => objAccountInfoTab ?? []);

/** The account or card that a reply names by one of its ids: the profile has its name and its number. */
export const accountBy = (
  profile: CustomerProfile | undefined,
  id: string | undefined,
): Account | undefined =>
  accountsIn(profile).find(
    (account) => id && [account.cloakedAccountNo, account.accountId, account.UUID].includes(id),
  );

/** The id that a reply would have named, where the profile stands in for it. */
export const idOf = ({ accountId, UUID, cloakedAccountNo }: Account): string =>
  accountId ?? UUID ?? cloakedAccountNo;

/** Links, replies and the profile itself may each know an account by another of its ids. */
export function isSameAccount(
  profile: CustomerProfile | undefined,
  id: string | undefined,
  /** As a link may have brought it. */
  other: unknown,
): boolean {
  if (typeof other !== 'string') return false;
  const account = accountBy(profile, id);
  return account ? account === accountBy(profile, other) : id === other;
}

/** An account whose name, number and currency are needed: they are empty where the profile has none. */
export function knownBy(profile: CustomerProfile | undefined, id: string | undefined) {
  const account: Partial<Account> = accountBy(profile, id) ?? {};
  const { accountName = '', accountNumber = '', currency = '' } = account;
  return { ...account, accountName, accountNumber, currency };
}

/** Whether children of the customer's bank here, too. */
export const isParent = (profile: CustomerProfile | undefined): boolean =>
  profile?.parentChildAssociationIndicator?.toUpperCase() === 'P';

/** The customer's own account is tied to a parent's. */
export const isChild = (profile: CustomerProfile | undefined): boolean =>
  ['C', 'T'].includes(profile?.parentChildAssociationIndicator?.toUpperCase() ?? '');

/** The profile doesn't show it as blocked, locked, asleep or not activated. */
export function isInUse(account: Account): boolean {
  const { productAccountStatusCode: status, blockAccountStatus, isInlineMessageDisplay } = account;
  if (blockAccountStatus || isInlineMessageDisplay) return false;
  return accountKind(account) === 'CREDIT_CARD' ? canCardPay(status) : !isDormant(status);
}

/** A pay-later card. It stands among the loans, most of which only have a legacy page, and has pages of its own. */
export const isPaidLater = (account: Product): boolean => accountKind(account) === 'BNPL';

/** Of cards: the customer's own, and in use, also while he has locked it. One of which the profile says nothing is both. */
export const isOwnCardInUse = ({
  productAccountStatusCode: status,
  blockAccountStatus,
  primarySupplementaryIndicator: kind,
}: Account): boolean => !blockAccountStatus && isCardInUse(status) && kind !== 'S';

/** One of his own that he has locked. */
export const lockedCardIn = (profile: CustomerProfile | undefined): Account | undefined =>
  accountsIn(profile, categories.cards)
    .filter(isOwnCardInUse)
    .find(({ productAccountStatusCode }) => isCardLocked(productAccountStatusCode));

/** What can be spent of it: its main balance also counts what is locked, or has not come in yet. */
export const availableIn = (account: Account): Decimal | undefined =>
  availableBalance(account).amount ?? mainBalance(account).amount;
