import { flag, id, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What can be chosen in a form. */
const options = [{ key: id, title: text, note: text }];

/** A form's answers by its fields: what was typed, or the key of what was chosen. */
const answers = { '*': text };

/** Names the application. The control flow is a new one each time that it is opened. */
const ids = { applicationId: text, controlFlowId: text };

const consent = { consentType: text, consentGivenFlag: flag };

/** Applications for a savings account, of which a customer has one at a time. */
export const acqph = {
  /** Opens the one with this number, or a new one. */
  'acqph/initAction': {
    body: { urn: text, controlFlowId: text },
    reply: { urn: text, controlFlowId: text },
  },

  /** What the customer has saved, else what the bank knows, and what he can choose from. */
  'acqph/LiabilitiesProductsApplicationInquiry': {
    body: { ...ids, payload: { controlFlowId: text } },
    reply: {
      applicantId: text,
      applicationStatus: text,
      product: { accountName: text, currencyCode: text },
      applicant: { name: text, dateOfBirth: text },
      details: { PersonalInfo: answers, Homeaddress: answers, SowPage: answers },
      lists: {
        countries: options,
        phoneCodes: options,
        provinces: options,
        cities: [{ key: id, title: text, postalCode: text, provinceCode: text }],
        employmentStatuses: options,
        jobTitles: options,
        occupations: options,
        industries: options,
        incomeRanges: options,
        pensionRanges: options,
        sourcesOfWealth: options,
        /** Of who supports the customer. */
        sourceOfWealthTypes: options,
        relationships: options,
      },
    },
  },

  /** The customer begins, perhaps with the offer of a campaign. */
  'acqph/LiabilitiesProductsApplicationAdd': {
    body: {
      ...ids,
      payload: {
        controlFlowId: text,
        spokenLanguageCode: text,
        correspondenceLanguageCode: text,
        campaignId: text,
        waveId: text,
        productPackageName: text,
        customerSegment: text,
        usTaxResidentFlag: flag,
        consentDetails: [consent],
      },
    },
    reply: { applicantId: text, applicationStatus: text },
  },

  /** Saves a form. */
  'acqph/LiabilitiesProductsApplicationUpdate': {
    body: {
      ...ids,
      applicantId: text,
      payload: {
        controlFlowId: text,
        pageName: word('PersonalInfo', 'Homeaddress', 'SowPage'),
        fields: { '*': maybe(text) },
      },
    },
  },

  /** The applicant has accepted the terms. */
  'acqph/LiabilitiesProductsConsentUpdate': {
    body: { ...ids, applicantId: text, payload: { controlFlowId: text, consentDetails: [consent] } },
  },

  /** Applies, with all that was saved. */
  'acqph/LiabilitiesProductsApplicationFinalSubmit': {
    body: { ...ids, applicantId: text, payload: { controlFlowId: text } },
    /** "BOOKED": the account is open. With any other the bank looks at the application first. */
    reply: { applicationStatus: text },
  },

  /** The account that was opened. */
  'acqph/LiabilitiesProductsApplicationStatusWithAccountDetailsInquiry': {
    body: { ...ids, payload: { controlFlowId: text } },
    reply: { accountName: text, displayAccountNumber: text, currencyCode: text },
  },
} as const satisfies ServiceRows;
