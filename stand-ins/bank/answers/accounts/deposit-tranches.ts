import type Big from 'big.js';
import type { Decimal } from '#base/money';
import type {
  BookedCertificate,
  Certificate,
  CertificateList,
  EarlyBreak,
  EarlyBreakRecap,
  FieldList,
  TrancheList,
  Withdrawal,
} from '#domains/accounts/deposit-tranches/records';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { cashAccounts, oneOf } from '#stand-ins/bank/books/cash-accounts';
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
import {
  certificatesOf,
  type Deposit,
  depositWith,
  leastIn,
  payOut,
  payoutOf,
} from '#stand-ins/bank/books/deposits';
import type { Account } from '#stand-ins/bank/books/records';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { accountView, labelOf, masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

const group = 'certificateOfDeposit';
const bookingScreen = `${group}/ktro_common_noForm`;
const breakScreen = `${group}/codEarlyBreakInput`;

/** What a step answers, beside what the bank adds to each reply. */
type Fields<Reply> = Omit<Reply, 'status'>;

const decimal = (amount: Big, currency: string) => decimalText(amount, currency) as Decimal;

/** Both reports name a reference in the same way. */
const headerWith = (reference: string) => `REFX${reference}`;

const certificateRecord = ({ customer: { books } }: FormCall, certificate: Deposit): Certificate => {
  const { id, name, currency, term } = certificate;
  return {
    uuid: id,
    accountName: name,
    accountNo: masked(certificate),
    currencyCode: currency,
    balance: decimal(books.balance(certificate), currency),
    interestRate: term.rate,
    interestPaymentFrequency: frequencies[term.interestPaid].en,
    valueDate: term.openedOn,
    maturityDate: term.maturesOn,
  };
};

const list = (call: FormCall): Fields<CertificateList> => ({
  transID: 'navigateToCodListDisplay',
  codAccountInfo: certificatesOf(call.customer.books).map((one) => certificateRecord(call, one)),
});

// A new one

function trancheIn({ customers, market, fields }: FormCall) {
  const tranche = openTranches(customers, market.currency).find(({ id }) => id === fields['trancheId']);
  if (!tranche) throw new Refusal('NO_ROOM', 'This offer has ended. Please choose another.');
  return tranche;
}

function offer(call: FormCall): Fields<TrancheList> {
  const { customer, customers, market } = call;
  const { books } = customer;
  const { currency } = market;
  const payers = cashAccounts(call);
  if (payers.length === 0)
    throw new Refusal('NO_ACCOUNT', `You need a current or savings account in ${currency} for this.`);
  return {
    transID: 'navigateToCODTranches',
    codTranchInfo: openTranches(customers, currency).map((tranche) => ({
      trancheId: tranche.id,
      tenor: tranche.months,
      interestRate: trancheRate(tranche, currency),
      interestPaymentFrequency: frequencies[tranche.interestPaid].en,
      currencyCode: currency,
      minimumAmount: decimal(leastIn(currency), currency),
      remainingTranchBar: decimal(roomIn(tranche, customers, currency), currency),
      muiltipleUnitOfBookAmount: decimal(unitIn(currency), currency),
    })),
    sourceAccounts: payers.map((account) => ({
      ...accountView(account),
      currentBalanceAmount: decimal(books.available(account), currency),
      freshFundAmount: decimal(newMoneyOf(books, account.relationship, currency), currency),
    })),
  };
}

const reviewed = orders<CertificateWish>();

const fieldsOf = (wish: CertificateWish): Pick<FieldList, 'fieldInfoList'> => ({
  fieldInfoList: [
    { fieldName: 'depositAmount', fieldValue: decimalText(wish.amount, wish.from.currency) },
    { fieldName: 'tenor', fieldValue: String(wish.tranche.months) },
    { fieldName: 'maturityDate', fieldValue: termOf(wish).maturesOn },
  ],
});

function recap(call: FormCall): Fields<FieldList> {
  const { customer, customers, fields } = call;
  const from = oneOf(cashAccounts(call), fields['accountId']);
  const wish = { tranche: trancheIn(call), from, amount: amountOf(fields['depositAmount'], from.currency) };
  checkWish(customer.books, wish, customers);
  reviewed.review(call, wish);
  return { transID: 'navigateToCODRecap', ...fieldsOf(wish) };
}

const book = (call: FormCall): Fields<BookedCertificate> =>
  reviewed.confirm(call, (wish) => ({
    transID: 'navigateToCODConfirm',
    headerData: headerWith(takeCertificate(call.customer.books, wish, call.customers)),
    ...fieldsOf(wish),
  }));

// One that is ended before its time, or a part of it

const broken = orders<{ readonly certificate: Deposit; readonly amount: Big }>();

const certificateIn = ({ customer: { books }, fields }: FormCall) =>
  depositWith(books, fields['uuid'], certificatesOf(books));

/** Where the money has come from. */
const payOutAccount = ({ term }: Deposit): Account => {
  if (!term.payOutTo) throw new Refusal('NO_ACCOUNT', 'No account is there to get the money.');
  return term.payOutTo;
};

function askHowMuch(call: FormCall): Fields<EarlyBreak> {
  const certificate = certificateIn(call);
  const { currency } = certificate;
  const principal = call.customer.books.balance(certificate);
  return {
    transID: 'navigateToCodEarlyBreakInput',
    principal: decimal(principal, currency),
    mostInPart: decimal(principal.minus(leastIn(currency)), currency),
    paidTo: labelOf(payOutAccount(certificate)),
  };
}

function reviewBreak(call: FormCall): Fields<EarlyBreakRecap> {
  const certificate = certificateIn(call);
  const { currency } = certificate;
  const amount = amountOf(call.fields['principalWithdrawalAmount'], currency);
  const { interest, total } = payoutOf(call.customer.books, certificate, amount);
  broken.review(call, { certificate, amount });
  return {
    transID: 'navigateToCodEarlyBreakRecap',
    principalWithdrawalAmount: decimal(amount, currency),
    interestAmount: decimal(interest, currency),
    totalAmount: decimal(total, currency),
  };
}

const breakEarly = (call: FormCall): Fields<Withdrawal> =>
  broken.confirm(call, ({ certificate, amount }) => {
    const { currency } = certificate;
    const reference = payOut(call.customer.books, certificate, payOutAccount(certificate), amount);
    return {
      transID: 'navigateToCodEarlyBreakConfirm',
      selectedSrcAcct: { currSymbol: currency, trancheName: labelOf(certificate) },
      principalWithdrawalAmount: decimal(amount, currency),
      headerData: headerWith(reference),
    };
  });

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
    [`${group}/codListDisplayScreen`]: list,
    [bookingScreen]: stepsBy({
      getTranchesList: offer,
      getCodRecapScreen: recap,
      getCodConfirmScreen: protect(bookingScreen, book),
    }),
    [breakScreen]: stepsBy({
      getCodEarlyBreakScreen: askHowMuch,
      getCodEarlyBreakRecapScreen: reviewBreak,
      getCodEarlyBreakConfirmScreen: protect(breakScreen, breakEarly),
    }),
  },
};
