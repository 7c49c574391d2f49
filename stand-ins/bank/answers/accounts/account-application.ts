/*
 * Takes a customer through an application for a savings account, from the first call to the booked
 * account. Each customer has one application in kept, and find lets a service touch it only with
 * the right id, flow id and status. The calls must come in order: initAction opens it, Add makes
 * it a draft, Update fills the three forms, ConsentUpdate notes the agreement, and FinalSubmit
 * checks everything again and decides whether the account is opened at once or people look first.
 * Contact details come from the bank's books, and changed ones go back there only on submission.
 */
import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import * as v from 'valibot';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { listsOf } from '#stand-ins/bank/application-lists';
import { knownContact, mobileIn, takeContact } from '#stand-ins/bank/applied-contact';
import { checkEligible } from '#stand-ins/bank/books/account-products';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import {
  type Application as Listed,
  beginApplication,
  pendingOffersOf,
  refer,
} from '#stand-ins/bank/books/applications';
import { isMobileTaken } from '#stand-ins/bank/books/contact-details';
import { publicPage } from '#stand-ins/bank/http';
import { pdfOf } from '#stand-ins/bank/pdf';
import { tellConfirmed } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

type Fields = Readonly<Record<string, string>>;
/**
 * Add turns NEW into DRAFT, and FinalSubmit turns DRAFT into one of the other three. PENDING
 * becomes BOOKED later, when the callback given to refer runs book.
 */
type Status = 'NEW' | 'DRAFT' | 'PENDING' | 'PENDING_BY_BIRTH' | 'BOOKED';

interface Application {
  readonly id: string;
  /** Of the last time that it was opened: an older one is good for nothing. */
  flow: string;
  /**
   * Empty until Add sets it, which is also when the application enters the customer's list.
   */
  applicantId: string;
  status: Status;
  /**
   * Keyed by page name, with the same three names as formsOf. FinalSubmit looks the forms up by
   * these names, so a page renamed in one place only would count as missing.
   */
  details: Readonly<Record<string, Fields>>;
  /** Phone number and address as the bank had them when they were taken over. */
  known: Fields;
  /** He has signed another phone number or address, which hold for the whole bank once he applies. */
  newContact?: Fields;
  hasAgreed: boolean;
  /** Among all that he has applied for. */
  listed?: Listed;
}

/**
 * Kept under the customer and not under the visit, so an unfinished application can be taken up
 * again. There is room for one, and a new one takes the place of a booked one.
 */
const kept = remember((): { application?: Application } => ({}));
const accountName = 'Online Savings';
const productCode = 'ONLINE_SAVINGS';

const begin = (): Application => ({
  id: randomUUID(),
  flow: '',
  applicantId: '',
  status: 'NEW',
  hasAgreed: false,
  details: { PersonalInfo: {}, Homeaddress: {}, SowPage: {} },
  known: {},
});

/** Until he applies, what he has changed at the bank since counts for more than what he has told here. */
function takeOverContact(call: ServiceCall, application: Application): void {
  // Equal details leave the form alone, so reopening keeps an address that he has typed here. Once
  // they differ, the whole Homeaddress form is replaced and the signed newContact goes too;
  // otherwise submission would write the older entry over the newer one. After submission nothing
  // is taken over any more.
  const known = knownContact(call);
  if (!['NEW', 'DRAFT'].includes(application.status) || isDeepStrictEqual(known, application.known)) return;
  application.known = known;
  application.details = { ...application.details, Homeaddress: known };
  delete application.newContact;
}

const notOpen = () => new Refusal('NO_OPEN_APPLICATION', 'This application is not open. Please start again.');

/**
 * Without statuses, an application in any status will do, which the inquiry uses. With them, a
 * call out of turn, such as a second Add on a draft, is refused like an unknown application.
 */
function find({ customer, body }: ServiceCall, ...statuses: readonly Status[]): Application {
  const { application } = kept(customer);
  const isThis = application?.id === body['applicationId'] && application?.flow === body['controlFlowId'];
  if (!application || !isThis || (statuses.length > 0 && !statuses.includes(application.status)))
    throw notOpen();
  // The inquiry can come before Add, when there is no applicant id yet, so the ids are compared
  // only once both sides have one.
  if (application.applicantId && body['applicantId'] && body['applicantId'] !== application.applicantId)
    throw new Refusal('NO_SUCH_APPLICANT', 'This application is not yours.');
  return application;
}

const payloadOf = <Schema extends v.GenericSchema>({ body }: ServiceCall, schema: Schema) => {
  // Callers get the parsed output and not the raw body, so texts arrive trimmed: " Cebu " is kept
  // as "Cebu".
  const payload = v.safeParse(schema, body['payload']);
  if (!payload.success) throw new Refusal('BAD_DETAILS', 'Some of these details can’t be right.');
  return payload.output;
};

/** What each form must hold; what else it asks follows from the answers. */
function formsOf({ market }: Call) {
  // The choices come from the same lists that the inquiry sends to the app, so what can be picked
  // there passes here. Tax numbers have 9 or 12 digits, without dashes. In the two forms with a
  // rest, further fields are let through, but each must be a text that isn't blank.
  const lists = listsOf(market);
  const one = (of: readonly { readonly key: string }[]) => v.picklist(of.map(({ key }) => key));
  const text = v.pipe(v.string(), v.trim(), v.nonEmpty());
  return {
    PersonalInfo: v.object({
      cityName: text,
      countryOfBirth: one(lists.countries),
      taxNumber: v.pipe(v.string(), v.regex(/^\d{9}(\d{3})?$/)),
    }),
    Homeaddress: v.objectWithRest(
      {
        phoneCountryCode: one(lists.phoneCodes),
        phoneNumber: text,
        countryOfBirth: one(lists.countries),
        cityName: text,
        street: text,
        mailingAddress: v.picklist(['Home', 'Office']),
      },
      text,
    ),
    SowPage: v.objectWithRest({ employmentStatus: one(lists.employmentStatuses) }, text),
  };
}

/** An address is signed in words that the customer can read on his phone. */
function readable(fields: Fields, { countries, phoneCodes, provinces }: ReturnType<typeof listsOf>) {
  // Keyed by the names after the renaming below. A field that isn't listed here, such as street,
  // is signed with its value as it stands.
  const chosenFrom: Readonly<Record<string, typeof countries>> = {
    phoneCountryCode: phoneCodes,
    country: countries,
    province: provinces,
    officeCountry: countries,
    officeProvince: provinces,
  };
  const signed: Record<string, string> = {};
  for (const [field, value] of Object.entries(fields)) {
    // The order matters: the prefix goes first, then the endings. So ofcCountryOfBirth becomes
    // officeCountryOfBirth and then officeCountry, while provinceCode becomes province. The
    // pattern starts at "rovince" to fit both a small and a capital P. A name that came out
    // differently would miss its list, and the customer would sign a bare key.
    const name = field.replace(/^ofc/, 'office').replace('OfBirth', '').replace('rovinceCode', 'rovince');
    // Turns a key into its title. A value that its list doesn't hold is signed unchanged.
    signed[name] = chosenFrom[name]?.find(({ key }) => key === value)?.title ?? value;
  }
  return signed;
}

/** Some applications are looked at by people first. Whoever was born or lives abroad shows them his passport. */
function statusOf({ PersonalInfo, Homeaddress, SowPage }: Application['details']): Status {
  // In Homeaddress, countryOfBirth holds the country where he lives, despite its name. This test
  // comes first, so somebody from abroad gets PENDING_BY_BIRTH even if SowPage has a givenName.
  if ([PersonalInfo, Homeaddress].some((form) => form?.['countryOfBirth'] !== 'PH'))
    return 'PENDING_BY_BIRTH';
  return SowPage?.['givenName'] ? 'PENDING' : 'BOOKED';
}

function book({ customer, market }: ServiceCall, application: Application): void {
  // Runs either within FinalSubmit or later from refer, so it sets the status itself and does not
  // count on the caller having done so.
  const account = customer.books.openAccount({
    kind: 'savings',
    name: accountName,
    currency: market.currency,
  });
  application.status = 'BOOKED';
  // Changes the listed object in place, because the customer's list was given that object by
  // beginApplication. The last service also reads the account from it.
  if (application.listed) Object.assign(application.listed, { status: 'BOOKED', account });
}

/**
 * The literal true makes agreement a condition: a false flag fails the schema and ends as
 * BAD_DETAILS, not as a stored no.
 */
const consents = v.object({
  consentDetails: v.tuple([
    v.object({ consentType: v.literal('TC_CONSENT'), consentGivenFlag: v.literal(true) }),
  ]),
});

/**
 * The order of the two consents is fixed, and Add picks the marketing one by its position.
 * Marketing may be refused; the two flags about US tax must be false, or the application stays
 * NEW.
 */
const crossSell = v.object({
  campaignId: v.string(),
  productPackageName: v.picklist(['', productCode]),
  customerSegment: v.picklist(['', 'SOLVANE', 'VELGRAVE', 'OSTRIMA', 'DUNMEREL', 'ZORV_KRQ']),
  usTaxResidentFlag: v.literal(false),
  consentDetails: v.tuple([
    v.object({ consentType: v.literal('US_TAX_PERSON_CONSENT'), consentGivenFlag: v.literal(false) }),
    v.object({ consentType: v.literal('DIRECT_MARKETING_CONSENT'), consentGivenFlag: v.boolean() }),
  ]),
});

const terms = [
  'You can pay in and take out money at any time.',
  'There is no monthly fee, and no least balance.',
  'We tell you two months before we change the interest.',
];

export const accountApplication: Answers = {
  ways: [
    {
      group: 'Accounts',
      label: 'Open a savings account',
      key: 'LUMORA_OPENACCOUNT',
      params: { campaignId: 'C-2026-18', waveId: '1', productPackageName: 'SAV', customerSegment: 'Solvane' },
      shows: 'Open a savings account',
      countries: ['PH'],
    },
  ],
  markets: { SG: { featureRules: { isPendingApplicationInquiry: true } } },
  // Its forms know the numbers, taxes and provinces of the Philippines only.
  countries: { PH: { featureRules: { isAccountApplicationEnabled: true } } },
  documents: {
    '/public/savings-account-terms.pdf': () => pdfOf('Terms for savings accounts', terms),
    '/public/tax-number': publicPage(
      'Your tax number',
      'It stands on your TIN card, and on each letter of the tax office.',
    ),
  },
  services: {
    'acquisition/pendingApplicationInquiry': ({ customer }) => {
      const { application } = kept(customer);
      // NEW is left out because Add has not been called yet, and BOOKED because nothing is open
      // any more. Drafts and both kinds of pending ones are shown, before the offers from the
      // books.
      const isPending = application && !['NEW', 'BOOKED'].includes(application.status);
      const own = isPending ? [{ applicationId: application.id }] : [];
      return { applicationDetails: [...own, ...pendingOffersOf(customer)] };
    },
    'acqph/initAction': (call) => {
      const { customer, body } = call;
      checkEligible(customer);
      const own = kept(customer);
      // A booked application counts as none, so the next call without a urn begins afresh. A call
      // with the urn of the booked one is refused, since no open application matches it.
      const open = own.application?.status === 'BOOKED' ? undefined : own.application;
      if (body.urn && body.urn !== open?.id) throw notOpen();
      const application = (own.application = open ?? begin());
      // A new flow id at each opening shuts out screens opened earlier: their calls still carry
      // the old id, and find refuses them.
      application.flow = randomUUID();
      takeOverContact(call, application);
      return { urn: application.id, controlFlowId: application.flow };
    },
    'acqph/LiabilitiesProductsApplicationInquiry': (call) => {
      const { id, flow, applicantId, status, details } = find(call);
      const { name, bornOn } = call.customer;
      return {
        applicationId: id,
        controlFlowId: flow,
        applicantId,
        applicationStatus: status,
        product: { accountName, currencyCode: call.market.currency },
        applicant: { name, dateOfBirth: bornOn },
        details,
        lists: listsOf(call.market),
      };
    },
    'acqph/LiabilitiesProductsApplicationAdd': (call) => {
      const application = find(call, 'NEW');
      const [, marketing] = payloadOf(call, crossSell).consentDetails;
      // Only a yes is written. A no here leaves an earlier yes as it was.
      if (marketing.consentGivenFlag) alertsOf(call.customer).hasOffers = true;
      application.status = 'DRAFT';
      application.applicantId = randomUUID();
      application.listed = beginApplication(call.customer, {
        kind: 'onlineSavings',
        productName: accountName,
        productCode,
      });
      return { applicantId: application.applicantId, applicationStatus: application.status };
    },
    'acqph/LiabilitiesProductsApplicationUpdate': (call) => {
      const application = find(call, 'DRAFT');
      const forms = formsOf(call);
      const { pageName, fields } = payloadOf(
        call,
        v.variant('pageName', [
          v.object({ pageName: v.literal('PersonalInfo'), fields: forms.PersonalInfo }),
          v.object({ pageName: v.literal('Homeaddress'), fields: forms.Homeaddress }),
          v.object({ pageName: v.literal('SowPage'), fields: forms.SowPage }),
        ]),
      );
      if (pageName === 'Homeaddress') {
        // Comes before the signature, so that nobody signs for a number that is then refused.
        if (isMobileTaken(call, { phoneNumber: mobileIn(fields) }))
          throw new Refusal('NUMBER_IN_USE', 'Another customer has this mobile number. Please check it.');
        requireSignature(call, 'demographic_update', readable(fields, listsOf(call.market)));
        // Only set aside here. Until FinalSubmit the bank goes on using the old contact details.
        application.newContact = fields;
      }
      // Replaces the whole page, so a field that he left out this time is gone and does not linger
      // from an earlier answer.
      application.details = { ...application.details, [pageName]: fields };
      return {};
    },
    'acqph/LiabilitiesProductsConsentUpdate': (call) => {
      payloadOf(call, consents);
      find(call, 'DRAFT').hasAgreed = true;
      return {};
    },
    'acqph/LiabilitiesProductsApplicationFinalSubmit': protect('authentication/AccountOpening', (call) => {
      const application = find(call, 'DRAFT');
      // Update has checked each page it stored, but pages never sent are still empty, and a
      // takeover may have put bank data into Homeaddress that lacks a required field.
      const isComplete = Object.entries(formsOf(call)).every(([name, form]) =>
        v.is(form, application.details[name]),
      );
      if (!application.hasAgreed || !isComplete)
        throw new Refusal('INCOMPLETE', 'Some details are missing in your application.');
      tellConfirmed(application.details);
      // Must come before the status is settled for good only in the sense that a failure here
      // leaves a draft. Details that were merely taken over from the bank need no writing back.
      if (application.newContact) takeContact(call, application.newContact);
      application.status = statusOf(application.details);
      if (application.status === 'BOOKED') book(call, application);
      // Until he has shown his passport at a branch, it waits for him.
      else if (application.status === 'PENDING' && application.listed)
        refer(call.customer, application.listed, () => book(call, application));
      return { applicationStatus: application.status };
    }),
    'acqph/LiabilitiesProductsApplicationStatusWithAccountDetailsInquiry': (call) => {
      // The account is there only after book has run, so an application that still waits is turned
      // away by find.
      const account = find(call, 'BOOKED').listed?.account;
      if (!account) throw new Refusal('NO_ACCOUNT', 'There is no account yet.');
      return {
        accountName: account.name,
        displayAccountNumber: masked(account),
        currencyCode: account.currency,
      };
    },
  },
};
