/*
 * Gets money into a customer's account from other banks, and pays what others ask of him. There
 * are three such ways: a debit from a payer on his list, a single pull from whoever a number
 * belongs to, and the approval of an open request. Each goes in two steps: the review checks what
 * was sent and puts an order by under a controlFlowId, and the confirmation gets that order back,
 * requires a signature over its amount and books it. What is booked therefore comes from the
 * reviewed order and not from the second request. The payers and the open requests are lists that
 * these steps change in place.
 */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf } from '#stand-ins/bank/books/amounts';
import { type Bank, banks, bankWithCode, localBanks } from '#stand-ins/bank/books/banks';
import { notYours, oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { listedUnder } from '#stand-ins/bank/books/directory';
import { type Drawee, drawees, removeDrawee } from '#stand-ins/bank/books/drawees';
import { identityNumberOf } from '#stand-ins/bank/books/my-info';
import type { Account } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { checkDay, payChecked, type Payment } from '#stand-ins/bank/payments';
import { masked, sourceView } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** At a time. */
const maxAmount = 5000;

/**
 * The browser gets the number masked, and names the payer by id from then on.
 */
const payerView = (drawee: Drawee) => ({
  registrationReferenceId: drawee.id,
  bankName: drawee.bank.name,
  displayAccountNumber: masked(drawee),
});

/**
 * Looks among this customer's own payers only, so an id from elsewhere finds nobody.
 */
const payerWith = ({ customer }: Call, id: unknown): Drawee => oneOf(drawees(customer).all, id);

const newPayer = v.object({ bankCode: v.string(), accountNumber: v.pipe(v.string(), v.regex(/^\d{8,20}$/)) });

function register(call: ServiceCall): Answer<'moneyPuller/registerPayer'> {
  // Parsing throws if the bank code is missing or the number isn't 8 to 20 digits, before the list
  // is touched.
  const { bankCode, accountNumber: number } = v.parse(newPayer, call.body);
  const { all } = drawees(call.customer);
  const bank = bankWithCode(bankCode);
  // Number and bank together make an account: the same number at another bank is a different one
  // and can be added.
  if (all.some((one) => one.number === number && one.bank === bank))
    throw new Refusal('REGISTERED_ALREADY', 'This account is on your list already.');
  // Such a payer bears his bank's name, which is also what a later debit gives as its description.
  const payer = { id: call.customer.books.newId(), name: bank.name, number, bank };
  all.push(payer);
  return payerView(payer);
}

function remove(call: ServiceCall): object {
  removeDrawee(call.customer, payerWith(call, call.body['registrationReferenceId']));
  return {};
}

/**
 * The keys have to be written as payorBy makes them: digits and capitals, with nothing between.
 */
const companies: Readonly<Record<string, string>> = { '202401012345': 'Kenanga Trading' };

/** They say no to whoever wants money. */
const unwilling: ReadonlySet<string> = new Set(['Mira Novak']);

/**
 * Plain entries rather than a schema, so that they can be used alone to verify a number and spread
 * into the larger form of the single pull.
 */
const proxy = { proxyType: v.picklist(['MOBILE', 'NRIC', 'BUSINESS']), proxyId: v.string() };

/** Whom the other banks know by a number: the customer himself, too. */
function payorBy(
  { customer }: Call,
  { proxyType, proxyId }: v.InferOutput<v.ObjectSchema<typeof proxy, undefined>>,
) {
  // Drops spaces and dashes, so "202401-012345" becomes "202401012345" and finds its company. A
  // mobile number is looked up as it was sent, since this would take away its "+".
  const number = proxyId.replace(/[^\dA-Z]/gi, '').toUpperCase();
  const known = {
    MOBILE: () => (proxyId.trim().startsWith('+') ? listedUnder(proxyId)?.name : undefined),
    NRIC: () => (number === identityNumberOf(customer).toUpperCase() ? customer.name : undefined),
    BUSINESS: () => (Object.hasOwn(companies, number) ? companies[number] : undefined),
  };
  // Only the look-up for the type that was sent runs. The picklist has let no other type through.
  const name = known[proxyType]();
  if (name === undefined) throw new Refusal('NO_SUCH_NUMBER', 'No bank knows this number. Please check it.');
  return name;
}

/**
 * What gets booked in the end. The payer is just a name here, while the account that receives is
 * one of the customer's.
 */
interface Pull {
  readonly from: string;
  readonly to: Account;
  readonly amount: Big;
  readonly description: string;
}

/**
 * Also keeps the payer himself, as the confirmation needs his id for the signature.
 */
const debits = orders<Pull & { readonly payer: Drawee }>();
const adhocPulls = orders<Pull>();

const pull = { creditTransferAmount: v.string(), accountId: v.string() };

/**
 * What both kinds of pull have in common. Exactly 5000 passes, 5000.01 doesn't, and the money can
 * only go to one of the customer's cash accounts.
 */
function pullIn(call: ServiceCall, sent: { creditTransferAmount: string; accountId: string }) {
  const amount = amountOf(sent.creditTransferAmount, call.market.currency);
  if (amount.gt(maxAmount)) throw new Refusal('TOO_MUCH', 'This is more than you can get at a time.');
  return { amount, to: oneOf(cashAccounts(call), sent.accountId) };
}

const debit = v.object({ ...pull, registrationReferenceId: v.string() });

function reviewDebit(call: ServiceCall) {
  const sent = v.parse(debit, call.body);
  const payer = payerWith(call, sent.registrationReferenceId);
  // The spread brings the amount and the receiving account. The sender's name comes from the payer
  // on the list, never from the request.
  const order = { ...pullIn(call, sent), payer, from: payer.bank.name, description: `From ${payer.name}` };
  return { controlFlowId: debits.review(call, order) };
}

/**
 * Trimmed first, so spaces alone count as empty and don't use up the 35 characters. The page is
 * told the same length in fieldsRules.
 */
const reference = v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(35));
const residency = v.picklist(['Resident', 'NonResident']);

/**
 * The keys are spelt as the request body has them, so they can't be changed here alone. Of these,
 * recipientRefrence goes on into the order, as its description.
 */
const declared = {
  purposeOfPayment: v.picklist(['OWN_FUNDS', 'GIFT', 'RENT', 'GOODS', 'SERVICES', 'LOAN']),
  recepientResidencyStatus: residency,
  yourResidencyStatus: residency,
  recipientRefrence: reference,
  extendedRefrence: v.optional(reference),
  otherRefrence: v.optional(reference),
};

const adhoc = v.object({ ...pull, ...proxy, ...declared });

function reviewAdhoc(call: ServiceCall) {
  const sent = v.parse(adhoc, call.body);
  // The number is looked up again here, whatever verifyProxy answered before, so the name in the
  // order doesn't depend on the browser.
  const order = { ...pullIn(call, sent), from: payorBy(call, sent), description: sent.recipientRefrence };
  return { controlFlowId: adhocPulls.review(call, order) };
}

/**
 * The amount is text with its decimals, which goes to the page as it stands.
 */
interface Request {
  readonly id: string;
  readonly from: string;
  readonly bank: Bank;
  readonly number: string;
  readonly amount: string;
  readonly reference: string;
}

/**
 * What is open for a customer at first. An approval takes its request out of this same array, so
 * whoever reads it has to get the array itself and not a copy.
 */
const requests = remember(({ books }: Customer): Request[] => [
  {
    id: books.newId(),
    from: 'Kenanga Trading',
    bank: banks.tidewater,
    number: '70443100952',
    amount: '186.50',
    reference: 'Invoice 20417',
  },
  {
    id: books.newId(),
    from: 'Jonas Lind',
    bank: banks.market,
    number: '51290007731',
    amount: '42.00',
    reference: 'Dinner on Friday',
  },
]);

/**
 * The request is kept beside the payment, so that the confirmation can tell whether it is still
 * open, and then close it.
 */
const approvals = orders<{ readonly request: Request; readonly payment: Payment }>();

const approval = v.object({
  uniqueReferenceNumber: v.string(),
  transferAmount: v.string(),
  accountId: v.string(),
  ...declared,
});

function reviewApproval(call: ServiceCall) {
  const sent = v.parse(approval, call.body);
  const { uniqueReferenceNumber, transferAmount, accountId, recipientRefrence: description } = sent;
  const request = oneOf(requests(call.customer), uniqueReferenceNumber);
  const from = oneOf(cashAccounts(call), accountId);
  const amount = amountOf(transferAmount, call.market.currency);
  // Compared as numbers: 186.5 settles a request for "186.50", but neither part of it nor more
  // does.
  if (!amount.eq(request.amount)) throw new Refusal('BAD_AMOUNT', 'You have been asked for another amount.');
  // Unlike the pulls, this takes money out of the customer's account, so the funds and the day's
  // limit are looked at before he is asked to confirm.
  call.customer.books.checkFunds(from, amount);
  const payment = { from, to: request.from, amount, description, limit: 'DOMXFERONL' } as const;
  checkDay(call, payment, 'OVER_DAY');
  return { controlFlowId: approvals.review(call, { request, payment }) };
}

/**
 * Asked for wherever something is changed or booked: adding and deleting a payer, and the three
 * confirmations. Reviews and look-ups go without.
 */
const proof = 'authentication/MoneyPuller';

/** Customers get money from other banks by direct debit, and approve what others ask of them. */
export const moneyPuller: Answers = {
  markets: {
    MY: {
      lumora: {
        moneyPuller: {
          maxAmount,
          fieldsRules: { recipientRefrence: { maxLength: 35 }, payTO: { displayAvailableBalance: true } },
        },
      },
    },
  },
  ways: [
    {
      group: 'Payments',
      label: 'Get money from other banks',
      key: 'LUMORA_MONEYPULLER',
      shows: 'Get money from other banks',
      markets: ['MY'],
    },
  ],
  services: {
    'moneyPuller/getPayerList': ({ customer, query }) =>
      paged('payers', drawees(customer).all.map(payerView), query),
    'moneyPuller/getBankList': () => ({
      banks: localBanks.map(({ name: bankName, code: bankCode }) => ({ bankName, bankCode })),
    }),
    'moneyPuller/registerPayer': protect(proof, register),
    'moneyPuller/getInstructionData': (call) => {
      const payer = payerWith(call, call.body['registrationReferenceId']);
      return { beneficiaryBankName: payer.bank.name, externalBeneficiaryAccountNumber: masked(payer) };
    },
    'moneyPuller/deletePayer': protect(proof, remove),
    'moneyPuller/getEligibleSourceAccounts': (call) =>
      paged(
        'sourceAccounts',
        cashAccounts(call).map((account) => sourceView(call.customer.books, account)),
        call.query,
      ),
    'moneyPuller/verifyProxy': (call) => {
      const sent = v.parse(v.object(proxy), call.body);
      return { payorName: payorBy(call, sent) };
    },

    'moneyPuller/directDebitPreprocess': reviewDebit,
    'moneyPuller/moneyPullDirectDebitCall': protect(proof, (call: ServiceCall) =>
      debits.confirm(call, ({ payer, ...order }) => {
        // The signature has to cover the reviewed amount, written without trailing zeros: 12.50 is
        // signed as "12.5". The payer is looked up again, because he can have been deleted since
        // the review.
        requireSignature(call, 'money_puller_transfer', {
          registrationReferenceId: payerWith(call, payer.id).id,
          creditTransferAmount: order.amount.toFixed(),
        });
        // The payer was split off above, so that just the fields of a Pull are booked.
        return { transactionReferenceId: call.customer.books.post(order) };
      }),
    ),
    'moneyPuller/adhocPreprocess': reviewAdhoc,
    'moneyPuller/adhocConfirmMPApi': protect(proof, (call: ServiceCall) =>
      adhocPulls.confirm(call, (order) => {
        requireSignature(call, 'money_puller', {
          registrationReferenceId: '',
          creditTransferAmount: order.amount.toFixed(),
        });
        // Comes after the proof and the signature but before the booking, so a no leaves the
        // account as it was.
        if (unwilling.has(order.from)) throw new Refusal('RPP_U106', 'The payer has said no.');
        return { transactionReferenceId: call.customer.books.post(order) };
      }),
    ),

    'moneyPuller/getListData': ({ customer, query }) =>
      paged(
        'requests',
        requests(customer).map(({ id, from, bank, amount, reference: recipientReference, ...one }) => ({
          uniqueReferenceNumber: id,
          beneficiaryName: from,
          beneficiaryBankName: bank.name,
          externalBeneficiaryAccountNumber: masked(one),
          transferAmount: amount,
          recipientReference,
        })),
        query,
      ),
    'moneyPuller/approvePreprocess': reviewApproval,
    'moneyPuller/approveConfirmMPApi': protect(proof, (call: ServiceCall) =>
      approvals.confirm(call, ({ request, payment }) => {
        // Signed under the same name as the single pull, but with the id of the request.
        requireSignature(call, 'money_puller', {
          registrationReferenceId: request.id,
          creditTransferAmount: payment.amount.toFixed(),
        });
        const open = requests(call.customer);
        // A request can be reviewed twice before it is paid. The first confirmation takes it off
        // the list, so the second ends here and the money doesn't go out twice.
        if (!open.includes(request)) throw notYours();
        // Checked at the review already, but other payments can have used up the day's limit since
        // then.
        checkDay(call, payment, 'OVER_DAY');
        const transactionReferenceId = payChecked(call, payment);
        // Only after the payment, so that a refused one leaves the request open.
        open.splice(open.indexOf(request), 1);
        return { transactionDetails: { transactionReferenceId } };
      }),
    ),
  },
};
