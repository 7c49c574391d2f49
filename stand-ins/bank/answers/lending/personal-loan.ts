/*
 * Takes a customer through a personal loan or a top-up of one: an offer, an application, his
 * details, the plans to choose from, a review and the booking. loanServices builds these services
 * once for each kind, and both share the applications remembered for the customer, with room for
 * one of each kind. The details taken by applicationUpdate have to be there before review, and
 * review has to come before booking. Booking either pays out at once or, for some new loans, keeps
 * the order until a proof of income arrives.
 */
import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, today } from '#base/days';
import { type Answers, type Calls, inGroup, type ServiceCall } from '#stand-ins/bank/answer';
import { listsOf } from '#stand-ins/bank/application-lists';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { referenceFrom } from '#stand-ins/bank/books/books';
import { loanPurposes } from '#stand-ins/bank/books/card-loans';
import { type Application as Listed, beginApplication } from '#stand-ins/bank/books/applications';
import type { Customer } from '#stand-ins/bank/books/customers';
import { offersFor } from '#stand-ins/bank/books/instalments';
import { payOutIn } from '#stand-ins/bank/books/pay-outs';
import {
  type Kind,
  type Means,
  meansOf,
  needsProof,
  payOutLoan,
  type PersonalLoan,
  planOf,
  plansFor,
} from '#stand-ins/bank/books/personal-loans';
import { planView, repaymentsOf } from '#stand-ins/bank/card-loans';
import { publicPage } from '#stand-ins/bank/http';
import { orders } from '#stand-ins/bank/orders';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * The place is kept in the form that wish gives it, not as a resolved account, so that payOut can
 * look it up again at the time of paying.
 */
interface Order extends PersonalLoan {
  readonly disbursement: unknown;
}

interface Application {
  readonly id: string;
  readonly controlFlowId: string;
  /** What he has to pay each month anyway. */
  expenses: Big;
  /** To somebody who manages the bank. Nothing before he has told of himself. */
  isRelated?: boolean;
  /** The bank has to see a proof of income before it pays this out. */
  waiting?: Order;
  /** Among all that he has applied for, once he has sent it. */
  listed?: Listed;
}

/**
 * Remembered by customer, not by flow, so that an application waiting for documents can be found
 * again later.
 */
const applicationsOf = remember<Partial<Record<Kind, Application>>, Customer>(() => ({}));

const names: Readonly<Record<Kind, string>> = { new: 'Personal Loan', topUp: 'More on your loan' };

function list(customer: Customer, kind: Kind, application: Application, how: Partial<Listed>): void {
  const applied = { kind: 'loan', productName: names[kind], productCode: kind } as const;
  // Entered in the list at the first call and merely updated afterwards, so an application that
  // goes from DRAFT to BOOKED stays one entry.
  application.listed ??= beginApplication(customer, applied, application.id);
  Object.assign(application.listed, how);
}

/** What there is in each branch of business. */
const businesses = {
  AGRICULTURE: ['Farming', 'Fishing'],
  CONSTRUCTION: ['Building', 'Civil engineering', 'Interior works'],
  EDUCATION: ['Schools', 'Universities', 'Training'],
  FINANCE: ['Banking', 'Insurance', 'Accounting'],
  HEALTH: ['Hospitals', 'Doctors and dentists', 'Care'],
  MANUFACTURING: ['Food', 'Electronics', 'Textiles', 'Machines'],
  PUBLIC: ['Administration', 'Police and rescue'],
  SHIPPING: ['Sea transport', 'Air transport', 'Storage'],
  TECHNOLOGY: ['Software', 'Telecommunication'],
  TRADE: ['Shops', 'Wholesale'],
};

/**
 * Turns the table into rows that carry their category, such as 'Software' with TECHNOLOGY. The
 * same rows are shown by offer and searched by takeApplicant, so what is offered and what is
 * accepted stay alike.
 */
const choicesIn = ({ market }: ServiceCall) => {
  const { jobTitles, countries: territories, industries: businessCategories } = listsOf(market);
  return {
    jobTitles,
    territories,
    businessCategories,
    businesses: Object.entries(businesses).flatMap(([category, titles]) =>
      titles.map((title) => ({ key: title, title, category })),
    ),
    maritalStatuses: [
      { key: 'SINGLE', title: 'Single' },
      { key: 'MARRIED', title: 'Married' },
      { key: 'DIVORCED', title: 'Divorced' },
      { key: 'WIDOWED', title: 'Widowed' },
    ],
  };
};

const applicant = v.object({
  jobTitle: v.string(),
  territory: v.string(),
  businessCategory: v.string(),
  business: v.string(),
  maritalStatus: v.string(),
  isRelatedToBank: v.boolean(),
});

/**
 * The literal ties an entry to one type. The amount stays text that reads as a decimal number, for
 * amountOf to turn into money.
 */
const monthly = <Type extends string>(type: Type) =>
  v.object({
    expenseType: v.literal(type),
    expenseAmount: v.pipe(v.string(), v.decimal()),
    frequency: v.literal('MONTHLY'),
  });

/**
 * The tuple fixes the order too: utilities first, then rent, with neither left out.
 */
const expenses = v.object({
  financialInformation: v.object({
    expenseDetails: v.tuple([monthly('UTILITIES'), monthly('RENT_PAID')]),
  }),
});

function takeApplicant(call: ServiceCall, application: Application): void {
  // Details of the wrong shape throw here, before the lists are looked at.
  const { isRelatedToBank, ...told } = v.parse(applicant, call.body['applicant']);
  const { businesses: all, ...lists } = choicesIn(call);
  // A business counts only together with its own category: 'Software' under TRADE is refused,
  // though both exist.
  const isListed =
    lists.jobTitles.some(({ key }) => key === told.jobTitle) &&
    lists.territories.some(({ key }) => key === told.territory) &&
    lists.maritalStatuses.some(({ key }) => key === told.maritalStatus) &&
    all.some(({ key, category }) => key === told.business && category === told.businessCategory);
  if (!isListed)
    throw new Refusal('INCOMPLETE', 'Something in your details is not as it should be. Please check them.');
  // Set last, so refused details leave the application as it was. review turns away an application
  // where this is still undefined.
  application.isRelated = isRelatedToBank;
}

function takeExpenses({ body, market }: ServiceCall, application: Application): void {
  const { expenseDetails } = v.parse(expenses, body['applicant']).financialInformation;
  // Zeros are dropped before amountOf sees them. With '300' for utilities and '0' for rent the sum
  // is 300, and with two zeros it is the starting 0.
  application.expenses = expenseDetails
    .filter(({ expenseAmount }) => Number(expenseAmount) !== 0)
    .reduce((all, { expenseAmount }) => all.plus(amountOf(expenseAmount, market.currency)), new Big(0));
  // Top-ups do not ask this question, but review insists on an answer.
  application.isRelated = false;
}

/** Where the money goes, by the names that customers of these loans send. */
const types: Readonly<Record<string, string>> = {
  PT0: 'OWN_ACCOUNT',
  PT2: 'PAYEE_ACCOUNT',
  ADHOC: 'BANK_ACCOUNT',
};

/**
 * A type such as PT0 becomes OWN_ACCOUNT, and one that the table does not know goes on unchanged.
 * The other fields of the place are kept, because the object is loose. This shape is checked in
 * review alone; planIn reads amount and tenor from the body itself.
 */
const wish = v.object({
  loanAmount: v.string(),
  tenor: v.string(),
  loanPurpose: v.picklist(loanPurposes.map(({ value }) => value)),
  disbursement: v.pipe(
    v.looseObject({ type: v.string() }),
    v.transform(({ type, ...place }) => ({ ...place, disbursalType: types[type] ?? type })),
  ),
});

/** There an officer answers once the customer has left. */
const decidesLater = ({ market }: ServiceCall): boolean => market.lineage.includes('HK');

/**
 * Each call has its own store of reviewed orders, so those for new loans and for top-ups are kept
 * apart. The functions inside close over kind, which settles who is refused and what is asked.
 */
function loanServices(kind: Kind, group: 'uplxsell' | 'upltopup'): Calls['services'] {
  const loans = orders<Order>();

  // Refuses whoever does not fit the kind: for a new loan there must be none yet, for a top-up
  // there must be one. It is worked out afresh at each call, so a loan taken in the meantime
  // counts.
  function means({ customer, market }: ServiceCall): Means {
    const found = meansOf(customer.books, market);
    if (!found) throw new Refusal('NO_OFFER', 'We have no loan for you at present.');
    if (kind === 'new' && found.loan)
      throw new Refusal('HAS_LOAN', 'You have a personal loan already. You can top it up.');
    if (kind === 'topUp' && !found.loan) throw new Refusal('HAS_NO_LOAN', 'You owe nothing on a loan.');
    return found;
  }

  // The id in the address must be that of the open application, so a page left over from a
  // replaced, cancelled or booked one is refused.
  function applicationIn({ customer, uri: [id] }: ServiceCall): Application {
    const open = applicationsOf(customer)[kind];
    if (!open || open.id !== id)
      throw new Refusal('NO_APPLICATION', 'This application is closed. Please begin a new one.');
    return open;
  }

  // means comes first because the amount is read in the payer's currency. review and
  // repaymentSchedules both get their plan here, so the schedule shown and the loan ordered follow
  // the same sums.
  const planIn = (call: ServiceCall) => {
    const given = means(call);
    const amount = amountOf(call.body['loanAmount'], given.payer.currency);
    const plan = planOf(given, amount, applicationIn(call).expenses, call.body['tenor']);
    return { means: given, amount, plan };
  };

  /** Nothing that has changed since is paid out unseen. */
  function payOut(call: ServiceCall, { disbursement, ...loan }: Order): string {
    // If 5,000 was owed at review and 4,800 is owed now, the figures that the customer agreed to
    // no longer hold, and nothing is paid.
    if (!means(call).owed.eq(loan.means.owed))
      throw new Refusal(
        'TERMS_CHANGED',
        'What you owe has changed in the meantime. Please go back and choose again where you want the money, to see the new terms.',
      );
    const { to } = payOutIn(call, disbursement, loan.means.payer.currency);
    const { books } = call.customer;
    const reference = payOutLoan(books, loan, to);
    // A new loan has no account until payOutLoan has run, hence the order. The last loan account
    // is taken to be the one just opened.
    const account = loan.means.loan ?? books.accounts('loan').at(-1);
    // Has to come before the delete, as applicationIn would find nothing after it.
    list(call.customer, kind, applicationIn(call), { status: 'BOOKED', account });
    delete applicationsOf(call.customer)[kind];
    return reference;
  }

  function decide(call: ServiceCall, order: Order): Answer<'uplxsell/booking'> {
    const application = applicationIn(call);
    const { isRelated } = application;
    // A top-up is paid out without further proof. A new loan has to wait if the customer is
    // related to the bank or needsProof asks for it; one of the two is enough.
    if (kind === 'topUp' || !(isRelated || needsProof(order.means, order.plan)))
      return { creditDecision: 'APPROVED', loanReferenceId: payOut(call, order) };
    // Keeps the whole order, so that the proof can lead to payment without another review. It also
    // makes applicationAdd take up this application again.
    application.waiting = order;
    list(call.customer, kind, application, { status: 'DRAFT' });
    return { creditDecision: 'NEEDS_PROOF_OF_INCOME' };
  }

  const services = inGroup(group, {
    offer: (call) => {
      const { payer, owed, least, most } = means(call);
      // Read as running from the shortest term to the longest: the first gives the minimum and the
      // rate, the last the maximum. An empty list leaves the three undefined.
      const terms = offersFor('personalLoan', payer, most);
      return {
        currencyCode: payer.currency,
        minimumAmount: decimalText(least, payer.currency),
        maximumAmount: decimalText(most, payer.currency),
        minimumTenor: terms[0]?.months,
        maximumTenor: terms.at(-1)?.months,
        annualRate: terms[0]?.rate,
        outstandingAmount: decimalText(owed, payer.currency),
        choices: choicesIn(call),
      };
    },
    /** One that waits for the customer's documents goes on. */
    applicationAdd: (call) => {
      // Called for its refusals alone, so that nobody begins an application that offer would turn
      // down.
      means(call);
      const all = applicationsOf(call.customer);
      // An application that is not waiting gets replaced, with a new id and no expenses, and pages
      // of the old one are refused from then on.
      const open = all[kind]?.waiting ? all[kind] : undefined;
      const application = open ?? {
        id: referenceFrom('PL', call.customer.books.newId()),
        controlFlowId: randomUUID(),
        expenses: new Big(0),
      };
      all[kind] = application;
      const { id: applicationId, controlFlowId, waiting } = application;
      return { applicationId, controlFlowId, creditDecision: waiting && 'NEEDS_PROOF_OF_INCOME' };
    },
    applicationCancel: (call) => {
      const { listed } = applicationIn(call);
      // An application that has not been booked yet has no entry, and then there is nothing to
      // mark.
      if (listed) listed.status = 'CANCELLED';
      delete applicationsOf(call.customer)[kind];
      return {};
    },
    applicationUpdate: (call) => {
      const application = applicationIn(call);
      // The controlFlowId may be left out and then counts as matching; the applicationId may not.
      const { applicationId, controlFlowId = application.controlFlowId } = call.body;
      if (applicationId !== application.id || controlFlowId !== application.controlFlowId)
        throw new Refusal('NO_APPLICATION', 'This is another application.', { status: 400 });
      if (kind === 'new') takeApplicant(call, application);
      else takeExpenses(call, application);
      return {};
    },
    /** The smallest instalment first. */
    installmentSimulator: (call) => {
      const given = means(call);
      const amount = amountOf(call.body['loanAmount'], given.payer.currency);
      // The reversal relies on plansFor giving the largest instalment first.
      return plansFor(given, amount, applicationIn(call).expenses).map(planView).reverse();
    },
    repaymentSchedules: (call) => ({ repaymentSchedule: repaymentsOf(planIn(call).plan) }),
    review: (call) => {
      const { disbursement } = v.parse(wish, call.body);
      // Compared with undefined, since false is a full answer, too.
      if (applicationIn(call).isRelated === undefined)
        throw new Refusal(
          'INCOMPLETE',
          'Something about you is missing. Please go back and look at your answers.',
        );
      const loan = planIn(call);
      const { currency } = loan.means.payer;
      // Looked up now for the name to show, and to refuse an unfit place early. The order keeps
      // the place itself, and payOut looks it up once more.
      const payOutName = payOutIn(call, disbursement, currency).name;
      return {
        controlFlowId: loans.review(call, { ...loan, disbursement }),
        payOutName,
        loanAmount: decimalText(loan.amount, currency),
        outstandingAmount: decimalText(loan.means.owed, currency),
        ...planView(loan.plan),
        totalRepaymentAmount: decimalText(loan.plan.total, currency),
        firstInstallmentDate: addMonths(today(), 1),
      };
    },
    booking: protect('authentication/PersonalLoanBooking', (call: ServiceCall) =>
      loans.confirm(call, (order) => decide(call, order)),
    ),
  });
  // decide leaves no top-up waiting, so there is no service for its proof.
  if (kind === 'topUp') return services;
  return {
    ...services,
    /** With the last page of it the bank can decide. */
    'uplxsell/proofOfIncome': (call) => {
      // Read before payOut, which removes the application. The same proof sent again after that is
      // refused by applicationIn.
      const { waiting, isRelated } = applicationIn(call);
      if (!waiting) throw new Refusal('NOT_OPEN', 'This application needs no documents any more.');
      // Checked before any money moves: a document that is empty or not base64 throws here.
      v.parse(proof, call.body);
      const loanReferenceId = payOut(call, waiting);
      // They are quick, though: the loan is there by the time that he looks at his accounts.
      if (isRelated && decidesLater(call)) return { creditDecision: 'NEEDS_OFFICER_APPROVAL' };
      return { creditDecision: 'APPROVED', loanReferenceId };
    },
  };
}

/**
 * Declared after the function that uses it, which works because it is read when a request comes
 * in, after the module has loaded.
 */
const proof = v.object({
  pageType: v.literal('L'),
  documentName: v.pipe(v.string(), v.nonEmpty()),
  documentBase64String: v.pipe(v.string(), v.nonEmpty(), v.base64()),
});

/** Loans of their own, for customers whose salary comes here. */
export const personalLoan: Answers = {
  ways: [
    {
      group: 'Borrowing',
      label: 'Personal loan',
      key: 'LUMORA_PERSONALLOAN',
      shows: 'Personal loan',
      customer: 'demo-accounts',
    },
    { group: 'Borrowing', label: 'Top up a loan', key: 'LUMORA_LOANTOPUP', shows: 'Top up your loan' },
  ],
  rules: {
    lumora: {
      uplxsell: {
        sitecatalyst: {
          page170: { action: true },
          page200: { action1: true },
          page600: { action1: true },
          page610: { action: true },
          'page900-error': { action: true },
          page900error: {
            action1: {
              evarPageName: 'MobileApp|Lumora|Loans|Personal Loan|Refused',
              page_inter: 'Refused|Button|Middle',
            },
          },
        },
      },
    },
    texts: {
      postlogin: {
        'lvq-pg-uplxsell-165': {
          loanPurpose: [
            { key: 'HOME', title: 'Home and furniture' },
            { key: 'EDUCATION', title: 'Education' },
            { key: 'HEALTH', title: 'Health' },
            { key: 'TRAVEL', title: 'Travel' },
            { key: 'OTHER', title: 'Something else' },
          ],
        },
        'lvq-pg-uplxsell-220': {
          feesInterestQuestion: [
            {
              question: 'What is the interest?',
              answer:
                'It depends on how long you take to pay back, and is fixed for that time. The shorter that is, the less you pay.',
            },
            {
              question: 'Are there fees?',
              answer: 'No. You pay back the loan and its interest, and nothing else.',
            },
          ],
          installmentsQuestion: [
            {
              question: 'How do I pay the instalments?',
              answer: 'We collect them each month from the account that gets your salary.',
            },
            {
              question: 'Can I pay back earlier?',
              answer: 'Yes, at any time, all of it or a part. Choose “Pay a loan” among your payments.',
            },
          ],
          moreQuestion: [
            {
              question: 'Where can I read more?',
              answer:
                'All of it is in the <a href="/public/personal-loan-terms">terms of personal loans</a>.',
            },
          ],
        },
      },
    },
  },
  markets: { HK: { featureRules: { enableDocUploadForReferralFlow: true } } },
  documents: {
    '/public/personal-loan-terms': publicPage(
      'Terms of personal loans',
      'The interest is fixed when we pay the loan out. Instalments come from the account that gets your salary.',
    ),
    '/public/personal-loan-key-facts': publicPage(
      'Key facts of your loan',
      'Early repayment costs nothing. An instalment that is late costs interest on what is overdue.',
    ),
    '/public/personal-loan-offer': publicPage(
      'Terms of the current offer',
      'The rates that the app shows hold for loans that you take out today.',
    ),
  },
  services: { ...loanServices('new', 'uplxsell'), ...loanServices('topUp', 'upltopup') },
};
