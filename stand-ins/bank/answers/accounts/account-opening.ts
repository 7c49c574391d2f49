/*
 * Takes somebody who isn't a customer yet through an application: begin, answer page by page,
 * agree to the terms, choose a user ID, submit. All steps work on one Prospect, found anew for
 * each call by its application and control flow, and the chosen sign-on is kept beside it in
 * signOnOf. Agreement hangs on the answers, so a changed answer takes it back, and both
 * registering and submitting ask for it. Submitting makes a customer with accounts and cards if
 * all papers are there, and otherwise just closes the application.
 */
import { isDeepStrictEqual } from 'node:util';
import Big from 'big.js';
import * as v from 'valibot';
import type { Answers, ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { beginApplication } from '#stand-ins/bank/books/applications';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { enterDetails } from '#stand-ins/bank/books/contact-details';
import { customerNamed, welcome } from '#stand-ins/bank/books/customers';
import { lookAfter } from '#stand-ins/bank/books/look-after';
import {
  appointmentOf,
  beginProspect,
  cancelProspect,
  openProspect,
  papersShown,
  type Prospect,
  prospects,
  prospectWith,
  wealthPapers,
} from '#stand-ins/bank/books/prospects';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { isWrapped, openSecret } from '#stand-ins/bank/secrets';
import { remember } from '#stand-ins/bank/sessions';

type VisitorCall = ServiceCall<Visitor>;

/** How he is going to sign on. */
const signOnOf = remember((_: Prospect): { userName?: string; password?: string } => ({}));

/**
 * The control flow comes from the body in each case. The id can be handed in, as some requests
 * carry it elsewhere.
 */
const find = (call: VisitorCall, applicationId = call.body['applicationId']): Prospect =>
  prospectWith(call, applicationId, call.body['controlFlowId']);

/**
 * For the steps that change an application. Those that just read, ask or cancel don't go through
 * here.
 */
const findOpen = (call: VisitorCall, applicationId = call.body['applicationId']): Prospect =>
  openProspect(call, applicationId, call.body['controlFlowId']);

const hasShown = ({ documents }: Prospect, type: string) =>
  documents.some(({ documentIdType }) => documentIdType === type);

/** All that tells the bank who he is and where he lives. */
const papers = ['HKID', 'ADDRESS_PROOF', 'SIGNATURE'];

/**
 * Gives empty text while the page isn't filled in, and also if the answer came as a list.
 */
function workOf({ answers }: Prospect): string {
  const work = answers['WorkInformation']?.['Txt_acq_workInfo_status'];
  return typeof work === 'string' ? work : '';
}

/**
 * Whoever earns has to prove an income, all others what they own, and that includes those who
 * haven't told their work yet. One paper from each list is enough, but no list can be left out.
 */
function hasShownWealth(prospect: Prospect): boolean {
  const earns = ['EMPLOYED', 'SELF_EMPLOYED'].includes(workOf(prospect));
  const lists = Object.values(wealthPapers[earns ? 'income' : 'asset']);
  return lists.every((types) => types.some((type) => hasShown(prospect, type)));
}

/** With a card, also what he earns or owns. */
const hasShownAll = (prospect: Prospect) =>
  papers.every((type) => hasShown(prospect, type)) &&
  (prospect.productType === 'casa' || hasShownWealth(prospect));

/** Who has an appointment brings them along. */
const lacksNothing = (prospect: Prospect) => appointmentOf(prospect) !== undefined || hasShownAll(prospect);

/**
 * Read from the answers, where agree writes it, and where initiate and update empty it.
 */
const hasAgreed = ({ answers }: Prospect) => answers['Terms']?.['agreed'] === 'Y';

/**
 * What the app needs to pick up an application where it was left. The password isn't part of it,
 * and the user ID is told after submission only.
 */
function applicationOf(prospect: Prospect) {
  const { applicationId, controlFlowId, productType, segCode, answers } = prospect;
  const isSubmitted = prospect.status === 'SUBMITTED';
  return {
    applicationId,
    controlFlowId,
    productType: productType === 'bundle' ? 'PCCD' : 'CASA',
    segCode,
    answers,
    hasAgreed: hasAgreed(prospect),
    handOver: handOverOf(prospect),
    facialVerificationStatusCode: hasShownAll(prospect) ? 'SMART_VERIFIED' : '',
    isSubmitted,
    userName: isSubmitted ? signOnOf(prospect).userName : undefined,
  };
}

/**
 * The keys are also the segments that chosenProduct accepts, so a product added here can be chosen
 * at once.
 */
const products: Readonly<Record<string, string>> = {
  SOLVANE: 'Everyday Account',
  VELGRAVE: 'Premium Account',
  ZORV_KRQ: 'Wealth Account',
};

/**
 * A segment or type outside these lists makes the parse throw, which initiate does before it
 * touches any application.
 */
const chosenProduct = v.object({
  segCode: v.picklist(Object.keys(products)),
  productType: v.picklist(['CASA', 'PCCD']),
  cardName: v.optional(v.string()),
});

/**
 * Begins an application, or changes the product of an open one if the request names it.
 */
function initiate(call: VisitorCall) {
  const product = v.parse(chosenProduct, call.body);
  const kind = {
    segCode: product.segCode,
    productType: product.productType === 'PCCD' ? 'bundle' : 'casa',
  } as const;
  const prospect = call.body['applicationId'] ? findOpen(call) : beginProspect(call, kind);
  // Pages that are filled in already stay. The terms are emptied, since they were agreed to for
  // the product chosen before.
  Object.assign(prospect, kind, { answers: { ...prospect.answers, Product: product, Terms: {} } });
  return applicationOf(prospect);
}

/** What nobody can leave out, by page. */
const wanted: Readonly<Record<string, readonly string[]>> = {
  PersonalDetails: [
    ...['email', 'mobile', 'givenName', 'surname', 'hkid', 'dateOfBirth', 'birthCountry'].map(
      (end) => `Txt_acq_personalInfo_${end}`,
    ),
    ...['flat', 'street', 'district'].map((end) => `Txt_acq_address_${end}`),
  ],
  StockDetails: ['Txt_acq_stockInfo_knowledgeGroup'],
  WorkInformation: ['Txt_acq_workInfo_status', 'Txt_acq_workInfo_income', 'Txt_acq_workInfo_sourceOfWealth'],
  Regulatory: ['Txt_acq_regulatory_bankingServices', 'Txt_acq_taxInfo_country'],
  CrsDetails: ['Txt_acq_crs_usPerson'],
  InvestmentDetails: ['Txt_acq_investment_aim'],
};

/** Customers with an everyday account don't invest, nor do those who want deposits and payments only. */
const invests = ({ segCode, answers }: Prospect) =>
  segCode !== 'SOLVANE' && answers['Regulatory']?.['Txt_acq_regulatory_bankingServices'] !== 'DEPOSITS';

/**
 * Worked out from the answers as they are now: whoever changes to deposits only is no longer asked
 * for the two pages on investing.
 */
const wantedPages = (prospect: Prospect) =>
  Object.keys(wanted).filter(
    (page) => invests(prospect) || !['StockDetails', 'InvestmentDetails'].includes(page),
  );

/**
 * A field holds one text or a list of texts. Numbers, nested objects and the like fail.
 */
const givenAnswers = v.record(v.string(), v.union([v.string(), v.array(v.string())]));

/**
 * Checks the form of the answers, and that none is missing if the page is said to be complete.
 * Empty text and an empty list both have length 0 and count as missing. Without isComplete, a page
 * half filled in can be saved.
 */
function takeAnswers(pageName: string, given: unknown, isComplete: boolean) {
  const answers = v.safeParse(givenAnswers, given);
  if (!answers.success || (isComplete && wanted[pageName]?.some((field) => !answers.output[field]?.length)))
    throw new Refusal('BAD_ANSWER', "One of your answers is missing, or can't be right.");
  return answers.output;
}

/** Whoever changes an answer has to agree again. */
function update(call: VisitorCall): object {
  const prospect = findOpen(call);
  const { answers, isComplete } = call.body;
  // Limited to the pages in wanted, so the entries Product and Terms can't be written from here.
  // Otherwise anyone could agree without passing the checks in agree.
  const pageName = Object.keys(wanted).find((page) => page === call.body['pageName']);
  if (!pageName) throw new Refusal('NO_SUCH_PAGE', 'This application has no such questions.');
  const taken = takeAnswers(pageName, answers, isComplete === true);
  // Compared by content: saving a page again with the same answers keeps the agreement.
  const isNew = !isDeepStrictEqual(prospect.answers[pageName], taken);
  // The page is replaced as a whole, not merged, so a field that isn't sent is gone.
  prospect.answers = { ...prospect.answers, [pageName]: taken, ...(isNew && { Terms: {} }) };
  // The contact is kept apart from the answers and has to follow them. '+852 6123 0000' becomes
  // '6123 0000', as the code of the country isn't part of it. Fields not given yet become empty
  // text.
  if (pageName === 'PersonalDetails')
    prospect.contact = {
      mobile: String(taken['Txt_acq_personalInfo_mobile'] ?? '').replace('+852 ', ''),
      email: String(taken['Txt_acq_personalInfo_email'] ?? ''),
    };
  return {};
}

function agree(call: VisitorCall) {
  const prospect = findOpen(call);
  // Checks all pages again as complete, because update also takes half-filled ones. A page that
  // was never saved is undefined, which is no record, and is refused in the same way.
  for (const page of wantedPages(prospect)) takeAnswers(page, prospect.answers[page], true);
  prospect.answers = { ...prospect.answers, Terms: { agreed: 'Y' } };
  return handOverOf(prospect);
}

/**
 * Tells the app which papers are wanted, which are there, and how the application stands. The two
 * lists of papers go out as JSON text within the answer, not as arrays.
 */
function handOverOf(prospect: Prospect) {
  const { applicationId, controlFlowId, productType, segCode, documents } = prospect;
  const isBundle = productType === 'bundle';
  const required = [...papers, ...(isBundle ? ['INCOME_PROOF'] : [])];
  // An appointment is enough for appret, but not for the decision on a card: a bundle with an
  // appointment and papers still to come is approved in principle only. Without a card the
  // decision is an approval from the start.
  return {
    requiredDocuments: JSON.stringify(required.map((documentIdType) => ({ documentIdType }))),
    documentDetails: JSON.stringify(documents.map(({ documentIdType }) => ({ documentIdType }))),
    appret: lacksNothing(prospect),
    productDecision: isBundle && !hasShownAll(prospect) ? 'IN_PRINCIPAL_APPROVED' : 'APPROVED',
    employmentStatus: workOf(prospect),
    tradeAppnumber: applicationId,
    controlFlowID: controlFlowId,
    productName: products[segCode],
    productPackageName: segCode,
    productType: isBundle ? 'PCCD' : '',
    segCode,
    NTBFlow: 'true',
  };
}

/** No sign three times in a row, and no rows that everybody tries. */
const rulesFor = (regex: string) => ({
  regex,
  consRegex: '^(?!.*(.)\\1\\1).*$',
  seqRegex: '012|123|234|345|456|567|678|789|987|876|765|654|543|432|321|210|abc|qwe',
});

/**
 * A user ID has 8 to 15 letters and digits, a password 8 to 20 signs without spaces. Both need at
 * least one letter and one digit.
 */
const credentialRules = {
  username: rulesFor('^(?=.*\\d)(?=.*[A-Za-z])[A-Za-z\\d]{8,15}$'),
  password: rulesFor('^(?=.*\\d)(?=.*[A-Za-z])\\S{8,20}$'),
};

/**
 * The first two patterns have to match, the third must not. Case doesn't count for repeated signs,
 * so 'aAa' is refused like 'aaa'. 'harper27x' passes: nine signs with digits, none three times in
 * a row, and no row from the list.
 */
const isFit = (text: string, { regex, consRegex, seqRegex }: ReturnType<typeof rulesFor>) =>
  new RegExp(regex).test(text) && new RegExp(consRegex, 'i').test(text) && !new RegExp(seqRegex).test(text);

/** Other prospects may have chosen it, too. */
const isFree = (call: VisitorCall, userName: string, prospect?: Prospect) =>
  !customerNamed(call.customers, userName) &&
  !prospects(call).some((one) => one !== prospect && signOnOf(one).userName === userName);

/**
 * Keeps the user ID and password for an application whose terms are agreed to. The customer
 * himself doesn't exist yet: open hands both over when the application is submitted.
 */
function register(call: VisitorCall): object {
  const { body } = call;
  const prospect = findOpen(call, body['referenceId']);
  // Both fields have to come wrapped, and are opened in the order of their names here, which the
  // destructuring relies on.
  const [userName, password] = ['encryptedUserName', 'encryptedPassword'].map((field) => {
    const secret = String(body[field]);
    if (!isWrapped(secret)) throw new Refusal('CLEAR_SECRET', 'A secret was sent in clear.', { status: 400 });
    return openSecret(secret);
  }) as [string, string];
  if (!hasAgreed(prospect)) throw new Refusal('NO_TERMS', 'Please agree to the terms first.');
  if (!isFit(userName, credentialRules.username))
    throw new Refusal('BAD_USER_NAME', 'Please choose another user ID.');
  // The user ID mustn't contain the password, whatever the case: 'Harbour20' is refused with
  // 'harbour2027'.
  if (!isFit(password, credentialRules.password) || userName.toLowerCase().includes(password.toLowerCase()))
    throw new Refusal('WEAK_PASSWORD', 'Please choose another password.');
  // The prospect himself is left out of the search, so he can register again under the same ID
  // with another password.
  if (!isFree(call, userName, prospect))
    throw new Refusal('TAKEN', 'This user ID is taken. Please choose another one.');
  // Written after all checks, so a refused attempt leaves an earlier choice as it was.
  Object.assign(signOnOf(prospect), { userName, password });
  return {};
}

/** Who has shown his papers is a customer from now on. All others come to a branch first. */
function open(prospect: Prospect, { customers, market }: VisitorCall): void {
  // Read here, before submit deletes the password.
  const { userName, password } = signOnOf(prospect);
  const cardName =
    prospect.productType === 'bundle' ? String(prospect.answers['Product']?.['cardName']) : undefined;
  // With papers still to come there is no customer and no account, though submit goes on to mark
  // the application as submitted.
  if (!hasShownAll(prospect)) return;
  // Nobody has to see him at a branch any more.
  delete prospect.appointment;
  const details = prospect.answers['PersonalDetails'] ?? {};
  // The chosen ID and password are passed on together or not at all, as an application can be
  // submitted without registering.
  const customer = welcome(customers, {
    market,
    firstName: String(details['Txt_acq_personalInfo_givenName']),
    lastName: String(details['Txt_acq_personalInfo_surname']),
    bornOn: String(details['Txt_acq_personalInfo_dateOfBirth']),
    segment: prospect.segCode,
    contact: { phone: prospect.contact.mobile, email: prospect.contact.email, postcode: '' },
    ...(userName && { chosenId: userName, password }),
  });
  enterDetails(customer, market, {
    addressline1: String(details['Txt_acq_address_flat']),
    addressline2: String(details['Txt_acq_address_street']),
    town: String(details['Txt_acq_address_district']),
  });
  lookAfter(customer, market);
  const { books } = customer;
  const { currency } = market;
  const productName = products[prospect.segCode] ?? '';
  // Comes first of the things opened, since the record of the application and the debit card both
  // refer to this account.
  const account = books.openAccount({ kind: 'current', name: productName, currency });
  const applied = { kind: 'deposit', productName, productCode: prospect.segCode } as const;
  // The new customer finds his application among his own under the id it had before. It takes over
  // the day he began and counts as booked, with the account attached.
  const application = beginApplication(customer, applied, prospect.applicationId);
  Object.assign(application, { startedOn: prospect.startedOn, status: 'BOOKED', account });
  const pin = cardPrint.firstPin;
  // Everyone gets a debit card. The account for a card below comes with a bundle only, has a limit
  // of 30,000 in the currency of the market, and starts inactive. Both begin with the same PIN.
  books.issueDebitCard({ account, pin });
  if (cardName)
    books.openAccount({
      kind: 'card',
      name: cardName,
      currency,
      limit: new Big(30_000),
      status: 'inactive',
      pin,
    });
}

/**
 * The last step. The application is named in the address here, while its control flow still comes
 * from the body.
 */
function submit(call: VisitorCall): object {
  const prospect = findOpen(call, call.uri[0]);
  if (!hasAgreed(prospect)) throw new Refusal('NO_TERMS', 'Please agree to the terms first.');
  // Before the status changes: if opening fails with an error, the application isn't marked as
  // submitted.
  open(prospect, call);
  prospect.status = 'SUBMITTED';
  // The customer has been made by now, so the password needn't stay here. The user ID does:
  // applicationOf shows it, and isFree still counts it as taken.
  delete signOnOf(prospect).password;
  return {};
}

/**
 * Offered under Product, with the name as the value too. The chosen name later becomes the name of
 * the card account.
 */
const cards = ['Cashback Card', 'Platinum Card', 'Travel Card'];

/** Who can open an account, what accounts and cards cost and bring, and when the chat is open. */
const texts = {
  PersonalDetails: {
    fields: {
      Txt_acq_personalInfo_dateOfBirth: {
        leastAge: 18,
        errorMsg: 'Please check this date. You have to be 18 to open an account here.',
      },
    },
  },
  CrsDetails: {
    fields: { Txt_acq_crs_usPerson: { guards: { Y: 'Btn_acq_crs_usPerson' } } },
    Btn_acq_crs_usPerson: {
      title: 'Citizens of the United States',
      text: 'We open their accounts in our branches only. If this is right, your application ends here.',
      accept: 'End my application',
      decline: 'Change my answer',
      ends: true,
    },
  },
  Product: {
    fields: {
      segCode: {
        helpTitle: 'Our accounts',
        help: 'The Everyday Account is free. The Premium Account comes with an adviser, and costs HKD 380 a month while you have less than HKD 1,000,000 with us. With the Wealth Account that is HKD 8,000,000.',
      },
      cardName: {
        options: cards.map((name) => ({ value: name, name })),
        helpTitle: 'Our cards',
        help: 'The Cashback Card gives money back on all that you buy. The Platinum Card earns points, and opens lounges at airports. The Travel Card has no fees abroad.',
      },
    },
  },
  BundleAccountOpening: {
    Start: { Lbl_Need_1: 'You are 18 or older and live in Hong Kong' },
    ChatContent: {
      ChatBox_offline: { desc: 'Our chat is open from Monday to Friday, 9:00 to 18:00, Hong Kong time.' },
      isChatBoxAvailable: Object.fromEntries(
        ['Product', ...Object.keys(wanted), 'UserNameReg'].map((page) => [page, true]),
      ),
      'online-hours': '09:00-18:00',
      casa: {
        faq: {
          Product: [
            {
              question: 'What does an account cost?',
              answer:
                'The Everyday Account is free. For the others there is a monthly fee while you have less with us than the account asks for.',
            },
            {
              question: 'Can I add a card later?',
              answer: 'Yes. As a customer you can apply for a card in the app.',
            },
          ],
        },
      },
      bundle: {
        faq: {
          Product: [
            {
              question: 'When does my card come?',
              answer: 'About a week after your account is open. You activate it in the app.',
            },
            {
              question: 'Do I get the card in any case?',
              answer: 'We look at your income first. Your account opens either way.',
            },
          ],
        },
      },
    },
  },
};

/** Somebody who doesn't bank here yet opens an account. */
export const accountOpening: Answers = {
  ways: [
    {
      group: 'Getting started',
      label: 'Open your first account',
      key: 'LUMORA_CASACARDCHATFLOW',
      shows: 'Become a customer',
      markets: ['HK'],
      visitor: 'only',
    },
    {
      group: 'Getting started',
      label: 'Choose a user ID, with all papers shown',
      key: 'LUMORA_CASACARDCHATFLOW',
      params: { ...papersShown, productType: 'PCCD' },
      shows: 'Choose how to sign on',
      leave: ['Back', 'Leave'],
      markets: ['HK'],
      visitor: 'only',
    },
  ],
  markets: {
    HK: {
      texts: { bundleAccountOpening: texts },
      featureRules: {
        acqNTBHKTMXEnable: true,
        isHKKRQInvEnabled: true,
        currencymanagerLinkEnabled: true,
      },
    },
  },
  documents: {
    '/public/account-opening/terms': publicPage(
      'Terms of accounts and services',
      'You can pay in and take out money at any time, and close your account whenever you like.',
    ),
    '/public/account-opening/fees': publicPage('Fees', 'The Everyday Account is free.'),
    '/public/account-opening/data': publicPage(
      'How we use your data',
      'We use what you tell us to open and run your account, and for nothing else.',
    ),
    '/public/account-opening/currency-manager': publicPage(
      'Terms of the currency manager',
      'You exchange currencies at the rate that the app shows you.',
    ),
    '/public/account-opening/chat': publicPage(
      'Chat',
      'Good day. How can we help you with your application?',
    ),
  },
  visitors: {
    services: {
      'bundleAccountOpening/casa_applicationinitiate': initiate,
      'bundleAccountOpening/casa_applicationinquiry': (call) => applicationOf(find(call)),
      'bundleAccountOpening/casa_applicationupdate': update,
      'bundleAccountOpening/casa_termsacceptance': agree,
      'bundleAccountOpening/casa_applicationcancel': (call) => {
        cancelProspect(call, call.body['applicationId'], call.body['controlFlowId']);
        return {};
      },
      'bundleAccountOpening/casa_applicationfinalsubmit': submit,
      'idBasedRegFUIP/userNameAvailability': (call) => {
        // Whoever asks has to name an application, and his own earlier choice then doesn't count
        // as taken. It needn't be open any more.
        const prospect = find(call);
        const userName = String(call.body['userName']);
        // Customers' numbers are found in the same way, and nobody can ask for them here.
        return { isAvailable: isFit(userName, credentialRules.username) && isFree(call, userName, prospect) };
      },
      'idBasedRegFUIP/apiRegistration': register,
      'fraudSignals/submit': (call) => {
        // Nothing is kept of the signals. The result of the search is dropped too, so it serves as
        // a check of the application alone.
        find(call);
        return {};
      },
    },
  },
};
