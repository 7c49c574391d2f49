/*
 * Answers the calls of three screens: listing a customer's certificates, booking a new one, and
 * withdrawing from one early. Booking and early withdrawal each run in steps, where figures are
 * first offered, then reviewed, then confirmed. The review step puts a typed order into reviewed
 * or broken, and the confirm step takes its order from there, so the amounts that are carried out
 * are the reviewed ones and not fields sent with the confirmation. Both confirm steps are wrapped
 * in protect where the forms are registered at the end.
 */
import type Big from 'big.js';
import { showDay } from '#base/days';
import type { StepAnswer } from '#bank/calls';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { notYours, oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { newMoneyOf } from '#stand-ins/bank/books/deposit-offers';
import {
  type CertificateWish,
  checkWish,
  frequencies,
  openTranches,
  roomIn,
  takeCertificate,
  termOf,
  trancheRate,
  unitIn,
} from '#stand-ins/bank/books/deposit-tranches';
import { certificatesOf, type Deposit, leastIn, payOut, payoutOf } from '#stand-ins/bank/books/deposits';
import type { Account } from '#stand-ins/bank/books/records';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { labelOf, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const group = 'certificateOfDeposit';
/**
 * The as const keeps the exact string as the type. Without it the template would widen to string,
 * and StepAnswer could no longer tell from typeof bookingScreen which form is meant.
 */
const listScreen = `${group}/codListDisplayScreen` as const;
const bookingScreen = `${group}/ktro_common_noForm` as const;
const breakScreen = `${group}/codEarlyBreakInput` as const;

type Recap = StepAnswer<typeof bookingScreen, 'getCodRecapScreen'>;

/**
 * A customer without certificates gets an empty codAccountInfo rather than a refusal. The uuid
 * given out here is what certificateIn later looks for in the fields of the early-withdrawal
 * steps.
 */
const list = ({ customer: { books }, market }: FormCall) => ({
  transID: 'navigateToCodListDisplay',
  codAccountInfo: certificatesOf(books).map((certificate) => ({
    uuid: certificate.id,
    accountName: certificate.name,
    accountNo: masked(certificate),
    balanceTitle: `${moneyText(books.balance(certificate), certificate.currency, market)}, ${certificate.term.rate}% a year until ${showDay(certificate.term.maturesOn)}`,
  })),
});

// A new one

function trancheIn({ customers, market, fields }: FormCall) {
  // Fields arrive as text, so months is turned into a string for the comparison: a tranche of 6
  // months matches the tenor "6". A trancheId, when there is one, decides alone; if it is missing
  // or empty, tenor and payment frequency must both match, and the first such tranche wins. The
  // frequency is compared by its English name because offer sends that name out.
  const { trancheId, tenor, interestPaymentFrequency } = fields;
  const tranche = openTranches(customers, market.currency).find(({ id, months, interestPaid }) =>
    trancheId
      ? id === trancheId
      : String(months) === tenor && frequencies[interestPaid].en === interestPaymentFrequency,
  );
  // The search runs over the tranches open at this moment, so one that was on offer earlier can be
  // gone by the time of the review.
  if (!tranche) throw new Refusal('NO_ROOM', 'This offer has ended. Please choose another.');
  return tranche;
}

/**
 * First booking step. It stores nothing, so a customer can ask for the offers again without
 * touching an order under review.
 */
function offer(call: FormCall) {
  const { customer, customers, market } = call;
  const { books } = customer;
  const { currency } = market;
  // The accounts are looked up before any offer is built, since an offer is of no use without an
  // account to pay from. The currency in the message is the market's.
  const payers = cashAccounts(call);
  if (payers.length === 0)
    throw new Refusal('NO_ACCOUNT', `You need a current or savings account in ${currency} for this.`);
  // Amounts leave as decimal text in the market's currency. The new money of a source account is
  // worked out from its relationship and the books, not from that account's own balance.
  return {
    transID: 'navigateToCODTranches',
    codTranchInfo: openTranches(customers, currency).map((tranche) => ({
      trancheId: tranche.id,
      tenor: tranche.months,
      interestRate: trancheRate(tranche, currency),
      interestPaymentFrequency: frequencies[tranche.interestPaid].en,
      minimumAmount: decimalText(leastIn(currency), currency),
      remainingTranchBar: decimalText(roomIn(tranche, customers, currency), currency),
      muiltipleUnitOfBookAmount: decimalText(unitIn(currency), currency),
    })),
    sourceAccounts: payers.map(({ id, relationship }) => ({
      accountId: id,
      freshFundAmount: decimalText(newMoneyOf(books, relationship, currency), currency),
    })),
  };
}

/**
 * Holds a wish between recap and book. What is stored is the resolved tranche, account and amount,
 * so book has no fields to parse again.
 */
const reviewed = orders<CertificateWish>();

/**
 * Shared by recap and book, so that the confirmation repeats the same three values as the review.
 * The amount is written in the currency of the paying account.
 */
const fieldsOf = (wish: CertificateWish): Recap => ({
  fieldInfoList: [
    { fieldName: 'depositAmount', fieldValue: decimalText(wish.amount, wish.from.currency) },
    { fieldName: 'tenor', fieldValue: String(wish.tranche.months) },
    { fieldName: 'maturityDate', fieldValue: termOf(wish).maturesOn },
  ],
});

/**
 * Second booking step: turns raw fields into a wish, has it checked, and only then keeps it for
 * book.
 */
function recap(call: FormCall) {
  const { customer, customers, fields } = call;
  // The account comes first because its currency is needed to read the amount. Choosing it from
  // cashAccounts limits the payer to the accounts that offer has listed by the same call.
  const from = oneOf(cashAccounts(call), fields['accountId']);
  const wish = { tranche: trancheIn(call), from, amount: amountOf(fields['depositAmount'], from.currency) };
  // The result is not used, so checkWish can object only by throwing. It has to stand before
  // review: a wish that it refuses then never becomes an order that could be confirmed.
  checkWish(customer.books, wish, customers);
  reviewed.review(call, wish);
  return { transID: 'navigateToCODRecap', ...fieldsOf(wish) };
}

/**
 * Last booking step. The certificate is taken inside the callback, which receives the wish kept by
 * recap, and the reference that comes back is shown with REFX in front.
 */
const book = (call: FormCall) =>
  reviewed.confirm(call, (wish) => ({
    transID: 'navigateToCODConfirm' as const,
    headerData: `REFX${takeCertificate(call.customer.books, wish, call.customers)}`,
    ...fieldsOf(wish),
  }));

// One that is ended before its time, or a part of it

const broken = orders<{ readonly certificate: Deposit; readonly amount: Big }>();

/**
 * All three early-withdrawal steps go through this lookup. As it searches the customer's own
 * certificates, an unknown uuid and one of another customer end in the same refusal.
 */
function certificateIn({ customer: { books }, fields }: FormCall): Deposit {
  const certificate = certificatesOf(books).find(({ id }) => id === fields['uuid']);
  if (!certificate) throw new Refusal('NO_CERTIFICATE', 'You no longer have this certificate.');
  return certificate;
}

/** Where the money has come from. */
const payOutAccount = ({ term }: Deposit): Account => {
  // A term can lack this account. In breakEarly this runs while the arguments for payOut are
  // gathered, so the refusal comes before any money moves.
  if (!term.payOutTo) throw new Refusal('NO_ACCOUNT', 'No account is there to get the money.');
  return term.payOutTo;
};

function askHowMuch(call: FormCall) {
  const certificate = certificateIn(call);
  const { currency } = certificate;
  const principal = call.customer.books.balance(certificate);
  return {
    transID: 'navigateToCodEarlyBreakInput',
    selectedSrcAcct: { currSymbol: currency, trancheName: labelOf(certificate) },
    principal: decimalText(principal, currency),
    mostInPart: decimalText(principal.minus(leastIn(currency)), currency),
  };
}

function reviewBreak(call: FormCall) {
  const certificate = certificateIn(call);
  const { currency, id } = certificate;
  const amount = amountOf(call.fields['principalWithdrawalAmount'], currency);
  // Interest and total are worked out before the order is kept, so if payoutOf throws, there is
  // nothing new to confirm. The order itself holds just certificate and amount; the interest shown
  // here is not stored with it.
  const { interest, total } = payoutOf(call.customer.books, certificate, amount);
  broken.review(call, { certificate, amount });
  return {
    transID: 'navigateToCodEarlyBreakRecap',
    uuid: id,
    principalWithdrawalAmount: decimalText(amount, currency),
    interestAmount: decimalText(interest, currency),
    totalAmount: decimalText(total, currency),
    accountId: payOutAccount(certificate).id,
  };
}

const breakEarly = (call: FormCall) =>
  broken.confirm(call, ({ certificate, amount }) => {
    const { currency } = certificate;
    // The confirmation sends a uuid of its own. It must lead to the very object that was reviewed,
    // compared by reference, so an order reviewed for one certificate cannot be confirmed under
    // another. If the certificate is gone by now, certificateIn refuses first.
    if (certificateIn(call) !== certificate) throw notYours();
    const reference = payOut(call.customer.books, certificate, payOutAccount(certificate), amount);
    return {
      transID: 'navigateToCodEarlyBreakConfirm',
      selectedSrcAcct: { currSymbol: currency, trancheName: reference },
      principalWithdrawalAmount: decimalText(amount, currency),
    };
  });

/**
 * Both name lists below are mapped from this one array, so the English and the Chinese name of a
 * frequency stand at the same position.
 */
const frequencyNames = Object.values(frequencies);

/** Certificates of deposit on design-system pages. */
export const depositTranches: Answers = {
  rules: {
    featureRules: {
      'ktrefresh-certificate-of-deposit': {
        interestPaymentFreqEN: frequencyNames.map(({ en }) => en),
        interestPaymentFreqCN: frequencyNames.map(({ zh }) => zh),
      },
    },
  },
  markets: {
    HK: {
      texts: {
        postlogin: {
          ManageCOD_Page200: {
            Txt_ManageCOD_content1:
              'The deposit is yet to mature. Within 14 days of its booking you keep what it has earned. After that, money that you withdraw has earned 0.5% a year.',
          },
          bookCertificate: {
            Txt_EarlyBreak:
              'You withdraw money before the certificate matures. Within 14 days you keep what it has earned. After that, it has earned 0.5% a year.',
          },
        },
      },
    },
  },
  ways: [
    {
      group: 'Accounts',
      label: 'My certificates of deposit',
      key: 'LUMORA_KTREFRESH_CERTIFICATE_OF_DEPOSIT_MANAGE',
      shows: 'Certificates of deposit',
      markets: ['HK'],
    },
    {
      group: 'Accounts',
      label: 'Book a certificate of deposit',
      key: 'LUMORA_KTREFRESH_CERTIFICATE_OF_DEPOSIT_BOOKING',
      shows: 'Interest payment options',
      markets: ['HK'],
    },
  ],
  documents: {
    '/public/certificate-of-deposit-fact-sheet': publicPage(
      'Fact sheet: certificates of deposit',
      'The bank owes you what you have put in, and pays the interest that you have agreed on. It does so in the way that you have chosen: regularly, or all at the end.',
    ),
    '/public/deposit-products': publicPage(
      'Our deposits',
      'Time deposits take any money that you have with us. Certificates of deposit take money that is new to us, and earn more.',
    ),
  },
  forms: {
    [listScreen]: { '': list },
    [bookingScreen]: {
      getTranchesList: offer,
      getCodRecapScreen: recap,
      getCodConfirmScreen: protect(bookingScreen, book),
    },
    [breakScreen]: {
      getCodEarlyBreakScreen: askHowMuch,
      getCodEarlyBreakRecapScreen: reviewBreak,
      getCodEarlyBreakConfirmScreen: protect(breakScreen, breakEarly),
    },
  },
};
