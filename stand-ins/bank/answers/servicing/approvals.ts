/*
 * Serves the screen on which a customer looks through prepared orders and approves or declines
 * them. The orders come from the books; describe turns one into the entry that the app shows, both
 * for the list and when a single order is refreshed. Reading a document, refreshing a price and
 * deciding all act on the order itself, so a later list is built from the new state. Approving
 * needs the terms accepted beforehand, which is remembered per customer and apart from the orders.
 */
import type { Answer, EntryOf } from '#bank/calls';
import type { Answers } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import {
  approve,
  decline,
  hasExpired,
  orderOf,
  preparedFor,
  type PreparedOrder,
  receivedFor,
  settlesOn,
} from '#stand-ins/bank/books/approvals';
import { followMarket } from '#stand-ins/bank/books/currency-orders';
import type { Customer } from '#stand-ins/bank/books/customers';
import { security } from '#stand-ins/bank/books/prices';
import type { Account, Payee } from '#stand-ins/bank/books/records';
import { markets } from '#stand-ins/bank/markets';
import { pdfBinary, pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What the app knows each kind of order by. */
const products: Readonly<Record<PreparedOrder['product'], string>> = {
  transfer: 'FT',
  fund: 'MF',
  trade: 'FXT',
  watch: 'FXOW',
  instalments: 'IPP',
  deposit: 'BQ',
  terms: 'DOC',
  bonds: 'RA',
};

/**
 * A decision comes before the clock: an order approved in time stays '3' after its expiry has
 * passed, and only an undecided one turns from '2' to '5'.
 */
const statusOf = (order: PreparedOrder) => {
  if (order.decision) return order.decision.isApproved ? '3' : '4';
  return hasExpired(order) ? '5' : '2';
};

type Item = EntryOf<Answer<'transactionCorner/getTransactionsV2'>['linkedDocumentDetails']>;

/**
 * A payee has no currency field, so the check with in tells the two apart, and a payee goes out
 * with an empty currencyCode.
 */
const sideOf = (account: Account | Payee, amount?: string) => ({
  productCode: account.kind,
  displayAccountNumber: masked(account),
  currencyCode: 'currency' in account ? account.currency : '',
  amount,
});

function describe(order: PreparedOrder, customer: Customer): Item {
  // As long as no price has been shown, priceShown is undefined and the rate fields carry empty
  // text.
  const { product, description, from, to, amount, priceShown = '', decision, fund, plan, expiresAt } = order;
  const sent = from && amount && decimalText(amount, from.currency);
  const received = receivedFor(order);
  const sourceAccount = from && sideOf(from, sent);
  // What arrives is counted in the currency of the destination, so it can be written only for an
  // account; a payee gets no amount.
  const destinationAccount =
    to && sideOf(to, received && 'currency' in to ? decimalText(received, to.currency) : undefined);
  // Sections that belong to one kind of order are undefined for the others, so a single shape
  // serves the whole list. The last update is the time of the decision, else the expiry once that
  // has passed, else the preparation. A payee's name takes the place of the customer's. For a
  // half-approved order isPartiallyApproved is true until there is a decision, and false from then
  // on.
  return {
    productReference: products[product],
    transaction: {
      transactionDescription: description,
      transactionPostingStatus: statusOf(order),
      transactionAmount: sent,
      transactionExpirationTimeStamp: expiresAt.toISOString(),
    },
    orderDetails: {
      orderReferenceNumber: order.reference,
      orderTimeStamp: order.preparedAt.toISOString(),
      documentStatusUpdateTimeStamp: (
        decision?.at ?? (hasExpired(order) ? expiresAt : order.preparedAt)
      ).toISOString(),
      reasonText: decision?.reason,
    },
    sourceAccount,
    destinationAccount,
    customer: { customerName: to && !('currency' in to) ? to.name : customer.name },
    documentDetails: order.documents.map((documentDescription, place) => ({
      documentDescription,
      documentViewStatus: order.read.has(place) ? 'VIEWED' : 'NOT_VIEWED',
    })),
    fundOrders: fund ? [{ transactionType: 'BUY', productName: security(fund).name }] : undefined,
    jointAccount: order.isHalfApproved ? { isPartiallyApproved: !decision } : undefined,
    instalmentBooking: plan && {
      numberOfInstalments: plan.months,
      instalmentAmount: decimalText(plan.instalment, plan.card.currency),
    },
    bellquayBooking:
      product === 'deposit' && from
        ? { displayBellquayNumber: masked(from), interestRate: priceShown }
        : undefined,
    fxTrade:
      product === 'trade'
        ? {
            buySellIndicator: 'SELL',
            valueDate: settlesOn(order),
            settlementForeignExchangeRate: priceShown,
          }
        : undefined,
    fxOrderWatch:
      product === 'watch' && sourceAccount && destinationAccount
        ? {
            buySellIndicator: 'BUY',
            transactionClassificationIndicator: 'Own savings',
            fxOrderLeg: [
              {
                targetRate: priceShown,
                expiryDate: expiresAt.toISOString().slice(0, 10),
                valueDate: '0001-01-01',
                sourceAccount,
                destinationAccount,
              },
            ],
          }
        : undefined,
  };
}

/**
 * Each service below is wrapped in this, the reading ones included, so a new one has to be wrapped
 * too if it is to stand behind the same step.
 */
const inCorner = openedBy('authentication/TransactionCorner');

/** Whether he has accepted the terms under which he decides here. */
const terms = remember((_: Customer) => ({ areAccepted: false }));

/** From now on today's price is the one that he has seen. What is decided keeps its own. */
const refresh = inCorner(({ customer, uri: [reference] }) => {
  const order = orderOf(customer, reference);
  // Written before describe runs, because describe reads priceShown from the order. An order
  // without a price gets undefined here and appears with empty text.
  if (!order.decision) order.priceShown = order.price?.[1];
  return describe(order, customer);
});

const papers = {
  Terms_of_approvals: 'Terms for approvals',
  Dual_currency_deposit_risks: 'Risks of the dual currency deposit',
  Dual_currency_deposit_fees: 'Fees of the dual currency deposit',
};
/**
 * Markets may share a locale; the set leaves one document path for each paper and locale.
 */
const locales = new Set(markets.flatMap((market) => market.locales));

/** Orders that wait for the customer's yes, and the companies that have it. */
export const approvals: Answers = {
  ways: [{ group: 'Services', label: 'Approvals', key: 'TRANSACTIONCORNER', shows: 'Approvals' }],
  markets: {
    HK: { functionsEligible: { ifDateFormat: true } },
    SG: { featureRules: { isLumoraApprovalsEnabled: true } },
  },
  documents: Object.fromEntries(
    Object.entries(papers).flatMap(([name, title]) =>
      [...locales].map((locale) => [
        `/QVRWEB/QVJ/transactioncorner/${name}_${locale}.pdf`,
        () =>
          pdfOf(title, ['What you approve is carried out as it stands.', 'Please read all documents first.']),
      ]),
    ),
  ),
  services: {
    'transactionCorner/getTransactionsV2': inCorner(({ customer, body }) => {
      if (body['isNewRequest'] !== 'true') throw new Refusal('BAD_REQUEST', 'There is no such list.');
      return { linkedDocumentDetails: preparedFor(customer).map((order) => describe(order, customer)) };
    }),
    'transactionCorner/getDocumentV2': inCorner(async ({ customer, query }) => {
      const order = orderOf(customer, query.get('orderReferenceNumber'));
      // The index is the place in order.documents, the same number that describe looks up in
      // order.read. Text that is no number becomes NaN, finds no title and ends in the 404.
      const place = Number(query.get('documentIndex'));
      const title = order.documents[place];
      if (!title) throw new Refusal('NO_SUCH_DOCUMENT', 'This order has no such document.', { status: 404 });
      // Marked only after the title was found, so this adds no place without a document. From then
      // on describe reports the document as VIEWED.
      order.read.add(place);
      return { pdfBinary: await pdfBinary(title, [order.description]) };
    }),
    'transactionCorner/getBellquayDetailsV2': refresh,
    'transactionCorner/getCurrencyExChangeDetail': refresh,
    'transactionCorner/getTermAndConditionSatus': inCorner(({ customer }) => ({
      termAndConditionStatus: terms(customer).areAccepted ? 'Y' : 'N',
    })),
    'transactionCorner/updateTermAndConditionSatus': inCorner(({ customer, body }) => {
      // Anything but 'Y' takes an earlier acceptance back.
      terms(customer).areAccepted = body['termAndConditionStatus'] === 'Y';
      return {};
    }),
    'transactionCorner/approveTransaction': inCorner(({ customer, body }) => {
      // Asked before the order is fetched, so a refusal here leaves it as it was.
      if (!terms(customer).areAccepted) throw new Refusal('TERMS_REQUIRED', 'Please accept the terms first.');
      const order = orderOf(customer, body['orderReferenceNumber']);
      approve(order, body['price']);
      // Comes after approve, so a watch order whose approval throws doesn't get here.
      if (order.product === 'watch') followMarket(customer);
      return { orderReferenceNumber: order.reference };
    }),
    'transactionCorner/declineTransaction': inCorner(({ customer, body }) => {
      // Saying no doesn't depend on the terms.
      const order = orderOf(customer, body['orderReferenceNumber']);
      decline(order, body['reasonText']);
      return { orderReferenceNumber: order.reference };
    }),
  },
};
