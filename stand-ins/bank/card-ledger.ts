/** What the card screens are told of a card: itself, its purchases with all their sides, and its statements. */
import Big from 'big.js';
import type { Answer, EntryOf } from '#bank/calls';
import { today } from '#base/days';
import { atLeastNothing, decimalText, moneyText, rounded, smallest, sum } from './books/amounts';
import { type Books, sidesOf } from './books/books';
import { hasPlastic } from './books/card-replacement';
import { isInDispute } from './books/disputes';
import {
  annualRate,
  convertibleOn,
  kindOf,
  leastConvertible,
  openToPlans,
  owedAtOnce,
  paidByPoints,
  plansForStatement,
  putOff,
  scheduleOf,
  takesPlans,
  upTo,
} from './books/instalments';
import { carriers, isPurchase, pointsOf, pointsRate, takePoints } from './books/points';
import { fromFirstDay } from './books/first-day';
import { exchange } from './books/prices';
import type { Account, InstalmentPlan, Posting } from './books/records';
import { cardsOn, dueDateOf, leastShare, memberOf, statementsOf, withPayee } from './ledger';
import type { Market } from './markets';
import { cardCodes } from './profile';
import { Refusal } from './refusal';

/** The card's account in the currency that the customer looks at: its own, unless a second one is named. */
export function sideOf(card: Account, currency: unknown): Account {
  const side = sidesOf(card).find((one) => one.currency === (currency || card.currency));
  if (!side) throw new Refusal('NO_SUCH_CURRENCY', 'Your card has no such currency.', { status: 400 });
  return side;
}

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

/** Cash machines pay out this part of the limit. */
const cashShare = 0.3;

/** Of a card that waits to be activated in the place of another. */
const reissueCodes = { lost: 'LSR-ACT', damaged: 'RPLC-ACT' };

/** Where several people have a card on the account: each with an id of its own, the holder's first. */
const accountCards = (card: Account) =>
  cardsOn(card).map(({ cardNumber, cardMember }, place) => ({
    cloakId: place === 0 ? card.id : `${card.id}-${place}`,
    cardNumber,
    cardMember,
  }));

/** The card on whose account an additional one lies, and who has that. Nobody is named for the holder's own. */
export function cardBehind(books: Books, id: string): { readonly card: Account; readonly member?: string } {
  for (const card of books.accounts('card')) {
    const { cloakId = card.id, cardMember } = accountCards(card).find((one) => one.cloakId === id) ?? {};
    if (cloakId !== card.id) return { card, member: cardMember };
  }
  return { card: books.account(id) };
}

export function describeCard(books: Books, card: Account) {
  const sides = sidesOf(card);
  return {
    encodedCardNumber: card.id,
    cardName: card.name,
    cardStatus:
      card.status === 'inactive' && card.replaces ? reissueCodes[card.replaces] : cardCodes[card.status],
    ...(card.status === 'blocked' && { lostStolenReplacedFlag: false }),
    plasticActivatedFlag: hasPlastic(card),
    ...(!card.replaces && { cardIssueReason: 'NEWLY_ONBOARDED_CARD' }),
    IbanAccountNo: `QL${card.number.slice(-2)}QNLO${card.number}`,
    accountCards: accountCards(card),
    dualCurrencyList: sides.length > 1 ? sides.map(({ currency }) => currency) : [],
    sides: sides.map((side) => {
      const available = books.available(side);
      const cash = rounded(side.limit.times(cashShare), side.currency);
      return {
        currencyCode: side.currency,
        creditLimit: money(side.limit, side),
        balance: money(books.balance(side).neg(), side),
        availableCredit: money(available, side),
        cashLimit: money(cash, side),
        availableCash: money(smallest(available, cash), side),
      };
    }),
  };
}

type Told = EntryOf<Answer<'cards/transactions'>['transactions']>;
/** What is known of every transaction. */
export type Transaction = Told &
  Required<
    Pick<
      Told,
      | 'transactionReferenceId'
      | 'transactionDate'
      | 'transactionDescription'
      | 'transactionAmount'
      | 'currencyCode'
    >
  >;

type Statement = EntryOf<
  EntryOf<Answer<'cards/statements'>['creditCardStatementSummary']>['creditCardStatement']
>;

/** Charges in the shop's own currency. */
const shopsAbroad: Readonly<Record<string, string>> = { 'Trattoria Sole': 'EUR' };

/** The bank looks into these before it pays them. */
const doubtful = ['Harbourline Antiques'];

const isUnderReview = ({ isPending, counterpart, amount }: Posting): boolean =>
  isPending && doubtful.includes(counterpart) && amount.lt(0);

/** The bank won't pay it, and the customer owes nothing for it. */
export function cancelUnderReview(books: Books, card: Account, reference: unknown): void {
  const posting = books.postings(card).find((one) => one.reference === reference);
  if (!posting || !isUnderReview(posting))
    throw new Refusal(
      'NOT_UNDER_REVIEW',
      'We have finished looking into this transaction, so it can no longer be cancelled.',
    );
  books.cancel(posting);
}

/** There customers need not wait until the shop has settled a purchase to pay it in instalments. */
const takesPending = ({ lineage }: Market) => lineage.includes('SG');

/** Larger purchases that wait for their shops only, up to what is still owed. */
export const pendingOn = (books: Books, card: Account, market: Market): readonly Posting[] =>
  books
    .postings(card)
    .filter(openToPlans(books, card))
    .filter(
      (posting) =>
        takesPending(market) &&
        posting.isPending &&
        posting.amount.neg().gte(leastConvertible(market)) &&
        !isUnderReview(posting),
    )
    .filter(upTo(owedAtOnce(books, card)));

/** Points pay no smaller part of a purchase. */
export const leastByPoints = ({ priceLevel }: Market): Big => new Big(100).times(priceLevel);

const inPoints = (amount: Big, market: Market) => amount.times(pointsRate(market)).round(0, Big.roundUp);

/** There points pay all of a journey at a lower price. */
const hasCheapJourneys = ({ lineage }: Market) => lineage.includes('SG');
const journeyShare = 0.8;

/** What has been paid in another way by now is left out. Refuses where nothing remains. */
export function payByPoints(
  books: Books,
  card: Account,
  market: Market,
  parts: readonly { readonly reference: string; readonly amount: Big }[],
): { readonly points: number; readonly failed: readonly string[] } {
  const payable = cardTransactionsOf(books, card, market);
  const paid = parts.flatMap(({ reference, amount }) => {
    const posting = books.postings(card).find((one) => one.reference === reference);
    const told = payable.find(({ transactionReferenceId }) => transactionReferenceId === reference);
    if (!posting || !told?.minimumRedemptionAmount) return [];
    if (amount.gt(told.transactionAmount) || amount.lt(told.minimumRedemptionAmount))
      throw new Refusal('BAD_PART', 'Points cannot pay this part of it.');
    const { discountedTwpRequiredPoints: discounted } = told;
    const price =
      discounted && amount.eq(told.transactionAmount) ? new Big(discounted) : inPoints(amount, market);
    return [{ posting, amount, price }];
  });
  if (paid.length === 0) throw new Refusal('NOT_PAYABLE', 'This has been paid in another way by now.');
  const prices = paid.map(({ price }) => price);
  const points = sum(prices).toNumber();
  if (points > card.points)
    throw new Refusal('NOT_ENOUGH_POINTS', 'This card no longer has enough for it. Please choose again.');
  for (const { posting, amount } of paid) {
    const description = `Points for ${posting.counterpart}`;
    books.post({ from: 'Quenlo Rewards', to: card, amount, description });
    paidByPoints.add(posting);
  }
  const shops = paid.map(
    ({ posting, amount }) => `${posting.counterpart} ${moneyText(amount, card.currency, market)}`,
  );
  takePoints(card, points, 'Purchases paid with points', shops.join(', '));
  const isPaid = (reference: string) => paid.some(({ posting }) => posting.reference === reference);
  return { points, failed: parts.map(({ reference }) => reference).filter((one) => !isPaid(one)) };
}

const planFor = ({ plans }: Books, reference: string) =>
  plans.find(({ references }) => references.includes(reference));

/** How a plan stands in the details of what it pays for. Only for purchases is it certain that it cost no fee. */
function describePlan(plan: InstalmentPlan, isPurchase: boolean) {
  const { card, months, rate, instalment, amount } = plan;
  const interest = sum(scheduleOf(plan).map((one) => one.interest));
  return {
    tenor: String(months),
    monthlyInstallments: money(instalment, card),
    effectiveInterestRate: rate,
    ...(isPurchase && {
      oneTimeProcessingFeeIndicator: 'NOT_APPLICABLE' as const,
      annualPercentageRate: annualRate(plan),
    }),
    totalInterestAmount: money(interest, card),
    totalRepaymentAmount: money(amount.plus(interest), card),
  };
}

/** At the rate that it tells, the one amount makes the other. */
function conversionOf(spent: Big, currency: string, currencyAbroad: string) {
  const spentAbroad = exchange(spent, currency, currencyAbroad);
  return {
    transactionAmountInRefCurrency: decimalText(spentAbroad, currencyAbroad),
    referenceCurrencyCode: currencyAbroad,
    conversionCurrencyCode: currency,
    conversionRate: spent.div(spentAbroad).round(4).toFixed(),
  };
}

/** The latest first. */
export function cardTransactionsOf(books: Books, side: Account, market: Market): readonly Transaction[] {
  const convertible = [...convertibleOn(books, side, market), ...pendingOn(books, side, market)];
  const cards = cardsOn(side);
  return books.postings(side).map((posting) => {
    const { reference, date, amount, counterpart, description, isPending } = posting;
    const spent = amount.neg();
    const plan = planFor(books, reference);
    const currencyAbroad = spent.gt(0) ? shopsAbroad[counterpart] : undefined;
    const isBought = isPurchase(posting);
    const isOpen = !isPending && !plan && !paidByPoints.has(posting) && !isInDispute(books, posting);
    const isPayable = isBought && isOpen && side.points > 0;
    return {
      transactionReferenceId: reference,
      transactionDate: date,
      transactionDescription: spent.gt(0) ? withPayee(description, counterpart) : description,
      transactionAmount: money(spent, side),
      currencyCode: side.currency,
      transactionStatus: isUnderReview(posting) ? 'UNDER_REVIEW' : isPending ? 'PENDING' : 'POSTED',
      transactionCategory: kindOf(posting),
      cardMember: isBought ? memberOf(cards, posting)?.cardMember : undefined,
      hasDocument: !isPending && spent.lt(0) && description.startsWith('Card payment'),
      ...(isUnderReview(posting) && { centralBankTransactionReferenceId: `CB-${reference}` }),
      eligibleForEqualPaymentPlan: plan
        ? 'KT_CONVERTED'
        : convertible.includes(posting)
          ? 'ELIGIBLE'
          : 'NOT_ELIGIBLE',
      ...(plan && { chosenEPPPlan: describePlan(plan, isBought) }),
      ...(currencyAbroad && { conversion: [conversionOf(spent, side.currency, currencyAbroad)] }),
      ...(isPayable && {
        programConversionRate: pointsRate(market).toFixed(),
        minimumRedemptionAmount: money(leastByPoints(market), side),
        ...(hasCheapJourneys(market) &&
          carriers.includes(counterpart) && {
            discountedTwpRequiredPoints: inPoints(spent.times(journeyShare), market).toNumber(),
          }),
      }),
    };
  });
}

/** In whichever of the card's currencies it was paid. */
export const transactionOn = (books: Books, card: Account, market: Market, reference: unknown) =>
  sidesOf(card)
    .flatMap((side) => cardTransactionsOf(books, side, market))
    .find(({ transactionReferenceId }) => transactionReferenceId === reference);

/** Attempts that the bank has turned down. No money has moved. */
const rejections = [
  { daysAgo: 6, shop: 'Northwind Outfitters', amount: 2640, reason: 'The code that you typed was wrong.' },
  { daysAgo: 23, shop: 'Elmwood Arcade', amount: 980, reason: 'The shop is not open to this card.' },
  { daysAgo: 11, shop: 'Summit Sports', amount: -1990, reason: 'The refund was made out to another card.' },
] as const;

/** "INCOMING" is what should have come in. The latest first. */
export const rejectedOn = (
  books: Books,
  card: Account,
  market: Market,
  kind: unknown,
): readonly Transaction[] =>
  rejections
    .filter(({ amount }) => card.points > 0 && (kind === 'INCOMING' ? amount < 0 : amount > 0))
    // A new card has not been tried then.
    .filter(({ daysAgo }) => books.postings(card).some(({ date }) => date <= fromFirstDay(-daysAgo)))
    .map(({ daysAgo, shop, amount, reason }) => ({
      transactionReferenceId: `${card.id}-${daysAgo}`,
      transactionDate: fromFirstDay(-daysAgo),
      transactionDescription: shop,
      transactionAmount: money(rounded(new Big(amount).times(market.priceLevel), card.currency), card),
      currencyCode: card.currency,
      transactionStatus: 'REJECTED',
      rejectionReason: reason,
    }));

/** What has to be paid for the latest statement, if not all of it. */
export const leastDueOn = (books: Books, card: Account, market: Market): Big =>
  new Big(cardStatementsOf(books, card, market)[0]?.minimumDueAmount ?? 0);

/** There are none from before the card was first used. */
const statementsIn = (books: Books, side: Account) =>
  statementsOf(side).filter(({ statementDate }) =>
    books.postings(side).some(({ date }) => date <= statementDate),
  );

/** The latest first. */
export const cardStatementsOf = (books: Books, side: Account, market: Market) =>
  statementsIn(books, side).map(({ statementDate, startDate }, index, all) => {
    const settled = books.postings(side).filter((one) => !one.isPending);
    const billed = settled.filter(({ date }) => date <= statementDate);
    const within = billed.filter(({ date }) => date >= startDate);
    const credits = settled.filter(({ date, amount }) => date > statementDate && amount.gt(0));
    const received = sum(credits.map(({ amount }) => amount));
    // What came after the next statement has paid for that one.
    const next = all[index - 1]?.statementDate ?? today();
    const told = sum(credits.filter(({ date }) => date <= next).map(({ amount }) => amount));

    const parts = plansForStatement(books, side, statementDate);
    // Some purchases of such a plan may be newer. What is older than this statement's month is carried over to it.
    const billedIn = ({ references }: InstalmentPlan) =>
      sum(billed.filter(({ reference }) => references.includes(reference)).map(({ amount }) => amount)).neg();
    const converted = books.plans
      .filter((plan) => plan.card.id === side.id && plan.bookedOn > statementDate && !parts.includes(plan))
      .map((plan) => smallest(plan.amount, billedIn(plan)));
    const owed = sum(billed.map(({ amount }) => amount)).neg();
    const balance = owed.minus(putOff(books, side, statementDate));
    const inParts = sum([...parts.map(({ amount }) => amount), ...converted]);
    const outstanding = atLeastNothing(balance.minus(received).minus(inParts));
    const share = rounded(balance.times(leastShare), side.currency).minus(received);
    // Instalments may have left less than that to pay.
    const leastDue = atLeastNothing(smallest(share, outstanding));
    const paymentDueDate = dueDateOf(statementDate);
    // Also of one that has a plan already, a further part can be converted.
    const most = index === 0 && takesPlans(books, side) ? outstanding.round(0, Big.roundDown) : new Big(0);
    const isEligible = most.gte(leastConvertible(market));
    return {
      statementDate,
      statementStartDate: startDate,
      paymentDueDate,
      currencyCode: side.currency,
      statementBalance: money(balance, side),
      paymentAndCreditReceived: money(told, side),
      outstandingBalance: money(outstanding, side),
      minimumDueAmount: money(leastDue, side),
      isOverdue: paymentDueDate < today() && leastDue.gt(0),
      currentMonthEarnedRewardPoint: sum(within.map((posting) => pointsOf(posting, market))).toNumber(),
      currentMonthEarnedRewardPointUnit: side.earns ?? 'POINTS',
      eligibleForEqualPaymentPlans: [
        {
          eligibleForEqualPaymentPlan:
            parts.length > 0 ? 'KT_CONVERTED' : isEligible ? 'ELIGIBLE' : 'NOT_ELIGIBLE',
          minimumAmount: money(leastConvertible(market), side),
          maximumAmount: money(most, side),
        },
      ],
    } satisfies Statement;
  });
