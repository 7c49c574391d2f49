/** What customers can apply for, as the market's content has it. */
import { isCreditLine } from '#base/account-states';
import { isYes } from '#base/told';
import { type CustomerProfile, isOwnCardInUse } from '#core/stores/customer-profile';

interface Benefit {
  readonly title: string;
  readonly note: string;
}

export interface Product {
  /** Of its entry in the market's content. */
  readonly key?: string;
  readonly title: string;
  readonly desc: string;
  readonly imageSrc?: string;
  readonly benefits: readonly Benefit[];
  /** How one gets it, step by step. */
  readonly applyProcess: readonly string[];
  /** What the customer has to show. */
  readonly list: readonly string[];
  readonly things: readonly string[];
  readonly productDetails: {
    readonly productCode: string;
    /** Of what comes with it, for whoever applies for it now. */
    readonly giftCode?: string;
  };
}

/** Cards by their keys, and parts of them for customers of one segment. */
export type CardDrawer = Readonly<Record<string, unknown>>;

const digitalWealth = 'ZORV_KRQ';
/** For all segments that have no part of their own. */
const others = 'zorvNonKRQ';

/** The market's own cards have less to say than ours. */
type Told = Partial<Product> & Pick<Product, 'productDetails'>;

const isProduct = (entry: unknown): entry is Told =>
  typeof entry === 'object' && entry !== null && 'productDetails' in entry;

const productIn = (key: string, told: Told): Product => ({
  title: told.productDetails.productCode,
  desc: '',
  benefits: [],
  applyProcess: [],
  list: [],
  things: [],
  ...told,
  key,
});

/** What stands in a part of the drawer, or in all of it. */
const productsIn = (part: unknown): readonly Product[] =>
  Object.entries((part ?? {}) as CardDrawer).flatMap(([key, entry]) =>
    isProduct(entry) ? [productIn(key, entry)] : [],
  );

/** What the content has for customers of one segment. Clients of digital wealth have a part of their own, or none. */
export const partFor = <Part>(parts: Readonly<Record<string, Part>>, segment = ''): Part | undefined =>
  parts[segment] ?? (segment === digitalWealth ? undefined : parts[others]);

export const cardsIn = (drawer: CardDrawer, isBySegment: boolean, segment?: string): readonly Product[] =>
  productsIn(isBySegment ? partFor(drawer, segment) : drawer);

/** An additional card stands on somebody else's account. */
export const accountsOf = ({ accountClusters = [] }: Partial<CustomerProfile> = {}) =>
  accountClusters
    .flatMap(({ catagoryCode, objAccountInfoTab = [] }) =>
      objAccountInfoTab.map((account) => ({ ...account, isCard: catagoryCode === '4' })),
    )
    .filter(({ primarySupplementaryIndicator }) => primarySupplementaryIndicator !== 'S');

export const hasProduct = (profile: CustomerProfile, { productDetails: { productCode } }: Product): boolean =>
  accountsOf(profile).some(({ hostProductCode }) => hostProductCode === productCode);

export const hasCard = (profile: CustomerProfile): boolean =>
  accountsOf(profile).some((account) => account.isCard && isOwnCardInUse(account));

export const hasCreditLine = (profile: CustomerProfile): boolean => accountsOf(profile).some(isCreditLine);

const canBorrow = (profile: CustomerProfile): boolean =>
  !profile.isCustomerForeigner &&
  isYes(profile.customerInLoansCrossSellAgeLimit) &&
  profile.customerEligibleForCrossSellFlag === true;

/** Who is offered a loan. */
export const isForLoans = (profile: CustomerProfile): boolean =>
  canBorrow(profile) &&
  !profile.activeLoanAccountsFlag &&
  !profile.activeCreditCardAccountsFlag &&
  profile.activeRetailAccountsFlag === true;

/** Who is offered a card, or a credit line. */
export const isForCards = (profile: CustomerProfile): boolean =>
  canBorrow(profile) &&
  (profile.activeRetailAccountsFlag === true || profile.activeCreditCardAccountsFlag === true);

/** All of them, whichever customers they are for. */
export const allCardsIn = (drawer: CardDrawer): readonly Product[] =>
  Object.entries(drawer).flatMap(([key, entry]) =>
    isProduct(entry) ? [productIn(key, entry)] : productsIn(entry),
  );
