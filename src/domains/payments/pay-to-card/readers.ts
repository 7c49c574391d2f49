/** Makes the records of the screens from what the bank says. Names and numbers are those that the customer's profile has. */
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { masked } from '#base/text';
import { type Having, listedOrNone } from '#base/told';
import { latestIn } from '#business/cards/readers';
import { listed } from '#core/calls/reply';
import { accountBy, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import type { Receipt as PaymentReceipt } from '../shared/payment';
import { withId } from '../shared/with-id';
import type { PayableCard, SourceAccount } from './accounts';

/** Which cards can be paid, and from where. */
export interface Eligibility {
  /** Those of the customer's profile. */
  readonly cards: readonly PayableCard[];
  readonly personalSourceAccounts?: readonly SourceAccount[];
  readonly draweeSourceAccounts?: readonly SourceAccount[];
}

export interface Receipt extends PaymentReceipt {
  /** Of the account that has paid. Another bank doesn't say. */
  readonly availableBalance?: Decimal;
}

type Found = NonNullable<
  Reply<'payments/getCardPaymentSourceAccounts'>['CardPaymentsSrcAcctEligibilityResponse']
>;

export const eligibilityIn = (
  { cardDetails, personalSourceAccounts, draweeSourceAccounts }: Found,
  profile: CustomerProfile | undefined,
  mask?: string,
): Eligibility => ({
  cards: hasNoCard(profile) ? [] : listed((card) => cardIn(card, profile), cardDetails),
  personalSourceAccounts:
    personalSourceAccounts &&
    listedOrNone('accountId', personalSourceAccounts).map((account) => ({
      ...payerIn(account, mask, profile),
      isDrawee: false,
    })),
  draweeSourceAccounts:
    draweeSourceAccounts &&
    listedOrNone('accountId', draweeSourceAccounts).map((account) => ({
      ...payerIn(account, mask),
      isDrawee: true,
      bankName: account.bankDetails?.bankName,
    })),
});

/** Of whoever has none, the bank needn't say so again. */
const hasNoCard = (profile: CustomerProfile | undefined): boolean =>
  profile?.accountClusters !== undefined && accountsIn(profile, categories.cards).length === 0;

/** Nothing for a card that isn't in his profile. */
function cardIn(
  {
    accountId,
    currencyCode,
    cardBalanceStatus,
    primarySupplementaryIndicator,
    ...given
  }: EntryOf<Found['cardDetails']>,
  profile: CustomerProfile | undefined,
): readonly PayableCard[] {
  const cards = accountsIn(profile, categories.cards);
  const own = accountId && withId(cards, (one) => one.cloakedAccountNo, accountId);
  if (!own) return [];
  // The profile has it in the card's own currency.
  const isInAnother = currencyCode && own.currency && currencyCode !== own.currency;
  const latest: Partial<ReturnType<typeof latestIn>> = isInAnother
    ? {}
    : latestIn(profile, own.cloakedAccountNo);
  const lastStatementBalance = readDecimal(given.lastStatementBalance ?? latest.statementBalance);
  const remainingStatementBalance = readDecimal(
    given.remainingStatementBalanceDisp ?? latest.outstandingBalance,
  );
  return [
    {
      cardId: own.cloakedAccountNo,
      accountId,
      cardName: own.accountName ?? '',
      displayCardNumber: own.accountNumber ?? '',
      // The bank may leave it empty, too.
      currencyCode: currencyCode || own.currency || '',
      cardBalanceStatus: cardBalanceStatus ?? statusBy(lastStatementBalance, remainingStatementBalance),
      isSupplementary: (primarySupplementaryIndicator ?? own.primarySupplementaryIndicator) === 'S',
      lastStatementBalance,
      remainingStatementBalance,
      outstandingBalance: readDecimal(given.outstandingBalance),
      minimumDueAmount: readDecimal(given.minimumDueAmount ?? latest.minimumDueAmount),
      paymentDueDate: readDay(given.paymentDueDateDisp, 'D MMM YYYY') ?? given.paymentDueDateDisp,
      personalSourceAccountIds: idsIn(given.personalSourceAccountIds),
      draweeSourceAccountIds: idsIn(given.draweeSourceAccountIds),
    },
  ];
}

/** By what is left of the latest statement: nothing for a card of which nobody knows it. */
function statusBy(statement: Decimal | undefined, left = statement): PayableCard['cardBalanceStatus'] {
  if (!left) return undefined;
  if (!isPositive(left)) return 'showCurrentBalance';
  return statement && new Big(left).eq(statement) ? 'showStmtBalance' : 'showStmtRemainingBalance';
}

const idsIn = (payers: EntryOf<Found['cardDetails']>['personalSourceAccountIds']): readonly string[] =>
  listedOrNone('accountId', payers).map(({ accountId }) => accountId);

/** The profile knows his accounts here, not those at other banks. */
function payerIn(
  given: Having<'accountId', EntryOf<Found['personalSourceAccounts']>>,
  mask?: string,
  profile?: CustomerProfile,
): Omit<SourceAccount, 'isDrawee'> {
  const { accountId, currencyCode, accountNickName, productName = '' } = given;
  const known = accountBy(profile, accountId);
  return {
    accountId,
    accountName: known?.accountName ?? accountNickName ?? productName,
    displayAccountNumber: known?.accountNumber ?? masked(given.displayAccountNumber, mask),
    currencyCode: currencyCode ?? known?.currency ?? '',
    availableBalance: readDecimal(given.availableBalance),
    availableCredit: readDecimal(given.availableCredit),
    isCreditLine: given.accountGroup === 'LOANS' && given.subAccountGroup === 'OV',
  };
}

/** Of these accounts, those that can pay the card. */
export function sourcesIn(
  { personalSourceAccountIds, draweeSourceAccountIds }: PayableCard,
  { personalSourceAccounts = [], draweeSourceAccounts = [] }: Omit<Eligibility, 'cards'>,
): readonly SourceAccount[] {
  return [
    ...personalSourceAccounts.filter(({ accountId }) => personalSourceAccountIds.includes(accountId)),
    ...draweeSourceAccounts.filter(({ accountId }) => draweeSourceAccountIds.includes(accountId)),
  ];
}

export const receiptIn = ({
  transactionReferenceId,
  sourceAccount,
}: Reply<'payments/cardPayment'>): Receipt => ({
  transactionReferenceId,
  availableBalance: readDecimal(sourceAccount?.sourceAccountAvailableBalance),
});
