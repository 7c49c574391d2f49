/*
 * Sells certificates of deposit and shows what customers hold and have ordered. An order takes two
 * calls: the preprocess step reads and checks what was sent, keeps it as a draft and returns a
 * controlFlowId, and the confirmation, which stands behind a proof of its own, places that draft.
 * Both steps and the order lists build their answers with the same view, so a draft and a placed
 * order look alike. Amounts are reckoned as Big and turned into text for their currency only at
 * the end.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, type Day, daysBetween, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { type Books, notYours, oneOf } from '#stand-ins/bank/books/books';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  beginsOn,
  type Certificate,
  type CertificateDraft,
  certificateOf,
  type CertificateOrder,
  certificateOrdersIn,
  certificates,
  checkCertificateOrder,
  dueFor,
  feeOf,
  isOpen,
  lackingFor,
  maturityOf,
  offerFor,
  placeCertificateOrder,
} from '#stand-ins/bank/books/certificates-of-deposit';
import { concentrationIn } from '#stand-ins/bank/books/concentration';
import { vcStatusOf } from '#stand-ins/bank/books/investor-status';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

/**
 * The keys are what the document link carries as its type, the values are the words in the title
 * of the PDF. A type that is not listed here ends in a 404.
 */
const papers: Readonly<Record<string, string>> = { Prospectus: 'Prospectus', Termsheet: 'Term sheet' };

/** They are all issued here. */
const stockMarket = 'OTC';

/**
 * Shared by the list of open certificates and by the details of one, which add their own fields to
 * it.
 */
const offerView = ({ name, currency, rate, minimum, lastDay }: Certificate) => ({
  securityName: name,
  yieldRate: rate,
  minimumSubscriptionAmount: decimalText(minimum, currency),
  ipoEndDate: lastDay,
});

const describe = (certificate: Certificate) => ({
  ...offerView(certificate),
  currencyCode: certificate.currency,
  productRiskRating: String(certificate.risk),
  originalTenure: certificate.months,
  valueDate: beginsOn(certificate),
  maturityDate: maturityOf(certificate),
  couponFrequency: String(certificate.times),
  seniorityOfDebt: certificate.rank,
});

const accountView = (account: Account) => ({
  currencyCode: account.currency,
  displayAccountName: account.name,
  displayAccountNumber: masked(account),
});

/**
 * Measures the draft against what the customer already has. The result is a list of categories,
 * each with its own verdict.
 */
const concentrationOf = (books: Books, { certificate, nominal }: CertificateDraft) => {
  // The codes of everything from the same issuer, the certificate's own among them, so that
  // concentrationIn can count an issuer's certificates together.
  const siblings = certificates()
    .filter(({ issuer }) => issuer === certificate.issuer)
    .map(({ code }) => code);
  return concentrationIn(books, { ...certificate, siblings }, nominal);
};

/**
 * Takes a draft as well as a placed order: a draft has no date yet and shows today's. The amount
 * to top up and the concentration are worked out from the books at each call, so for a placed
 * order they tell how things stand now, not on the day it was placed.
 */
function orderView(books: Books, order: CertificateDraft & Partial<CertificateOrder>) {
  const { certificate, nominal, account, cash, isOffered } = order;
  const { currency } = certificate;
  // One failed category is enough to mark the whole order as concentrated.
  const isConcentrated = concentrationOf(books, order).some(({ categoryResult }) => categoryResult === 'F');
  return {
    securityName: certificate.name,
    investmentAmount: decimalText(nominal, currency),
    investmentAmountCurrencyCode: currency,
    tradeAccount: accountView(account),
    settlementAccount: accountView(cash),
    ipoEndDate: certificate.lastDay,
    valueDate: beginsOn(certificate),
    transactionDate: order.date ?? today(),
    askPrice: decimalText(new Big(100), currency),
    yieldRate: certificate.rate,
    settlmentAmount: decimalText(dueFor(order), cash.currency),
    settlmentAmountCurrencyCode: cash.currency,
    topUpAmount: decimalText(lackingFor(books, order), cash.currency),
    orderType: 'IPO',
    serviceFeeRate: feeOf(order),
    transactionClassificationIndicator: isOffered ? 'SOLICITED' : 'UNSOLICITED',
    transactionSuitabilityIndicator: isConcentrated ? 'CONCENTRATED' : 'SUITABLE',
  };
}

/** The next day on which it pays interest: counted back from its end. */
function nextInterest(certificate: Certificate): Day | undefined {
  // Counting from the end keeps the last payment on the day of maturity, whatever day the
  // certificate began.
  const end = maturityOf(certificate);
  // On its last day a certificate still has a payment to come, so only an end before today gives
  // none.
  if (end < today()) return undefined;
  // The months between two payments: 4 times a year gives 3. With 0 times, interest comes once, at
  // the end, and the step is the whole term, which also avoids a division by 0.
  const step = certificate.times === 0 ? certificate.months : 12 / certificate.times;
  let next = end;
  // Goes back as long as the earlier day is still ahead. With an end on 15 December, a step of 3
  // months and today 1 July, it moves to 15 September and stops there, as 15 June is over. A
  // payment that falls on today is passed over for the one after it, unless today is the end
  // itself.
  while (addMonths(next, -step) > today()) next = addMonths(next, -step);
  return next;
}

/** Whoever holds one has bought it when it was issued, at 100. */
const holdingView = (certificate: Certificate, units: Big) => ({
  securityCode: certificate.code,
  securityName: certificate.name,
  securityCurrencyCode: certificate.currency,
  nominalAmount: decimalText(units.times(100), certificate.currency),
  averageUnitCost: decimalText(new Big(100), certificate.currency),
  referencePrice: decimalText(certificate.price, certificate.currency),
  referencePriceCurrency: certificate.currency,
  unrealizedGainOrLossPercentage: certificate.price.minus(100).toFixed(),
  nextCouponDate: nextInterest(certificate),
  maturityDate: maturityOf(certificate),
  remainingTenure: daysBetween(today(), maturityOf(certificate)),
});

/**
 * The first part of the path names the account, and it is looked up among this customer's
 * investment accounts alone.
 */
const investmentAccount = ({ customer, uri: [id] }: ServiceCall) =>
  oneOf(customer.books.accounts('investment'), id);

const placedView = (books: Books, order: CertificateOrder) => ({
  ...orderView(books, order),
  orderId: order.reference,
});

/**
 * The pages know the categories by these codes. preprocess swaps the name for the code, so a new
 * category needs an entry here.
 */
const categoryCodes = { SINGLE_PRODUCT: '1', PRODUCT_CATEGORY: '2', ISSUER: '3' } as const;

/**
 * Holds the drafts between preprocess and confirm. The confirmation works on the draft kept here
 * and doesn't read the order from the request again.
 */
const reviewed = orders<CertificateDraft>();
const sent = v.object({
  securityCode: v.string(),
  investmentAmount: v.string(),
  accountId: v.string(),
  settlementAccountId: v.string(),
  offerId: v.optional(v.string()),
});

/**
 * The first step of an order: it places nothing, but everything the customer sees before he agrees
 * is worked out here.
 */
function preprocess(call: ServiceCall): Answer<'ecd/ecdTradePreprocess'> {
  const { customer, body } = call;
  const { books } = customer;
  const wanted = v.parse(sent, body);
  const certificate = certificateOf(wanted.securityCode);
  // Both accounts are picked from lists that belong to this customer, and the amount is read in
  // the currency of the certificate. isOffered becomes true only if the offer is found and is for
  // this very certificate; an order without an offer, or with one for another certificate, counts
  // as unsolicited.
  const draft: CertificateDraft = {
    certificate,
    nominal: amountOf(wanted.investmentAmount, certificate.currency),
    account: oneOf(books.accounts('investment'), wanted.accountId),
    cash: oneOf(settlementAccounts(call), wanted.settlementAccountId),
    isOffered: offerFor(books, wanted.offerId)?.ecdOffer === certificate.code,
  };
  // Its result is not used, so it can stop an order only by throwing. It has to come before the
  // review, or a draft that fails would already have a controlFlowId to confirm.
  checkCertificateOrder(draft);
  const concentration = concentrationOf(books, draft);
  const single = concentration.find(({ category }) => category === 'SINGLE_PRODUCT');
  // The wealth at which this amount would be just the allowed share in a single product, with the
  // threshold read as a percentage: 50,000 at a threshold of 20 needs 250,000. Without that
  // category, there is no figure and liquidNetWorthInfo is left undefined.
  const least = single && draft.nominal.times(100).div(single.thresholdAdjustmentAmount);
  return {
    ...orderView(books, draft),
    controlFlowId: reviewed.review(call, draft),
    concentrationItems: concentration.map(({ category, ...item }) => ({
      ...item,
      categoryCode: categoryCodes[category],
    })),
    liquidNetWorthInfo: least && {
      currencyCode: certificate.currency,
      liquidNetWorth: decimalText(least, certificate.currency),
    },
    vcStatus: vcStatusOf(customer),
  };
}

/**
 * The second step, reached only through protect in the table of services below.
 */
const confirm = (call: ServiceCall): Answer<'ecd/ecdTradeConfirmation'> =>
  reviewed.confirm(call, (draft) => {
    const { books } = call.customer;
    // Placing can come to nothing without throwing. The answer is then built from the draft and
    // says REJECTED, so the customer still sees what he had asked for.
    const order = placeCertificateOrder(books, draft);
    return { ...orderView(books, order ?? draft), orderStatus: order ? 'PLACED' : 'REJECTED' };
  });

/** Behind the last page of what lies in an account, the next one begins at 0. */
const untilZero = <Page extends { readonly nextStartIndex?: string }>(page: Page) => ({
  ...page,
  nextStartIndex: page.nextStartIndex ?? '0',
});

/**
 * Shared by both entries, which open the same page. The second one adds an offer id, which later
 * decides whether the order counts as offered.
 */
const way = { group: 'Wealth', key: 'CERTIFICATESDEPOSIT', shows: 'Certificates of deposit' } as const;

/** Customers lend money to banks for a fixed time. */
export const certificatesOfDeposit: Answers = {
  ways: [
    { ...way, label: 'Certificates of deposit' },
    { ...way, label: 'An offer for a certificate', params: { offerId: 'CD-2026-12' } },
  ],
  services: {
    // All customers can order the same.
    'ecd/checkAccountStatus': ({ query }) =>
      paged(
        'investmentDetails',
        certificates()
          .filter(isOpen)
          .toSorted((one, other) => Number(other.rate) - Number(one.rate))
          .map((one) => ({
            ...offerView(one),
            securityCode: one.code,
            stockMarket,
            securityCurrencyCode: one.currency,
          })),
        query,
      ),
    'ecd/getCredIPO': ({ body }) => ({ investmentDetails: describe(certificateOf(body.securityCode)) }),
    'ecd/getInproccessOrderList': (call) => {
      // Lists the orders of the one account named in the path, while the details below search all
      // accounts.
      const { books } = call.customer;
      const found = certificateOrdersIn(books, investmentAccount(call));
      return untilZero(
        paged(
          'investmentDetails',
          found.map((order) => placedView(books, order)),
          call.query,
        ),
      );
    },
    'ecd/getInproccessOrderDetail': ({ customer: { books }, uri: [orderId] }) => {
      // Only the reference is known here, so the orders of all his investment accounts are
      // searched. A reference from another customer is not among them and is answered like one
      // that doesn't exist.
      const order = books
        .accounts('investment')
        .flatMap((account) => certificateOrdersIn(books, account))
        .find(({ reference }) => reference === orderId);
      if (!order) throw notYours();
      return placedView(books, order);
    },
    'ecd/getSettlementAccoutsList': (call) => ({
      settlementAccount: settlementAccounts(call)
        .filter(({ currency }) => currency === call.query.get('currencyCode'))
        .map(({ id, currency }) => ({ settlementAccountId: id, settlementAccountCurrencyCode: currency })),
    }),
    'ecd/getExsitHoldingList': (call) => {
      // Holdings of other kinds share the same books, and those whose code is no certificate's are
      // dropped. The quantity counts units of 100: 50 of them are a nominal of 5,000. As the cost
      // is 100 too, a price of 98.5 is a loss of 1.5 percent without further division.
      const held = call.customer.books.holdings(investmentAccount(call)).flatMap(({ code, quantity }) => {
        const certificate = certificates().find((one) => one.code === code);
        return certificate ? [holdingView(certificate, quantity)] : [];
      });
      // Pages are cut after the filtering, so that they count certificates and not all holdings.
      return untilZero(paged('investmentDetails', held, call.query));
    },
    'ecd/getOfferDetail': ({ customer: { books }, body }) => offerFor(books, body.offerId) ?? {},
    'ecd/customerSpecialCategoryCheck': ({ customer }) => ({
      customerSpecialCategoryFlag: vcStatusOf(customer) === 'Y',
    }),
    'ecd/ecdTradePreprocess': preprocess,
    'ecd/ecdTradeConfirmation': protect('authentication/ecd', confirm),
  },
  documents: {
    '/certificate-documents': (request) => {
      const { searchParams } = new URL(request.url);
      const certificate = certificateOf(searchParams.get('securityCode'));
      // A link without a type looks up the empty text, which is no key in papers, and so gets the
      // same 404 as an unknown type.
      const paper = papers[searchParams.get('type') ?? ''];
      if (!paper) return new Response(null, { status: 404 });
      return pdfOf(`${certificate.name}: ${paper}`, [
        `Issued by ${certificate.issuer}, for ${certificate.months} months at ${certificate.rate}% a year`,
        `Risk rating ${certificate.risk} of 6`,
        'A certificate is paid back only as long as its issuer can pay.',
      ]);
    },
  },
  // What the offers of this bank are about.
  rules: {
    texts: { 'certificates-of-deposit': { eCD: { Txt_Offer: 'For you without a fee until {date}' } } },
  },
  markets: { HK: { functionsEligible: { ecd: { isVCRestulSupported: true } } } },
};
