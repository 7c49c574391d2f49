/*
 * Spreads purchases made with a debit card over monthly instalments: it lists them, prices them,
 * writes the agreement and books the plan. purchaseIn finds a purchase again at each step, so one
 * that has left the list is refused. The review has to come first, as it stores offer, purchase
 * and agreement in `conversions`, from which the booking takes them.
 */
import type Big from 'big.js';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { spreadablePurchases, spreadPurchase } from '#stand-ins/bank/books/debit-instalments';
import {
  chosenOf,
  notConvertible,
  type Offer,
  offersFor,
  scheduleOf,
} from '#stand-ins/bank/books/instalments';
import type { Account, Posting } from '#stand-ins/bank/books/records';
import { planView } from '#stand-ins/bank/card-loans';
import { orders } from '#stand-ins/bank/orders';
import { pdfBinary } from '#stand-ins/bank/pdf';
import { accountView, labelOf } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

const purchasesOf = ({ customer: { books }, market }: ServiceCall) => spreadablePurchases(books, market);

/**
 * The id comes from the path, except at booking, which passes the reference kept with the order.
 * The purchase is thus looked up anew before it is spread.
 */
function purchaseIn(call: ServiceCall, id = call.uri[0]): Posting {
  const purchase = purchasesOf(call).find(({ reference }) => reference === id);
  if (!purchase) throw notConvertible();
  return purchase;
}

/**
 * Purchases are negative in the books and offers want a positive amount: -240 is priced as 240.
 */
const offersOn = ({ account, amount }: Posting) => offersFor('purchase', account, amount.neg());

/**
 * Holds the very text that the customer was sent, so that the plan is booked with that agreement
 * and not with one written anew.
 */
interface Order {
  readonly offer: Offer;
  readonly purchase: Posting;
  readonly agreement: string;
}

const conversions = orders<Order>();

/**
 * chosenOf picks from offers priced just now, so the tenor in the request selects terms but cannot
 * set them. Everything below, agreement and reply alike, is taken from that one offer.
 */
async function review(call: ServiceCall): Promise<object> {
  const purchase = purchaseIn(call);
  const offer = chosenOf(offersOn(purchase), call.body['tenor']);
  const { card: account, amount, months, rate, instalment, total } = offer;
  const price = (one: Big) => moneyText(one, account.currency, call.market);
  const agreement = await pdfBinary('Agreement on instalments', [
    `Customer: ${call.customer.name}`,
    `Purchase: ${purchase.description}, ${price(amount)}`,
    `Paid back to, and by: ${labelOf(account)}`,
    `${months} monthly instalments of ${price(instalment)}`,
    `Interest: ${rate} percent a year`,
    'You can pay back the rest at any time.',
  ]);
  // Storing the order yields the id that the booking refers to. The agreement is finished by then,
  // as it is part of the order.
  return {
    controlFlowId: conversions.review(call, { offer, purchase, agreement }),
    userAgreement: agreement,
    ...planView(offer),
    totalRepaymentAmount: money(total, account),
    firstInstallmentDate: scheduleOf(offer)[0]?.dueOn,
  };
}

/** What was bought with a debit card, and is paid back to the bank in equal parts. */
export const debitInstalments: Answers = {
  rules: { functionsEligible: { isappRatingEnabledModule: { DEBIT_EPP_OFFER_AND_CONVERSION: true } } },
  ways: [
    {
      group: 'Borrowing',
      label: 'Instalments for your debit card',
      key: 'LUMORA_DEBITEPP',
      shows: 'What do you want to spread?',
    },
  ],
  services: {
    'debitepp/eligibleTransactions': (call) => ({
      transactions: purchasesOf(call).map(({ reference, description, date, amount, account }) => ({
        ...accountView(account),
        transactionId: reference,
        transactionDescription: description,
        transactionDate: date,
        transactionAmount: money(amount.neg(), account),
        currencyCode: account.currency,
      })),
    }),
    /** The smallest instalment first. */
    'debitepp/repaymentPlans': (call) => offersOn(purchaseIn(call)).map(planView).reverse(),
    'debitepp/loanReview': review,
    'debitepp/bookLoan': protect('authentication/DebitEppBooking', (call: ServiceCall) =>
      conversions.confirm(call, ({ offer, purchase, agreement }) => ({
        bookLoanReferenceId: spreadPurchase(
          call.customer.books,
          offer,
          purchaseIn(call, purchase.reference),
          agreement,
        ).id,
      })),
    ),
  },
};
