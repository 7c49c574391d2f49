/*
 * Answers the calls with which a customer lists, sets up, changes and ends direct-debit mandates,
 * and supplies the accounts, banks and merchants to choose from. A request body is parsed by the
 * valibot schemas and turned into creditor, reference and terms, which are put to the signature
 * before the mandate books are changed. Reading goes the other way, from a mandate through stateOf
 * and the code tables to the answer's fields. Nothing is kept here between calls: the mandates are
 * fetched through the call each time. Calls that change a mandate are wrapped in protect, while
 * lists and details are answered directly.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { banks, bankWithCode, localBanks } from '#stand-ins/bank/books/banks';
import { companiesIn } from '#stand-ins/bank/books/billers';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  addMandate,
  type Agreement,
  changeTerms,
  type Creditor,
  decide,
  type Mandate,
  mandatesOf,
  type MandateTerms,
  mandateWith,
  stateOf,
} from '#stand-ins/bank/books/mandates';
import type { Account } from '#stand-ins/bank/books/records';
import { paged } from '#stand-ins/bank/paged';
import { masked } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The satisfies clause demands an entry for each state that stateOf can yield, so a new state
 * fails to compile here instead of going out as an undefined siStatus.
 */
const codes = {
  asked: 'RR',
  rejected: 'R',
  checked: 'PR',
  active: 'A',
  suspended: 'I',
  cancelled: 'C',
  over: 'E',
} as const satisfies Record<ReturnType<typeof stateOf>, string>;

/**
 * Read in both directions: termsIn looks up by key, frequencyOf searches by value. Each unit may
 * therefore appear only once, or the way back would find just the first of its keys. The keys also
 * feed the picklist in wishedTerms.
 */
const frequencies = {
  'Per payment': 'payment',
  'Per day': 'day',
  'Per week': 'week',
  'Per month': 'month',
  'Per year': 'year',
} as const satisfies Record<string, MandateTerms['per']>;
type Frequency = keyof typeof frequencies;
/**
 * Searches the table backwards, so terms per 'week' give 'Per week'. The cast is needed because
 * Object.keys is typed as string[].
 */
const frequencyOf = ({ per }: MandateTerms) =>
  (Object.keys(frequencies) as Frequency[]).find((one) => frequencies[one] === per);

/** What a list holds of them. Any other list has what isn't open. */
const listTypes: Readonly<Record<string, readonly string[]>> = {
  OPEN: ['asked', 'active'],
  CURRENT: ['asked', 'checked', 'active'],
};

/**
 * The account number leaves only in masked form. The id goes out as siKey, which the calls for
 * details, changes and endings send back to name the mandate.
 */
const row = (mandate: Mandate) => ({
  siKey: mandate.id,
  siStatus: codes[stateOf(mandate)],
  accountNo: masked(mandate.terms.account),
  beneficiaryName: mandate.creditor.name,
  ddaReferenceNo: mandate.reference,
});

/**
 * CURRENT gives asked, checked and active mandates. A listType outside the table gives the
 * complement of OPEN, so a checked mandate appears there and under CURRENT, while a cancelled one
 * appears only there.
 */
function instructions(call: ServiceCall): Answer<'eddaServices/instructionList'> {
  const stages = listTypes[call.query.get('listType') ?? ''];
  const wanted = mandatesOf(call).filter((mandate) =>
    stages ? stages.includes(stateOf(mandate)) : !listTypes['OPEN']?.includes(stateOf(mandate)),
  );
  // The two named lists go out whole. Only the remainder is passed through paged with the query.
  return stages
    ? { instructionList: wanted.map(row) }
    : paged('instructionList', wanted.map(row), call.query);
}

/** A day so far away that it means none. */
const never = '9999-12-31';

function detail(call: ServiceCall): Answer<'eddaServices/instructionDetail'> {
  const mandate = mandateWith(call, call.body['siKey']);
  const { creditor, reference, since, terms } = mandate;
  // Terms without a last day are sent with the far date, and termsIn drops that date again. A
  // client can thus send back what it received without giving the mandate an end.
  const { account, limit, lastDay = never } = terms;
  // Bank and number are added only for a creditor of kind 'account'. For a merchant the condition
  // is false, and spreading false adds no fields.
  return {
    standingInstructionDetails: {
      standingInstructionStatusCode: codes[stateOf(mandate)],
      beneficiaryName: creditor.name,
      ...(creditor.kind === 'account' && {
        beneficiaryBankName: creditor.bank.name,
        externalBeneficiaryAccountNo: creditor.number,
      }),
      ddaReferenceNo: reference,
      sourceOfFundAccountTitle: account.name,
      accountNo: masked(account),
      standingInstructionAmount: decimalText(limit, account.currency),
      standingInstructionAmountCurrencyCode: account.currency,
      standingInstructionFrequencyCode: frequencyOf(terms),
      standingInstructionExpiryDate: lastDay,
      creationDate: since,
    },
  };
}

/** In the scheme's currencies, which are those of the market here. */
function sources(call: ServiceCall, withCreditLines = true): readonly Account[] {
  // Currency and status are tested for credit lines only; cash accounts are taken as cashAccounts
  // returns them.
  const creditLines = call.customer.books
    .accounts('creditLine')
    .filter(({ currency, status }) => currency === call.market.currency && status === 'active');
  return [...cashAccounts(call), ...(withCreditLines ? creditLines : [])];
}

/**
 * Trimming comes before the length checks, so blanks alone are refused, while 35 characters with
 * blanks around them pass.
 */
const text = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(35));
/**
 * The amount stays a string because it can be read only with the account's currency, which termsIn
 * knows once it has found the account. Since v.object ignores keys it doesn't list, this schema
 * and wishedCreditor can both parse the same body.
 */
const wishedTerms = v.object({
  accountNo: v.string(),
  sourceOfFundAccountCurrencyCode: v.string(),
  sourceOfFundAccountTitle: v.string(),
  standingInstructionAmount: v.string(),
  standingInstructionFrequencyCode: v.picklist(Object.keys(frequencies) as Frequency[]),
  standingInstructionExpiryDate: v.pipe(v.string(), v.isoDate()),
});
/**
 * The nullable fields must still be sent: null passes, a missing key fails. The reference has to
 * be printable ASCII, 1 to 35 characters after trimming.
 */
const wishedCreditor = v.object({
  beneficiaryName: text,
  companyOrganizationID: v.nullable(v.string()),
  beneficiaryBankIdentificationCode: v.nullable(v.string()),
  externalBeneficiaryAccountNo: v.nullable(v.pipe(v.string(), v.regex(/^\d+$/))),
  ddaReferenceNo: v.pipe(text, v.regex(/^[ -~]+$/)),
});

function termsIn(call: ServiceCall): MandateTerms {
  const sent = v.parse(wishedTerms, call.body);
  // ListOfAccounts gives out masked numbers and no ids, so the account is found again by masked
  // number, currency and title together. The first that fits all three is taken, and credit lines
  // are included whatever the client asked to see in that list.
  const account = sources(call).find(
    (one) =>
      masked(one) === sent.accountNo &&
      one.currency === sent.sourceOfFundAccountCurrencyCode &&
      one.name === sent.sourceOfFundAccountTitle,
  );
  if (!account)
    throw new Refusal('NOT_ACTIVE', "This account can't pay at present. Please choose another one.");
  // The far date is only a marker: it leaves lastDay out of the terms altogether, whereas another
  // date is kept as sent.
  const lastDay = sent.standingInstructionExpiryDate;
  return {
    account,
    limit: amountOf(sent.standingInstructionAmount, account.currency),
    per: frequencies[sent.standingInstructionFrequencyCode],
    ...(lastDay !== never && { lastDay }),
  };
}

function creditorIn(call: ServiceCall): Creditor {
  const sent = v.parse(wishedCreditor, call.body);
  // A company ID takes precedence. The bank and number are then left unread, and the name comes
  // from the books rather than from the request.
  if (sent.companyOrganizationID) {
    const company = oneOf(companiesIn(call.market), sent.companyOrganizationID);
    return { kind: 'merchant', id: company.id, name: company.name };
  }
  const number = sent.externalBeneficiaryAccountNo ?? '';
  // Seven digits are refused, eight pass. That the number has digits only was settled by the
  // schema.
  if (number.length < 8)
    throw new Refusal(
      'NO_SUCH_ACCOUNT',
      "The payee's bank knows no account with this number. Please check it.",
    );
  const bank = bankWithCode(sent.beneficiaryBankIdentificationCode ?? '');
  return { kind: 'account', name: sent.beneficiaryName, bank, number };
}

/**
 * Shared by all the calls here that change a mandate, including those that need no signature.
 */
const proof = 'authentication/EddaInstruction';

/** Whoever gets a right to the customer's money gets it under his signature. */
const requireSigned = (call: ServiceCall, { creditor, reference, terms }: Agreement) =>
  requireSignature(call, 'edda_instruction', {
    payeeName: creditor.name,
    reference,
    amount: decimalText(terms.limit, terms.account.currency),
  });

function setUp(call: ServiceCall): Answer<'eddaServices/setUpInstruction'> {
  // Creditor, reference and terms are all worked out before the signature is asked for, so a
  // faulty request fails first. The body is parsed again for the reference because creditorIn
  // returns only the creditor.
  const agreement = {
    creditor: creditorIn(call),
    reference: v.parse(wishedCreditor, call.body).ddaReferenceNo,
    terms: termsIn(call),
  };
  requireSigned(call, agreement);
  return { mandateId: addMandate(call, agreement).id };
}

/**
 * Only the terms can change. Creditor and reference stay those of the mandate, whatever the body
 * says about them.
 */
function edit(call: ServiceCall): Answer<'eddaServices/editInstruction'> {
  const mandate = mandateWith(call, call.body['siKey']);
  const terms = termsIn(call);
  // The spread lays the new terms over a copy of the mandate, so the signature covers the new
  // limit while the mandate itself stays as it was until changeTerms.
  requireSigned(call, { ...mandate, terms });
  changeTerms(call, mandate, terms);
  return { mandateId: mandate.id };
}

/**
 * Here the signature covers the terms that the mandate already has. If requireSigned throws,
 * decide isn't reached and the state stays the same.
 */
function agree(call: ServiceCall, decision: 'accept' | 'reactivate'): void {
  const mandate = mandateWith(call, call.body['siKey']);
  requireSigned(call, mandate);
  decide(call, mandate, decision);
}

/**
 * Makes the handler for one decision. These three give nobody a right to money, so they ask for no
 * signature, though protect still wraps them where they are registered.
 */
const end = (decision: 'cancel' | 'delete' | 'reject') => (call: ServiceCall) => {
  decide(call, mandateWith(call, call.body['siKey']), decision);
  return {};
};

/** Who may collect from the customer, and the banks whose accounts money can go to. */
export const directDebits: Answers = {
  markets: {
    HK: {
      featureRules: { enableEDDAEnhance: true, enableEDDAInputValidation: true, enableEDDAOVAcct: true },
      lumora: {
        autopayRules: {
          bankListPage: { popularbankDisplay: true, popularBankKeyList: [banks.tidewater.code] },
        },
      },
    },
  },
  ways: [
    {
      group: 'Payments',
      label: 'Direct debits',
      key: 'LUMORA_DIRECTDEBITS',
      shows: 'Direct debits',
      markets: ['HK'],
    },
    {
      group: 'Payments',
      label: 'Giro instructions',
      key: 'LUMORA_GIRO',
      shows: 'Giro instructions',
      countries: ['SG'],
    },
    { group: 'Payments', label: 'Autopay', key: 'LUMORA_AUTOPAY', shows: 'Autopay', markets: ['HK'] },
  ],
  services: {
    'eddaServices/ListOfAccounts': (call) => ({
      transID: 'EDDA_SRC_ACCOUNT_LIST',
      srcAcct: sources(call, call.query.get('enableOVAcct') === 'true').map((account) => ({
        name: account.name,
        acctNumber: masked(account),
        currencyCode: account.currency,
        balance: decimalText(call.customer.books.available(account), account.currency),
      })),
    }),
    'payments/bankList': ({ market }) => ({
      bankInformationList: localBanks.map(({ code, name }) => ({
        bankIdentifierCode: code,
        bankName: name,
        ...(market.name === 'ID' && { bankIndication: '01' }),
      })),
    }),
    'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': (call) => {
      const mandates = mandatesOf(call);
      // A customer without mandates gets a refusal, not an empty list, and so does a paymentType
      // other than 'DD'.
      if (call.query.get('paymentType') !== 'DD' || mandates.length === 0)
        throw new Refusal('noRecordFound', 'Nobody collects from your accounts.');
      // Here the state goes out as its own name in capitals, 'active' as 'ACTIVE', and not as one
      // of the letter codes that the instruction lists use.
      return {
        authorizationList: mandates.map((mandate) => ({
          creditorName: mandate.creditor.name,
          creditorReference: mandate.reference,
          displayAccountNumber: masked(mandate.terms.account),
          enrollmentStatus: stateOf(mandate).toUpperCase() as Uppercase<ReturnType<typeof stateOf>>,
        })),
      };
    },
    'eddaServices/instructionList': instructions,
    'eddaServices/instructionDetail': detail,
    'eddaServices/setUpInstruction': protect(proof, setUp),
    'eddaServices/editInstruction': protect(proof, edit),
    'eddaServices/acceptInstruction': protect(proof, (call: ServiceCall) => {
      agree(call, 'accept');
      return { transID: 'EDDA_ACCEPT_CONFIRM' } as const;
    }),
    'eddaServices/reactivateInstruction': protect(proof, (call: ServiceCall) => {
      agree(call, 'reactivate');
      return {};
    }),
    'eddaServices/cancelInstruction': protect(proof, end('cancel')),
    'eddaServices/deleteInstruction': protect(proof, end('delete')),
    'eddaServices/rejectInstruction': protect(proof, end('reject')),
    'payments/getMerchantListDetails': ({ market, query }) => {
      const wanted = (query.get('merchantName') ?? '').toLowerCase();
      // Any part of the name matches, whatever its case: 'OAK' finds a company called 'Oakfield'.
      const found = companiesIn(market).filter(({ name }) => name.toLowerCase().includes(wanted));
      const rows = found.map(({ id, name }) => ({ merchantID: id, merchantName: name }));
      return paged('merchantInformationList', rows, query, 6);
    },
  },
};
