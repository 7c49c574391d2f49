/** Makes the records of the card screens of what the bank says. The customer's profile has the rest. */
import type { EntryOf, Reply } from '#bank/calls';
import type { Received } from '#bank/fields';
import type { planCosts } from '#bank/records/instalment-plan';
import { addDays, addMonths, type Day, readDay } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { type Having, isNo, isSet, isYes, listedOrNone, numberIn, unlessTold } from '#base/told';
import { lookUp } from '#base/words';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { Card, CardSide, CardTransaction, PlanCosts, Statement } from './records';

/**
 * The card's number is required here because the lookup in the profile goes by it.
 */
type ToldCard = Having<'encodedCardNumber', EntryOf<Reply<'cards/cardListing'>['cardDetails']>>;
type ToldTransaction = EntryOf<Reply<'cards/transactions'>['transactions']>;
type ToldSummary = EntryOf<Reply<'cards/statements'>['creditCardStatementSummary']>;

export function cardIn(
  {
    encodedCardNumber,
    sides = [],
    accountCards,
    switches,
    contactlessUpperLimit,
    abroad,
    raise,
    ...told
  }: ToldCard,
  profile: CustomerProfile | undefined,
): Card {
  // Name, masked number, organization, logo and the fallback currency come from this entry.
  const known = knownBy(profile, encodedCardNumber);
  // Read ahead of the record because it decides whether there is a raise at all: without a
  // readable limit the expiry date alone is dropped.
  const raisedTo = readDecimal(raise?.currentCreditLimit);
  // The order matters. Defaults come first, the bank's own fields are spread over them, and the
  // converted fields come last, or the raw values would replace them. Sides are matched to
  // currencies by position: the second side takes the second entry of dualCurrencyList, and the
  // profile's currency where that list has none. A side that can't be shown stays in the list as
  // undefined, since sideShown picks by index.
  return {
    IbanAccountNo: '',
    dualCurrencyList: [],
    cardStatus: '',
    cardName: known.accountName,
    ...told,
    encodedCardNumber,
    cardNumber: known.accountNumber,
    lostStolenReplacedFlag: !isNo(told.lostStolenReplacedFlag),
    plasticActivatedFlag: isSet(told.plasticActivatedFlag),
    alternateCurrencyDisplayed: isSet(told.alternateCurrencyDisplayed),
    primarySupplementaryIndicator: known.primarySupplementaryIndicator === 'S' ? 'S' : 'P',
    organization: known.orgCode,
    logo: known.cardlogo,
    sides: sides.map((side, place) => sideIn(side, told.dualCurrencyList?.[place] ?? known.currency)),
    accountCards: listedOrNone('cloakId', accountCards).map((one) => ({
      cardNumber: '',
      cardMember: '',
      ...one,
    })),
    switches,
    contactlessUpperLimit: readDecimal(contactlessUpperLimit),
    abroad: abroad?.deStartDate ? { ...abroad, deStartDate: abroad.deStartDate } : undefined,
    raise: raisedTo && { currentCreditLimit: raisedTo, tcliExpireDate: raise?.tcliExpireDate },
  };
}

/** A gauge needs its limit, and what is left of it. `currency` holds where the bank names none beside them. */
function sideIn(told: EntryOf<ToldCard['sides']>, currency: string): CardSide | undefined {
  const currencyCode = told.currencyCode ?? currency;
  const creditLimit = readDecimal(told.creditLimit);
  const availableCredit = readDecimal(told.availableCredit);
  // Decimals are strings, so a limit or rest of "0" still counts as told; only a missing or empty
  // one drops the side.
  if (!creditLimit || !availableCredit) return undefined;
  return {
    currencyCode,
    creditLimit,
    availableCredit,
    balance: readDecimal(told.balance),
    availableCash: readDecimal(told.availableCash),
  };
}

/** `total` is what the plan comes to, which has several names. */
export function planCostsIn(plan: Received<typeof planCosts>, total: BankAmount): PlanCosts {
  const oneTimeProcessingFeePercentage = readDecimal(plan.oneTimeProcessingFeePercentage);
  const oneTimeProcessingFeeAmount = readDecimal(plan.oneTimeProcessingFeeAmount);
  // The fallback for the fee's form goes by the figures that could be read: an amount wins over a
  // percentage, and with neither it stays undefined. Interest has two names, of which the first
  // told is taken. A missing tenor becomes empty text, not "undefined".
  return {
    tenor: String(plan.tenor ?? ''),
    oneTimeProcessingFeeIndicator: lookUp(
      feeForms,
      plan.oneTimeProcessingFeeIndicator,
      oneTimeProcessingFeeAmount ? 'FIXED_AMOUNT' : oneTimeProcessingFeePercentage ? 'PERCENTAGE' : undefined,
    ),
    oneTimeProcessingFeePercentage,
    oneTimeProcessingFeeAmount,
    effectiveInterestRate: readDecimal(plan.effectiveInterestRate),
    annualPercentageRate: readDecimal(plan.annualPercentageRate),
    totalInterestAmount: readDecimal(plan.totalInterestAmount ?? plan.totalInterestAmountRepay),
    totalRepaymentAmount: readDecimal(total),
    monthlyServicingFeeAmount: readDecimal(plan.monthlyServicingFeeAmount),
    initialFee: readDecimal(plan.initialFee),
  };
}

/**
 * The literal types kept by "as const" are what lets a value found here pass as a FeeForm.
 */
const feeForms = {
  PERCENTAGE: 'PERCENTAGE',
  FIXED_AMOUNT: 'FIXED_AMOUNT',
  NOT_APPLICABLE: 'NOT_APPLICABLE',
} as const;

/** One without an amount says nothing. The currency is that of the list, where the bank names no other. */
export function transactionIn(
  {
    transactionAmount,
    transactionStatus,
    chosenEPPPlan: plan,
    conversion: [conversion] = [],
    ...told
  }: ToldTransaction,
  currencyCode: string,
): readonly CardTransaction[] {
  const amount = readDecimal(transactionAmount);
  // An empty list rather than undefined lets the journal drop the entry while it flattens the
  // results into one list.
  if (!amount) return [];
  // The list's currency stands before the spread, so that a currency told with the transaction
  // replaces it. The fields after the spread replace raw text with read values. Of several
  // conversions only the first is used, and a booked plan's total is looked for under both its
  // names before planCostsIn reads it.
  return [
    {
      transactionReferenceId: '',
      transactionDescription: '',
      currencyCode,
      ...told,
      transactionDate: readDay(told.transactionDate) ?? '',
      transactionAmount: amount,
      transactionStatus: unlessTold(transactionStatus, 'POSTED'),
      hasDocument: isSet(told.hasDocument),
      chosenEPPPlan: plan && {
        ...planCostsIn(plan, plan.totalRepaymentAmount ?? plan.totalRepaymentAmountRepay),
        monthlyInstallments: readDecimal(plan.monthlyInstallments),
      },
      conversion: conversion && {
        transactionAmountInRefCurrency: readDecimal(conversion.transactionAmountInRefCurrency),
        referenceCurrencyCode: conversion.referenceCurrencyCode ?? '',
        conversionCurrencyCode: conversion.conversionCurrencyCode ?? '',
        conversionRate: readDecimal(conversion.conversionRate),
      },
      programConversionRate: readDecimal(told.programConversionRate),
      minimumRedemptionAmount: readDecimal(told.minimumRedemptionAmount),
      discountedTwpRequiredPoints: numberIn(told.discountedTwpRequiredPoints),
    },
  ];
}

/** The least that anybody converts of a statement. */
const one = '1' as Decimal;

/**
 * Keys are the bank's short codes. A unit that isn't among them is handed on as it came.
 */
const rewardUnits = { M: 'MILES', P: 'POINTS', S: 'SMRT_DOLLARS', C: 'CASH' } as const;

/** The latest statement as the customer's profile has it, in the card's own currency. */
export function latestIn(profile: CustomerProfile | undefined, cardId: string): KnownStatement {
  const { currency, StmtPayDueAmt, ...card } = knownBy(profile, cardId);
  // The amounts stay unread here; statementsIn reads them together with the bank's own. Only the
  // minimum has its currency in front, and everything before the first digit is cut: "RUB 60.00"
  // becomes "60.00".
  return {
    currencyCode: currency,
    statementBalance: card.preStmtBalUnfrmtdVal,
    outstandingBalance: card.StmtOutstandingBalUnfrmtdVal,
    minimumDueAmount: StmtPayDueAmt?.replace(/^\D+/, ''),
  };
}

/**
 * The amounts are optional because StatementService gives the currency alone when it asks for a
 * certain currency or month. The profile's figures belong to the latest statement in the card's
 * own currency and would be wrong there.
 */
interface KnownStatement {
  readonly currencyCode: string;
  readonly statementBalance?: BankAmount;
  readonly outstandingBalance?: BankAmount;
  readonly minimumDueAmount?: BankAmount;
}

/** What is known of the latest one stands in for what the bank doesn't repeat. */
export const statementsIn = (
  { creditCardStatement = [] }: ToldSummary,
  latest: KnownStatement,
): readonly Statement[] =>
  creditCardStatement.map(
    (
      {
        currentMonthEarnedRewardPoint: rewardPoints,
        currentMonthEarnedRewardPointUnit,
        eligibleForEqualPaymentPlans = [],
        ...told
      },
      place,
      all,
    ) => {
      // Only the first entry may borrow from the profile, so the list has to come latest first. An
      // older statement without a balance keeps it undefined instead of showing today's.
      const known: Partial<KnownStatement> = place === 0 ? latest : {};
      const unit = unlessTold(currentMonthEarnedRewardPointUnit, 'POINTS');
      // Worked out before the record because it is also the upper limit of instalment plans that
      // name none: with 800 outstanding, maximumAmount becomes "800". A told balance of 0 is kept,
      // since ?? passes over null and undefined only.
      const outstandingBalance = readDecimal(told.outstandingBalance ?? known.outstandingBalance);
      // The next entry in the list is the earlier statement, whose date gives this one its start.
      // As the currency precedes the spread, one told with the statement wins. A plan without a
      // minimum gets 1, so isConvertible has a number to compare.
      return {
        statementStartDate: startOf(told.statementDate, all[place + 1]?.statementDate),
        currencyCode: latest.currencyCode,
        ...told,
        isOverdue: isYes(told.isOverdue),
        statementDate: readDay(told.statementDate) ?? '',
        paymentDueDate: readDay(told.paymentDueDate) ?? '',
        statementBalance: readDecimal(told.statementBalance ?? known.statementBalance),
        paymentAndCreditReceived: readDecimal(told.paymentAndCreditReceived),
        outstandingBalance,
        minimumDueAmount: readDecimal(told.minimumDueAmount ?? known.minimumDueAmount),
        rewardPoints: numberIn(rewardPoints),
        rewardPointsUnit: lookUp(rewardUnits, unit, unit),
        eligibleForEqualPaymentPlans: eligibleForEqualPaymentPlans.map((terms) => ({
          eligibleForEqualPaymentPlan: terms.eligibleForEqualPaymentPlan ?? '',
          minimumAmount: readDecimal(terms.minimumAmount) ?? one,
          maximumAmount: readDecimal(terms.maximumAmount) ?? outstandingBalance,
        })),
      };
    },
  );

/** A statement starts where the one before it has ended. Where that isn't known, it is a month's. */
function startOf(statementDate?: string, dateBefore?: string): Day {
  const end = readDay(statementDate);
  // With an end of 2026-12-05 and an earlier statement of 2026-11-05, the start is 2026-11-06.
  // With no earlier date, an end of 2026-11-05 goes back a month to 2026-10-05, and the day added
  // gives 2026-10-06. Without a readable end the start is empty.
  return end ? addDays(readDay(dateBefore) ?? addMonths(end, -1), 1) : '';
}
