/*
 * Answers the calls with which a customer pays a credit card: the cards and sources to choose
 * from, the rate, the check of an order and its confirmation. Preprocess reads the request, works
 * out the amounts and leaves the order with payments, which gives an id for it. Confirming hands
 * that order to book, which posts it, plans it or does both. The customer's own accounts and those
 * at other banks (drawees) take separate ways through both steps.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { showDay } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf, referenceFrom } from '#stand-ins/bank/books/books';
import { mostFromOtherBanks } from '#stand-ins/bank/books/banks';
import { payableCards } from '#stand-ins/bank/books/card-bills';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { type Drawee, drawees } from '#stand-ins/bank/books/drawees';
import { nextOf } from '#stand-ins/bank/books/planned';
import type { Account } from '#stand-ins/bank/books/records';
import { cardStatementsOf } from '#stand-ins/bank/card-ledger';
import {
  accountsIn,
  debitFor,
  isDue,
  payAndPlan,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** In some markets, credit lines pay cards, too. */
function sourcesOf(call: ServiceCall): readonly Account[] {
  const { customer, market } = call;
  // Credit lines are read only where the market's lineage includes PH; elsewhere the list stays
  // empty.
  const lines = market.lineage.includes('PH') ? customer.books.accounts('creditLine') : [];
  // The filter on active applies to credit lines alone. Paying accounts are taken as
  // payingAccounts gives them. Both the choice shown and the later lookup of the payer use this
  // list, so a source can't be accepted without being offered.
  return [...payingAccounts(call), ...lines.filter(({ status }) => status === 'active')];
}

/**
 * Accounts are told in full once, and each card refers to them by id. All cards get the same two
 * lists of ids.
 */
function eligibility(call: ServiceCall): Answer<'payments/getCardPaymentSourceAccounts'> {
  const { customer, market } = call;
  const { books } = customer;
  const personal = sourcesOf(call);
  const others = drawees(customer).all;
  const ids = (all: readonly { readonly id: string }[]) => all.map(({ id }) => ({ accountId: id }));
  return {
    CardPaymentsSrcAcctEligibilityResponse: {
      cardDetails: payableCards(customer).map((card) => {
        // A card without statements leaves latest undefined, which is why the fields below read it
        // with ?. or &&.
        const [latest] = cardStatementsOf(books, card, market);
        const [whole, left] = [latest?.statementBalance, latest?.outstandingBalance];
        // With 500 on the statement and 500 left, the whole statement balance is shown; with 200
        // left, the remaining one. With nothing left, or no statement at all, it is the current
        // balance.
        const status = new Big(left ?? 0).gt(0)
          ? whole === left
            ? 'showStmtBalance'
            : 'showStmtRemainingBalance'
          : 'showCurrentBalance';
        // The book's balance is negated for outstandingBalance: -120 in the books goes out as 120
        // owed.
        return {
          accountId: card.id,
          currencyCode: card.currency,
          cardBalanceStatus: status,
          primarySupplementaryIndicator: 'P',
          lastStatementBalance: whole,
          remainingStatementBalanceDisp: left,
          outstandingBalance: decimalText(books.balance(card).neg(), card.currency),
          minimumDueAmount: latest?.minimumDueAmount,
          paymentDueDateDisp: latest && showDay(latest.paymentDueDate),
          personalSourceAccountIds: ids(personal),
          draweeSourceAccountIds: ids(others),
        };
      }),
      personalSourceAccounts: personal.map((account) => {
        // The same figure goes out under one of two names: availableCredit for a credit line,
        // availableBalance for other accounts.
        const available = decimalText(books.available(account), account.currency);
        return {
          accountId: account.id,
          productName: account.name,
          displayAccountNumber: masked(account),
          currencyCode: account.currency,
          ...(account.kind === 'creditLine'
            ? { accountGroup: 'LOANS', subAccountGroup: 'OV', availableCredit: available }
            : { availableBalance: available }),
        };
      }),
      draweeSourceAccounts: others.map(({ id, name, number, bank }) => ({
        accountId: id,
        accountNickName: name,
        displayAccountNumber: masked({ number }),
        currencyCode: market.currency,
        bankDetails: { bankName: bank.name },
      })),
    },
  };
}

/**
 * What was checked at the review and is booked unchanged at the confirmation. Terms adds the date
 * and what repeats.
 */
interface Order extends Terms {
  /**
   * An Account has a kind and a Drawee has none; book tells them apart by that.
   */
  readonly from: Account | Drawee;
  readonly card: Account;
  /**
   * What the source pays. For the customer's own accounts it is in the currency of the source, for
   * drawees in that of the card.
   */
  readonly amount: Big;
  /**
   * What reaches the card, in the card's currency. It is left out for drawees, where amount serves
   * for both.
   */
  readonly received?: Big;
  /** What the customer has written to it. */
  readonly note: string;
}

/**
 * Shared by preprocess and the confirmation: an order has to be reviewed here before it can be
 * confirmed.
 */
const payments = orders<Order>();

/**
 * The amount stays text here, because it can be read only once the card's currency is known. A
 * remark of 35 characters passes, one of 36 doesn't.
 */
const request = v.object({
  CardPaymentPreprocessRequest: v.object({
    sourceAccountId: v.string(),
    destinationAccountId: v.string(),
    transactionAmount: v.string(),
    remarks: v.pipe(v.string(), v.maxLength(35)),
    transferPurpose: v.optional(v.string()),
    subTransferPurpose: v.optional(v.string()),
    paymentScheduleType: v.picklist(['IMMEDIATE', 'FUTURE_DATE']),
    futureDatedTransaction: v.optional(v.object({ scheduleDate: v.pipe(v.string(), v.isoDate()) })),
    draweeId: v.optional(v.string()),
    beneficiaryAccountCurrencyCode: v.optional(v.string()),
    standingInstruction: v.optional(recurrence),
    quoteId: v.optional(v.string()),
  }),
});

/**
 * The rate and the order both find their two ends here, so a quote is made for the same choice of
 * accounts as the payment.
 */
const between = (call: ServiceCall, sent: { sourceAccountId: string; destinationAccountId: string }) => ({
  from: payerIn(sourcesOf(call), sent.sourceAccountId),
  to: oneOf(payableCards(call.customer), sent.destinationAccountId),
});

/**
 * Nothing is booked yet. Each check that throws does so before the review, so a refused order gets
 * no id.
 */
function preprocess(call: ServiceCall): Answer<'payments/cardPaymentPreprocess'> {
  const { CardPaymentPreprocessRequest: sent } = v.parse(request, call.body);
  const { customer } = call;
  const card = oneOf(payableCards(customer), sent.destinationAccountId);
  const note = sent.remarks;
  const received = amountOf(sent.transactionAmount, card.currency);
  const terms = termsOf(sent.futureDatedTransaction?.scheduleDate, sent.standingInstruction);
  // With a draweeId the source account isn't looked up, no debit is converted and no funds are
  // checked. The order goes straight to review after the check of the largest amount.
  if (sent.draweeId) {
    const from = oneOfDrawees(call, sent.draweeId);
    // Exactly the largest amount still passes.
    if (received.gt(mostFromOtherBanks(call.market)))
      throw new Refusal('TOO_MUCH', 'Other banks pay less than this at a time. Please pay in parts.');
    return { controlFlowId: payments.review(call, { ...terms, from, card, amount: received, note }) };
  }
  const parties = between(call, sent);
  // The customer types what the card is to receive; debitFor works back from it to what leaves the
  // source.
  const amount = debitFor(call, { ...parties, ...terms, quoteId: sent.quoteId }, received);
  const order = { ...terms, from: parties.from, card, amount, received, note };
  // Only a payment that is due has to be covered now. One for a later day passes the review even
  // if the account couldn't pay it today.
  if (isDue(terms.date)) customer.books.checkFunds(order.from, order.amount);
  return { controlFlowId: payments.review(call, order) };
}

/**
 * Used at the review and again at the booking, as the list can change in between.
 */
function oneOfDrawees({ customer }: ServiceCall, id: string): Drawee {
  const drawee = drawees(customer).all.find((one) => one.id === id);
  if (!drawee) throw new Refusal('NO_SUCH_ACCOUNT', 'This account is no longer on your list.');
  return drawee;
}

function book(
  call: ServiceCall,
  { from, card: to, amount, received, note, ...terms }: Order,
): Answer<'payments/cardPayment'> {
  const { books } = call.customer;
  // An empty note is dropped, so no comma is left hanging: 'May' gives 'Card payment, May', and ''
  // gives 'Card payment'.
  const description = ['Card payment', note].filter(Boolean).join(', ');
  if (!('kind' in from)) {
    // Called for its refusal only; the result isn't needed, as the order already holds the drawee.
    oneOfDrawees(call, from.id);
    const party = `${from.name}, ${from.bank.name}`;
    const payment = { from: party, to, amount, description };
    // A payment for a later day isn't posted and leaves the reference undefined, which steers the
    // next steps.
    const reference = isDue(terms.date) ? books.post(payment) : undefined;
    // After a posting only what follows it is planned; without one, the terms are planned as they
    // are. A monthly payment due today is posted and its next one planned, while a single payment
    // for next week is just planned.
    const next = reference ? nextOf(terms, terms.date) : terms;
    const id = books.newId();
    // Transfers know of no such account, and couldn't change it.
    if (next) books.scheduled.push({ id, ...payment, ...next, isOfService: true });
    // Without a posting the terms were planned above, so the S reference is made from the id of an
    // entry that exists.
    return { transactionReferenceId: reference ?? referenceFrom('S', id) };
  }
  const fields = { AMOUNT: decimalText(amount, from.currency), PAYMENTDETAILS: note };
  // The order matters: the available balance is read after payAndPlan has run, so a payment made
  // now is already taken off it.
  return {
    transactionReferenceId: payAndPlan(call, { from, to, amount, received, description }, terms, { fields }),
    sourceAccount: { sourceAccountAvailableBalance: decimalText(books.available(from), from.currency) },
  };
}

/** Customers pay their credit cards, from here or from accounts at other banks. */
export const cardPayments: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay a card',
      key: 'PAYTOCARD',
      shows: 'Which card do you want to pay?',
    },
    {
      group: 'Payments',
      label: 'Pay a card from any account',
      key: 'LUMORA_PAYCARD',
      shows: 'Pay a card',
      markets: ['HK'],
    },
  ],
  markets: {
    RU: {
      functionsEligible: { enablePayToCardEPP: true },
      featureRules: { suppressDateConversion: true, dateSeperator: '.' },
    },
    UK: { featureRules: { suppressDateConversion: false } },
    SG: { functionsEligible: { enablePayToCardEPP_M10: true } },
    HK: { functionsEligible: { enablePayToCardEPP_M11_2019: true } },
    PH: {
      functionsEligible: { payToCardOV: true },
      featureRules: {
        payToCardPurposes: [
          { id: '0001', text: 'My own spending', value: 'PERSONAL' },
          {
            id: '0002',
            text: 'For my family',
            value: 'FAMILY',
            POTListingSub: [
              { id: '0021', text: 'School', value: 'SCHOOL' },
              { id: '0010', text: 'Something else', value: 'OTHER' },
            ],
          },
          { id: '0010', text: 'Something else', value: 'OTHER' },
        ],
      },
    },
  },
  services: {
    'payments/getCardPaymentSourceAccounts': eligibility,
    'payments/cardPaymentRate': (call) => rateFor(call, between(call, accountsIn(call))),
    'payments/cardPaymentPreprocess': preprocess,
    'payments/cardPayment': protect('authentication/payToCard', (call) =>
      payments.confirm(call, (order) => book(call, order)),
    ),
  },
};
