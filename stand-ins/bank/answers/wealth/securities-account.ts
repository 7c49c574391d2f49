/*
 * Opens securities accounts, online or from a paper form, and adds markets to them. An application
 * passes the checks, is begun, and then either books the account at once or is referred to people,
 * with the booking kept as a callback. trade splits the chosen markets into those that settle now
 * and the United States, which wait for a signed tax form. The lists of free markets, missing
 * documents and pending applications are worked out from that stored state on each call.
 */
import * as v from 'valibot';
import { addMonths, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { claimFiles } from '#stand-ins/bank/arrived-files';
import {
  type Application,
  applicationsOf,
  beginApplication,
  refer,
} from '#stand-ins/bank/books/applications';
import { type Books, oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { assessmentOf } from '#stand-ins/bank/books/knowledge';
import type { Account, AccountKind, Relationship } from '#stand-ins/bank/books/records';
import { isProofDue } from '#stand-ins/bank/books/sent-documents';
import { marketIn, marketNames, marketsOf, placeOf } from '#stand-ins/bank/books/stocks';
import { certificationsOf, taxForms } from '#stand-ins/bank/books/tax-forms';
import { isWealthDue } from '#stand-ins/bank/books/wealth';
import type { Market } from '#stand-ins/bank/markets';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The kind has to match the 'securities' that isLookedAt, documentsFor and pendingApplications
 * compare with. The name is also given to the new account.
 */
const product = { kind: 'securities', productName: 'Securities Account', productCode: 'EBRK' } as const;

/** What the bank wants to know of an investor, and what he can say. */
const questions = {
  invest_obj: v.picklist(['KEEP', 'INCOME', 'GROWTH', 'GAIN']),
  invest_exp: v.picklist(['NONE', 'SOME', 'GOOD', 'LONG']),
  product: v.pipe(v.array(v.picklist(['SHARES', 'FUNDS', 'BONDS', 'DERIVATIVES', 'NEITHER'])), v.nonEmpty()),
  knowledge: v.optional(v.picklist(['TRADED', 'LEARNT', 'WORKED'])),
  annual_income: v.picklist(['UP_TO_0', 'UP_TO_1', 'UP_TO_2', 'MORE']),
};
/**
 * An unknown key makes the answers invalid. Only knowledge may be missing, and isDoubtful decides
 * when.
 */
const allAnswers = v.strictObject(questions);

/**
 * The order counts: current accounts get priority 1 and savings accounts 2.
 */
const kinds: readonly AccountKind[] = ['current', 'savings'];

/** For each currency the accounts that can pay for shares, by product. */
const currencyCodeList = (call: Call) =>
  [...new Set(Object.keys(marketNames).map((market) => placeOf(market).currency))].map((currencyCode) => ({
    currencyCode,
    eligibleProductDetails: kinds.map((kind, index) => {
      const accounts = cashAccounts(call).filter((account) => account.kind === kind);
      // A kind without accounts keeps its place and priority, but has no list of accounts. The
      // accounts aren't picked by currency, so each currency shows the same ones.
      return {
        productPriorityCode: index + 1,
        ...(accounts.length > 0 && {
          eligibleSettlementAccounts: accounts.map((account) => ({
            accountId: account.id,
            displayAccountNumber: masked(account),
            accountProductCode: account.kind === 'savings' ? 'HYSA' : 'CURRENT',
            accountCurrencyCode: account.currency,
          })),
        }),
      };
    }),
  }));

/**
 * Throws at the first obstacle and returns nothing otherwise. The eligibility call, open and
 * takeForm begin with it, and after it takeForm can count on a cash account.
 */
function checkEligible(call: Call): void {
  const { customer } = call;
  if (customer.childhood) throw new Refusal('HARD_BLOCK', 'Only adults can trade in shares.');
  if (isLookedAt(customer))
    throw new Refusal('LOOKED_AT', 'We are looking at an application of yours already.');
  if (cashAccounts(call).length === 0)
    throw new Refusal('NO_SETTLEMENT_ACCOUNT', 'You need an account that can pay for shares.');
}

/**
 * Stops a second application while one is pending. Declined ones don't count, so who was declined
 * can apply again.
 */
const isLookedAt = (customer: Customer): boolean =>
  applicationsOf(customer).some(({ kind, status }) => kind === 'securities' && status === 'PENDING');

/** Applications of those who work for a dealer in securities. */
const legallyChecked = new WeakSet<Application>();

/** Not one that holds funds alone. */
const accountOf = (books: Books, relationship: Relationship): Account | undefined =>
  books
    .accounts('investment')
    .find(
      (account) =>
        account.relationship === relationship &&
        (marketsOf(account).length > 0 || taxForms(books).waiting.has(account)),
    );

/** Where they don't trade yet, nor will once the tax form is signed. */
function marketsLeft(books: Books, relationship: Relationship): readonly string[] {
  // There is no account before the first one is opened; then nothing is taken, and all markets of
  // the relationship are left.
  const account = accountOf(books, relationship);
  const taken = account ? marketsOf(account) : [];
  const isUsWaiting = account && taxForms(books).waiting.has(account);
  // If the relationship can have HK, SG and US, and its account settles in HK and waits for the
  // US, just SG is left. Without the second condition the US would be offered again while the form
  // is unsigned.
  return marketsOf({ relationship }).filter(
    (market) => !taken.includes(market) && !(market === 'US' && isUsWaiting),
  );
}

/**
 * Unlike checkEligible, this refuses only children, so who has an application pending can still
 * see his relationships. accountId is undefined for a relationship without a securities account.
 */
function relationshipList({ customer }: Call): Answer<'ebrokerageAcctOpening/relationshipList'> {
  if (customer.childhood) throw new Refusal('HARD_BLOCK', 'Only adults can trade in shares.');
  const { books } = customer;
  return {
    relationshipList: books.relationships.map((relationship) => ({
      relationshipId: relationship.id,
      relationshipName: relationship.title,
      accountId: accountOf(books, relationship)?.id,
      stockMarketList: marketsLeft(books, relationship).map((market) => ({
        stockMarket: placeOf(market).code,
        currencyCode: placeOf(market).currency,
      })),
    })),
  };
}

/** In Singapore and wherever its rules hold, the bank reviews what investors have learned, worked in and traded. */
const reviews = ({ market }: Call): boolean => market.lineage.includes('SG');

/**
 * Dates are compared as text. A missing expiry date counts as past, so a review is due; an
 * assessment that expires today still holds.
 */
const isReviewDue = ({ customer }: Call): boolean => (assessmentOf(customer).expiresOn ?? '') < today();

type Pending = 'W8BEN' | 'CRS' | 'PASSPORT';

/** What the bank still needs of who has opened a securities account here. */
function documentsFor(call: Call): readonly Pending[] {
  const { customer } = call;
  // Only a booked application counts, so while the first one is still looked at, neither CRS nor
  // PASSPORT is asked for.
  const hasOpened = applicationsOf(customer).some(
    ({ kind, status }) => kind === 'securities' && status === 'BOOKED',
  );
  // W8BEN doesn't depend on an application: it is missing as long as some account waits for it,
  // for example after addMarkets. The order of the keys is the order of the list returned.
  const missing: Readonly<Record<Pending, boolean>> = {
    W8BEN: taxForms(customer.books).waiting.size > 0,
    CRS: hasOpened && !certificationsOf(customer).last,
    PASSPORT: hasOpened && isProofDue(call),
  };
  return (Object.keys(missing) as Pending[]).filter((one) => missing[one]);
}

/** By market, the account that pays there. */
const settlementAccounts = v.pipe(
  v.array(
    v.strictObject({
      stockMarket: v.string(),
      settlementAccountId: v.string(),
      settlementAccountProductCode: v.string(),
      settlementAccountCurrencyCode: v.string(),
    }),
  ),
  v.nonEmpty(),
  v.transform((all) =>
    Object.fromEntries(all.map((one) => [marketIn(one.stockMarket), one.settlementAccountId])),
  ),
);

/** What pays on each market that they don't trade on yet. */
function payersIn(call: Call, relationship: Relationship, sent: Readonly<Record<string, string>>) {
  // This is worked out anew on each request, since a market may have been taken after the app
  // showed its list. One taken market refuses the whole request, before anything is changed.
  const left = marketsLeft(call.customer.books, relationship);
  if (Object.keys(sent).some((market) => !left.includes(market)))
    throw new Refusal('MARKET_TAKEN', 'You trade on one of these markets by now. Please choose the others.');
  // Replaces each account id by its record, looked up among the accounts that can pay, since trade
  // stores the record itself.
  return Object.entries(sent).map(([id, account]) => [id, oneOf(cashAccounts(call), account)] as const);
}

/** The United States wait for the tax form. */
function trade(books: Books, account: Account, payers: ReturnType<typeof payersIn>): void {
  const { isSigned, waiting } = taxForms(books);
  const waits = (market: string) => market === 'US' && !isSigned;
  // Remembers which cash account is to pay for US shares. From here on marketsLeft no longer
  // offers the US, and documentsFor asks for the W8BEN.
  for (const [market, cash] of payers) if (waits(market)) waiting.set(account, cash);
  // Markets that already settle keep their account, and new ones are added. With payers for HK and
  // US and no signed form, HK settles at once, while the US is found only in waiting.
  account.settlement = {
    ...account.settlement,
    ...Object.fromEntries(payers.filter(([market]) => !waits(market))),
  };
}

/** Whether people have to look at it: who works for a dealer needs his consent, and a beginner in a hurry some advice. */
function isDoubtful(call: Call, { employerName = '', answers }: Sent): boolean {
  const { customer } = call;
  // In these markets the answers in the request aren't read: the stored assessment and the
  // declaration of wealth take their place, and only a named employer sends the application to
  // people.
  if (reviews(call)) {
    if (isReviewDue(call))
      throw new Refusal('REVIEW_DUE', 'Please tell us first what you know of investing.');
    if (isWealthDue(customer))
      throw new Refusal('NO_DECLARATION', 'Please tell us first where your money comes from.');
    return employerName.trim() !== '';
  }
  // Missing or malformed answers don't throw here, so they can end in the same refusal as
  // incomplete ones.
  const { success, output } = v.safeParse(allAnswers, answers);
  const knows = success && !output.product.includes('NEITHER');
  // Who names products must say how he knows them, and NEITHER must stand alone: ['SHARES']
  // without knowledge and ['NEITHER', 'FUNDS'] are refused, while ['NEITHER'] passes.
  if (!success || (knows ? !output.knowledge : output.product.length > 1))
    throw new Refusal('INCOMPLETE', 'Please answer all questions.');
  // GAIN with NONE needs people even without an employer; GAIN with SOME doesn't.
  return employerName.trim() !== '' || (output.invest_obj === 'GAIN' && output.invest_exp === 'NONE');
}

/**
 * The answers stay unknown here, because isDoubtful checks them only in markets that need them.
 * The employer's name may be left out, but if sent it needs at least one letter, digit or space.
 */
const application = v.strictObject({
  relationshipId: v.string(),
  settlementAccounts,
  employerName: v.optional(v.pipe(v.string(), v.regex(/^[a-zA-Z0-9 ]+$/))),
  answers: v.optional(v.unknown()),
});
type Sent = v.InferOutput<typeof application>;

/**
 * Runs straight from open or through the callback given to refer. In the second case time may have
 * passed since the payers were found, so their status is looked at only now.
 */
function openAccount(
  books: Books,
  relationship: Relationship,
  { currency }: Market,
  begun: Application,
  payers: ReturnType<typeof payersIn>,
): void {
  const { productName: name } = product;
  // The account begins with no settlement at all; trade then fills it, or puts the account on the
  // waiting list for the US.
  const account = books.openAccount({ kind: 'investment', name, currency, relationship, settlement: {} });
  // An account that he has closed in the meantime pays for nothing.
  trade(
    books,
    account,
    payers.filter(([, cash]) => cash.status !== 'closed'),
  );
  // Changes the application in place, so open, which holds the same object, can return BOOKED
  // right away.
  Object.assign(begun, { status: 'BOOKED', account });
}

function open(call: ServiceCall): Answer<'ebrokerageAcctOpening/createBrokerageAccount'> {
  const { customer, market, body } = call;
  const { books } = customer;
  checkEligible(call);
  const sent = v.parse(application, body);
  const relationship = books.relationship(sent.relationshipId);
  if (accountOf(books, relationship))
    throw new Refusal('HAS_ACCOUNT', 'You have a securities account already.');
  // Comes before beginApplication, as isDoubtful does: both can refuse, and a refusal then leaves
  // no application behind.
  const payers = payersIn(call, relationship, sent.settlementAccounts);
  const mustWait = isDoubtful(call, sent);
  const begun = beginApplication(customer, product);
  // The booking is a function so that one piece of code serves both ways: open calls it now, or
  // refer gets it for later.
  const book = () => openAccount(books, relationship, market, begun, payers);
  // Lets pendingApplications tell a wait for the employer's consent from other waits. The set
  // knows the application by the object itself, not by its id.
  if (sent.employerName) legallyChecked.add(begun);
  if (mustWait) refer(customer, begun, book);
  else book();
  // Status and documents are read after the booking, so an account opened at once already shows
  // BOOKED, and W8BEN if the US wait for the form.
  return { applicationId: begun.id, applicationStatus: begun.status, pendingDocuments: documentsFor(call) };
}

/**
 * Needs neither an application nor answers: the markets are added within this call, apart from a
 * US market that waits for its form.
 */
function addMarkets(call: ServiceCall): Answer<'ebrokerageAcctOpening/addMarkets'> {
  const { books } = call.customer;
  const sent = v.parse(v.object({ accountId: v.string(), settlementAccounts }), call.body);
  const account = oneOf(books.accounts('investment'), sent.accountId);
  // The relationship is taken from the account and not from the request, so the markets are
  // checked against the one that the account belongs to.
  trade(books, account, payersIn(call, account.relationship, sent.settlementAccounts));
  return { pendingDocuments: documentsFor(call) };
}

/** The form that the customer has signed, and what proves who he is. */
const paperForm = v.strictObject({
  relationshipId: v.string(),
  stockMarket: v.string(),
  docIds: v.pipe(v.array(v.string()), v.nonEmpty()),
});

/** People read it. By the customer's next visit the account is open. */
function takeForm(call: ServiceCall): Answer<'servicing/submitBrokerageForm'> {
  const { customer, market, body } = call;
  const { books } = customer;
  checkEligible(call);
  const sent = v.parse(paperForm, body);
  const relationship = books.relationship(sent.relationshipId);
  if (accountOf(books, relationship))
    throw new Refusal('HAS_ACCOUNT', 'You have a securities account already.');
  // This is asked in all markets here, while open asks it only where reviews holds.
  if (isReviewDue(call)) throw new Refusal('REVIEW_DUE', 'Please tell us first what you know of investing.');
  // Comes after the refusals above, so they leave the files unclaimed.
  claimFiles(call, sent.docIds, 5);
  // The form names no paying account, so the first one that can pay is taken. checkEligible has
  // refused who has none.
  const [cash] = cashAccounts(call);
  const payers = payersIn(call, relationship, { [marketIn(sent.stockMarket)]: cash?.id ?? '' });
  const begun = beginApplication(customer, product);
  // Paper forms are referred in each case; no account is opened within this call. The market and
  // payer chosen now are kept for the callback.
  refer(customer, begun, () => openAccount(books, relationship, market, begun, payers));
  return { referenceNumber: begun.id };
}

/**
 * BOOKED has no stage here, since pendingApplications skips such applications before it looks one
 * up.
 */
const stages = { PENDING: 'IN_PROGRESS', DECLINED: 'LEGAL_CHECK_FAILED' } as const;

function pendingApplications(call: Call): Answer<'ebrokerage/getLiabilityPendingList'> {
  const pendingDocuments = documentsFor(call);
  const applied = applicationsOf(call.customer).filter(({ kind }) => kind === 'securities');
  // An opened account shows up only while documents are missing: as AWAITING_DOC if the tax form
  // is among them, as BOOKED if only others are. Applications not yet booked follow, one entry
  // each.
  return {
    applicationDetails: [
      ...(pendingDocuments.length > 0
        ? [
            {
              applicationStage: pendingDocuments.includes('W8BEN') ? 'AWAITING_DOC' : 'BOOKED',
              pendingDocuments,
            } as const,
          ]
        : []),
      ...applied.flatMap((application) => {
        const { status } = application;
        if (status !== 'PENDING' && status !== 'DECLINED') return [];
        // The employer matters only while the application is pending. Once declined, it shows
        // LEGAL_CHECK_FAILED whether or not one was named.
        const isByLaw = status === 'PENDING' && legallyChecked.has(application);
        return [{ applicationStage: isByLaw ? 'LEGAL_CHECK_PENDING' : stages[status] } as const];
      }),
    ],
  };
}

/**
 * Used both for the success text and for the application in progress, so that the two promise the
 * same.
 */
const wait = "We'll write to you as soon as the account is open. This takes up to five working days.";

/** What the bank alone can say of prices, days and ages. */
const promises = {
  STOBrokerageCAR: { EbrkSuccess: { Txt_Success: wait } },
  stockserviceaop: {
    lvq_acq_hk_ebrk: {
      Txt_Markets:
        'Buy and sell shares, and see them beside your other accounts. The account itself costs nothing.',
      Txt_Add: 'Your securities account can hold shares from all our markets. Another market costs nothing.',
    },
  },
  ebrokerageaccountopening: {
    Error_Screen_100: {
      List_AO_ErrCodes_Mapping: {
        errorHardBlockEligibility: {
          Error_AO_Value: ['You can trade in shares once you have turned 18.'],
        },
      },
    },
    EbrkAcnt100: {
      Points: [
        {
          title: 'Opened in minutes',
          text: 'You answer a few questions, and say from which account your shares are paid.',
        },
        { title: 'One account for all markets', text: 'You begin with one, and add others when you like.' },
        { title: 'It costs nothing', text: 'You pay only when you trade.' },
      ],
      Hdr_BrkAOInProgress_Text: wait,
    },
  },
} as const;

/** Customers open an account for shares, and trade with it on more markets. */
export const securitiesAccount: Answers = {
  rules: { texts: promises },
  markets: {
    RU: { featureRules: { isStockServiceAOPEnabled: true } },
    HK: {
      featureRules: { isStockServiceAOPEnabled: true },
      texts: {
        stockserviceaop: {
          lvq_acq_hk_page3: {
            fields: {
              annual_income: {
                options: [
                  { key: 'UP_TO_0', title: 'Up to 500,000' },
                  { key: 'UP_TO_1', title: 'Up to 1.5 million' },
                  { key: 'UP_TO_2', title: 'Up to 5 million' },
                  { key: 'MORE', title: 'More than 5 million' },
                ],
              },
            },
          },
        },
      },
    },
    SG: { featureRules: { isBrokerageAccountOpeningEnable: true, isCAREnhancedUISupported: true } },
    PH: { featureRules: { isCAREnhancedUISupported: false } },
    UK: { featureRules: { isStockServiceAOPEnabled: false } },
  },
  ways: [
    {
      group: 'Wealth',
      label: 'Open a securities account',
      key: 'LUMORA_ACQEBROKERAGE',
      shows: 'Open a securities account',
      customer: 'demo-accounts',
    },
    {
      group: 'Wealth',
      label: 'Trade on more markets',
      key: 'LUMORA_EBROKERAGEAOP',
      shows: 'You trade on all our markets',
      leave: ['Close'],
    },
    {
      group: 'Wealth',
      label: 'About securities accounts',
      key: 'EBRKACCOUNTOPENING',
      shows: 'Securities account',
      customer: 'demo-accounts',
    },
    {
      group: 'Wealth',
      label: 'Accounts for shares',
      key: 'EBRKACCOUNTINFO',
      shows: 'Accounts for shares',
    },
  ],
  services: {
    'ebrokerage/getSecuBrokerageCurrencyCheckList': (call) => ({ currencyCodeList: currencyCodeList(call) }),
    'ebrokerage/getLiabilityPendingList': pendingApplications,
    'ebrokerageAcctOpening/stockAcctEligibility': (call) => {
      checkEligible(call);
      const { books } = call.customer;
      // One relationship with a free market is enough. A false flag means that no market is left,
      // while other obstacles have already thrown with their own codes.
      return { eligibleFlag: books.relationships.some((one) => marketsLeft(books, one).length > 0) };
    },
    'ebrokerageAcctOpening/relationshipList': relationshipList,
    'ebrokerageAcctOpening/getExpiryDateValidation': () => ({ expiryDate: addMonths(today(), 40) }),
    'ebrokerageAcctOpening/createBrokerageAccount': protect('authentication/SecuritiesAccountOpening', open),
    'ebrokerageAcctOpening/addMarkets': protect('authentication/SecuritiesAccountOpening', addMarkets),
    'servicing/submitBrokerageForm': takeForm,
  },
  documents: {
    '/public/securities/application-form.pdf': () =>
      pdfOf('Application for a securities account', [
        'Name, address and tax residence of all who will own the shares:',
        'The markets on which they want to trade:',
        'Date and signatures:',
      ]),
    '/public/securities/declaration.pdf': () =>
      pdfOf('Declaration with an application for a securities account', [
        'The documents that I send are mine, and nobody has changed them.',
        'All that I have written in the form is true and complete.',
        'I will tell the bank within 30 days when any of it changes.',
      ]),
    '/public/securities/terms.pdf': () =>
      pdfOf('Terms and conditions of securities accounts', [
        'The account holds your shares. They belong to you, and not to the bank.',
        'We take what they cost from the account that you have chosen for their market.',
        'The account itself costs nothing. You pay a fee when you trade.',
      ]),
  },
};
