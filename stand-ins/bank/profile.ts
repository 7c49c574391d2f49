/** The books in the words of the app. Every generation and the phone get their profile from here. */
import type Big from 'big.js';
import { getDateString } from '#base/dates';
import { behindMask, maskContactEmail } from '#base/text';
import type { Given } from '#bank/fields';
import type { customerProfile, profileAccount } from '#bank/records/profile';
import { decimalText, moneyText, sum } from './books/amounts';
import type { Books } from './books/books';
import { logoOf } from './books/card-print';
import { codeOf } from './books/credit-cards';
import { type Customer, userIdOf } from './books/customers';
import { describeTies, isGrownUp } from './books/families';
import { isForeigner } from './books/my-info';
import { exchange } from './books/prices';
import type { Account, AccountKind, DebitCard, Relationship, Status } from './books/records';
import { officeOf } from './books/relationship-managers';
import { canHaveWallet, walletOf } from './books/wallets';
import { cardsInUse } from './cards';
import { countryOf, type Market } from './markets';

/**
 * The category decides under which of the totals an account is listed and added up. A new kind of
 * account won't compile until it has its entry here.
 */
const products: Readonly<Record<AccountKind, { readonly category: string; readonly type: string }>> = {
  current: { category: '1', type: 'CHECKING' },
  savings: { category: '1', type: 'SAVINGS' },
  deposit: { category: '1', type: 'TIME_DEPOSIT' },
  investment: { category: '2', type: 'INVESTMENT' },
  loan: { category: '3', type: 'LOAN' },
  creditLine: { category: '3', type: 'CREDIT_LINE' },
  payLater: { category: '3', type: 'BNPL' },
  card: { category: '4', type: 'CREDIT_CARD' },
};

/**
 * The keys must match the categories above, which are compared as text. Object.entries gives such
 * whole-number keys in ascending order, so the groups in the profile go from 1 to 4 however they
 * are written here.
 */
const totals = { 1: 'Total deposits', 2: 'Total investments', 3: 'Total owed', 4: 'Total owed' };

/**
 * Not interchangeable with those for debit cards below: a locked credit card is "LOCK", a locked
 * debit card "TLCK", and inactive and dormant differ as well.
 */
export const cardCodes: Readonly<Record<Status, string>> = {
  active: 'ACT',
  inactive: 'NOC',
  dormant: 'DORM',
  locked: 'LOCK',
  blocked: 'LSR',
  closed: 'CLS',
};
/**
 * An inactive card has its "PBA" from here, and profileOf also reports its plastic as not
 * activated.
 */
export const debitCodes: Readonly<Record<Status, string>> = {
  active: 'ACT',
  inactive: 'PBA',
  dormant: 'DCT',
  locked: 'TLCK',
  blocked: 'LSR',
  closed: 'CLS',
};

/**
 * The same for the customer as a whole and for each account, so profileOf and describe both take
 * it from here.
 */
export const pricingGroup = 'GVGG00';

/** Its last digits but one tell it from the customer's others. */
export const relationshipNumber = ({ relationships }: Books, relationship: Relationship): string =>
  `50000${4711 + relationships.indexOf(relationship)}0`;

/** In Hong Kong, whoever invests across the border has an account in the money of the other side. */
function heldAcrossBorder(books: Books, market: Market): string | undefined {
  // Cards, loans, deposits and investments don't matter for this, whatever their currency.
  const cash = books.accounts('current', 'savings');
  const isAcross = ({ currency }: Account) => currency === 'CNY';
  // Without an account in CNY it ends here, also for a customer who has no cash account at all. So
  // the check for every account below can't be met by an empty list.
  if (countryOf(market) !== 'HK' || !cash.some(isAcross)) return undefined;
  // One account in HKD and one in CNY give "RETAIL_GBA"; the CNY account alone gives "GBA_ONLY".
  return cash.every(isAcross) ? 'GBA_ONLY' : 'RETAIL_GBA';
}

/**
 * Puts the profile together anew from the books at each call and stores nothing. Amounts of single
 * accounts stay in their own currency, and only the totals are in the market's.
 */
export function profileOf(customer: Customer, market: Market): Given<typeof customerProfile> {
  const { currency } = market;
  const { books, name, segment } = customer;
  // The second entry is taken and the first skipped. With fewer than two there is none, and the
  // time of the last login stays undefined.
  const [, lastSignOn] = customer.signOns;
  // Also true for a customer without accounts, since nothing in an empty list contradicts it. It
  // decides below how accounts at other banks are offered.
  const isCardOnlyAcc = books.accounts().every(({ kind }) => kind === 'card');
  // A group without accounts gives an empty list, which flatMap drops, so the app gets no heading
  // with a zero under it.
  const accountClusters = Object.entries(totals).flatMap(([catagoryCode, totalDescription]) => {
    const accounts = books.accounts().filter(({ kind }) => products[kind].category === catagoryCode);
    if (accounts.length === 0) return [];
    // Each balance is exchanged before it is added, as accounts can differ in currency. What is
    // owed comes in with its sign turned: balances of -300 and -200 on two cards in the market's
    // currency make a total of 500 owed.
    const total = sum(accounts.map((one) => exchange(shownBalance(books, one), one.currency, currency)));
    return {
      catagoryCode,
      totalDescription,
      totalBalance: moneyText(total, currency, market),
      objAccountInfoTab: accounts.map((account) => describe(books, account)),
    };
  });
  // The flags go out in different forms, and each must keep its own: gweligiblestatus is "true" or
  // "false" as a text, gwenrollstatus is "Y" or "N", and isCardOnlyAcc is a real boolean. One
  // debit card with anything in its wallet is enough for the "Y".
  return {
    customerID: customer.number,
    activeUserId: userIdOf(customer),
    currentMfaType: 'PASSWORD',
    appMode: '3',
    maskedEmailId: maskContactEmail(customer.contact.email),
    customerSegment: segment,
    isCardOnlyAcc,
    // Accounts at other banks show beside those here.
    externalAccountDisplayConsentInd: isCardOnlyAcc ? 'eligibleForProviderOnly' : 'eligible',
    businessPrimaryCurrency: currency,
    relationshipPricingGroup: pricingGroup,
    ...officeOf(customer),
    ...describeTies(customer),
    welcomeMessage: {
      customerFirstName: customer.firstName,
      customerLastName: customer.lastName,
      userName: name,
      lastLoginDatetime: lastSignOn && getDateString(lastSignOn, 'D MMM YYYY, HH:mm'),
    },
    // Only some can borrow against their investments.
    accountSummary: {
      brandingType: books.accounts('investment').some(({ lent }) => lent) ? 'Velgrave' : 'Solvane',
    },
    gbaCustomerHoldingNonGbaAccountIndicator: heldAcrossBorder(books, market),
    gweligiblestatus: String(canHaveWallet(books)),
    gwenrollstatus: books.debitCards.some((card) => walletOf(card).size > 0) ? 'Y' : 'N',
    accountClusters,
    activeRetailAccountsFlag: isActive(books, 'current', 'savings'),
    activeCreditCardAccountsFlag: isActive(books, 'card'),
    activeLoanAccountsFlag: isActive(books, 'loan'),
    isCustomerForeigner: isForeigner(customer),
    customerEligibleForCrossSellFlag: !customer.childhood,
    customerInLoansCrossSellAgeLimit: String(isGrownUp(customer)),
    activeZorvCardDetails: books.debitCards.map(({ id, number, account, status, isAtmCard, issuedOn }) => ({
      cloakedZorvCardNo: id,
      lastFourDigitsOfZorvCardNo: number.slice(-4),
      accountNo: masked(account),
      embossName: name.toUpperCase(),
      cardFace: isAtmCard ? 'ATM' : 'DEBIT',
      zorvCardStatusCode: debitCodes[status],
      plasticActivationIndicator: status === 'inactive' ? 'N' : 'Y',
      zorvCardLastIssueDate: issuedOn,
    })),
  };
}

/**
 * One active account of the given kinds is enough. Without accounts of these kinds it is false,
 * and locked, blocked or dormant ones don't count.
 */
const isActive = (books: Books, ...kinds: readonly AccountKind[]): boolean =>
  books.accounts(...kinds).some(({ status }) => status === 'active');

/** What the credit cards in use have earned. */
export const rewardAccountsOf = (customer: Customer) =>
  cardsInUse({ customer }).map(({ id, points, earns = 'POINTS' }) => ({
    cardId: id,
    rewardCategoryCode: earns,
    availablePointBalance_number: points,
  }));

/** The credit cards, as the card screens and the phone list them. */
export const cardListOf = ({ books }: Customer) =>
  books.accounts('card').map((card) => ({
    ...describe(books, card),
    encodedCardNumber: card.id,
    cardName: card.name,
    cardStatus: cardCodes[card.status],
  }));

/** A debit card, as form flows list it beside accounts and credit cards. */
export const describeDebitCard = (card: DebitCard) => ({
  accountId: card.id,
  accountName: card.isAtmCard ? 'ATM Card' : 'Debit Card',
  accountNumber: masked(card),
});

/**
 * Accounts and debit cards both fit this, so they are masked in the same way.
 */
interface Numbered {
  readonly number: string;
}

/**
 * Cuts the number down before it is masked, so no more than the last four digits can get into what
 * the app receives.
 */
export const masked = ({ number }: Numbered): string => behindMask(number.slice(-4));

/** "Everyday Account •••• 4021". */
export const labelOf = (one: Numbered & { readonly name: string }): string => `${one.name} ${masked(one)}`;

/** As most newer services name an account. */
export const accountView = (account: Account) => ({
  accountId: account.id,
  accountName: account.name,
  displayAccountNumber: masked(account),
});

/** As services for payments list what can pay. */
export const sourceView = (books: Books, account: Account) => ({
  sourceAccountId: account.id,
  productName: account.name,
  displaySourceAccountNumber: masked(account),
  sourceAccountCurrencyCode: account.currency,
  availableBalance: decimalText(books.available(account), account.currency),
});

/**
 * These are the kinds in categories 3 and 4 of the products. Whoever adds a kind there must add it
 * here too, or its debts would go into "Total owed" with a minus.
 */
const isCredit = ({ kind }: Account) => ['loan', 'creditLine', 'payLater', 'card'].includes(kind);

/** What the customer has on it, or on a card or a loan what he owes. */
export const shownBalance = (books: Books, account: Account): Big =>
  isCredit(account) ? books.balance(account).neg() : books.balance(account);

/** As the profile lists it. Form flows list accounts in the same way. */
export function describe(books: Books, account: Account): Given<typeof profileAccount> {
  const { id, kind, currency } = account;
  // In the account's own currency, unlike the totals of profileOf.
  const text = (amount: Big) => decimalText(amount, currency);
  const balance = (balanceId: string, amount: Big) => ({
    balanceId,
    balanceCurrency: currency,
    balanceValue: text(amount),
    balance: text(amount),
  });
  // A card with a balance of -250 shows 250. Only the current balance is turned like this; the
  // available one goes out as the books give it.
  const shown = shownBalance(books, account);
  // The order counts, since a later entry replaces an earlier one of the same name. A dormant card
  // first gets "DORMANT" as its productAccountStatusCode and then "DORM" from the block for cards,
  // which therefore has to come after it. Where a condition is false, spreading it adds nothing,
  // so the field is absent and not empty.
  return {
    cloakedAccountNo: id,
    accountId: id,
    UUID: id,
    encAccountNo: id,
    accountNumber: masked(account),
    accountName: account.name,
    productType: products[kind].type,
    categoryCode: products[kind].category,
    currency,
    cloakedRelNo: account.relationship.id,
    relationshipLevelRPG: pricingGroup,
    relationshipPricingGroup: pricingGroup,
    ...(account.relationship.isJoint && { relationshipType: 'JOT' }),
    balInfo: [balance('CURRENT_BALANCE', shown), balance('AVAILABLE_BALANCE', books.available(account))],
    ...(account.silence && {
      isInlineMessageDisplay: 'Y',
      inLineMsgNoDetailsContentId: account.silence,
    }),
    isGWAccount: books.debitCards.some((card) => walletOf(card).has(account)),
    productAccountStatusCode: account.status === 'dormant' ? 'DORMANT' : 'ACT',
    ...(kind === 'creditLine' && { stmtType: 'OV', CreditLineAmount: text(account.limit) }),
    // The partner of whoever pays has it.
    ...(account.name === 'Companion Card' && { costcoUserRole: 'AUTH_USER_WITHOUT_SPEND_CARD_IND' }),
    ...(kind === 'card' && {
      orgCode: '100',
      hostProductCode: codeOf(account.name),
      productAccountStatusCode: cardCodes[account.status],
      ...(account.status === 'blocked' && { blockAccountStatus: cardCodes.blocked }),
      cardlogo: logoOf(account),
      lstFourDigitOfCard: account.number.slice(-4),
      primarySupplementaryIndicator: 'P',
      CreditLineAmount: text(account.limit),
      isCardOnlyRedirectionReq: 'true',
    }),
  };
}
