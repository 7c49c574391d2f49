/*
 * Takes a customer through certifying his tax residence. Opening the form issues fresh document
 * ids, the declaration must name the latest of them and yields a control flow id, and the
 * certification then completes that flow. The declaration is kept between the two steps because
 * its US residency status is checked against the certification. Only a certification free of
 * contradictions is stored as the customer's last one, which the next opening shows.
 */
import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { contactDetailsOf, letterboxOf } from '#stand-ins/bank/books/contact-details';
import type { Customer } from '#stand-ins/bank/books/customers';
import { certificationsOf } from '#stand-ins/bank/books/tax-forms';
import { orders } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

const filled = v.pipe(v.string(), v.nonEmpty());
const empty = v.literal('');
const country = v.pipe(v.string(), v.regex(/^[A-Z]{2}$/));
const tin = v.pipe(v.string(), v.regex(/^[a-zA-Z\d]{1,20}$/));
/**
 * Between 1 and 250 characters, without asterisks, round brackets, hyphens or the curly quotes
 * listed. The hyphen stands last in the brackets so that it means itself and not a range.
 */
const remark = v.pipe(v.string(), v.regex(/^[^*‘”()-]{1,250}$/));
const reason = v.strictObject({ value: v.picklist(['Y', 'N']), remarks: empty });
/**
 * Only this kind of reason takes words: 'Y' demands a remark and 'N' forbids one. The plain reason
 * above forbids remarks for both.
 */
const otherReason = v.union([
  v.strictObject({ value: v.literal('Y'), remarks: remark }),
  v.strictObject({ value: v.literal('N'), remarks: empty }),
]);

/**
 * A strict object refuses unknown fields, so a new field in the app's form must be added here too.
 * The fields marked empty must be sent, but with nothing in them.
 */
const declaration = v.strictObject({
  documentType: filled,
  documentId: filled,
  crsFormPurpose: filled,
  usTaxId: empty,
  usResidencyStatus: v.string(),
  fatcaCertificationStatus: empty,
  crsCertificationStatus: empty,
});

/**
 * Each residence has one of three shapes: a taxpayer number without a reason, reason 'A' or 'C'
 * without a remark, or reason 'B' with one. There are 1 to 5 residences, a single explanation with
 * exactly four reasons, and exactly two documents.
 */
const certification = v.strictObject({
  controlFlowId: filled,
  residencyStatusCode: v.picklist(['', 'PERMANENT_RESIDENT', 'US_CITIZEN', 'RESIDENT_ALIEN']),
  countryOfBirth: country,
  taxResidencies: v.pipe(
    v.array(
      v.union([
        v.strictObject({ country, tinNumber: tin, reason: empty, remarks: empty }),
        v.strictObject({ country, tinNumber: empty, reason: v.picklist(['A', 'C']), remarks: empty }),
        v.strictObject({ country, tinNumber: empty, reason: v.literal('B'), remarks: remark }),
      ]),
    ),
    v.minLength(1),
    v.maxLength(5),
  ),
  reasonableExplanation: v.strictTuple([
    v.strictObject({
      country: v.union([empty, country]),
      reason: v.strictTuple([reason, reason, reason, otherReason]),
    }),
  ]),
  documents: v.pipe(v.array(v.strictObject({ documentId: filled, documentType: filled })), v.length(2)),
});

/** The papers of the form that the customer has opened last. */
const files = remember((_: Customer): { papers?: Answer<'taxCertification/open'>['papers'] } => ({}));
/**
 * Holds each declaration between review, which returns the control flow id, and confirm, which
 * hands it to the callback in certify.
 */
const declarations = orders<v.InferOutput<typeof declaration>>();

function openForm({ customer }: ServiceCall): Answer<'taxCertification/open'> {
  const file = files(customer);
  // Replaces the papers of any earlier opening, so a form opened before this one no longer passes
  // takeDeclaration.
  file.papers = {
    documentType: 'CRS_SELF_CERTIFICATION',
    documentId: randomUUID(),
    documentId1: randomUUID(),
    documentType2: 'CRS_REASONABLE_EXPLANATION',
    documentId2: randomUUID(),
  };
  return { papers: file.papers, last: certificationsOf(customer).last };
}

function showAddresses({ customer, market }: ServiceCall): Answer<'taxCertification/addresses'> {
  // A customer without a residential address gets an empty object. The spreads hand out copies, so
  // that changes to the answer's own fields don't reach the books.
  const { residential = {} } = contactDetailsOf(customer, market).addresses;
  return { residential: { ...residential }, mailing: { ...letterboxOf(customer, market).address } };
}

/** Who has opened the form again since, on another phone say, goes on there. */
function takeDeclaration(call: ServiceCall): Answer<'taxCertification/declaration'> {
  const declared = v.parse(declaration, call.body);
  // This also refuses a customer who has not opened the form: his papers are undefined, which no
  // filled documentId can equal.
  if (declared.documentId !== files(call.customer).papers?.documentId)
    throw new Refusal('OPENED_AGAIN', 'You have opened this form elsewhere. Go on there, or begin anew.');
  return { controlFlowId: declarations.review(call, declared) };
}

function certify(call: ServiceCall): object {
  // The form's shape is checked before confirm is called, so a malformed body fails without
  // reaching the kept declaration.
  const certified = v.parse(certification, call.body);
  return declarations.confirm(call, ({ usResidencyStatus }) => {
    const countries = certified.taxResidencies.map((one) => one.country);
    const [explanation] = certified.reasonableExplanation;
    const isExplained = explanation?.reason.some(({ value }) => value === 'Y') === true;
    // Four contradictions are caught. A country is named twice: SG and SG make a set of 1 from a
    // list of 2. The explanation has a country but no 'Y', or a 'Y' but no country. It explains a
    // country that is also declared as a residence. Or only one of the two steps gives a US
    // status. An empty explanation country can't match a residence, as those have two capital
    // letters.
    const isContradictory =
      new Set(countries).size < countries.length ||
      Boolean(explanation?.country) !== isExplained ||
      countries.includes(explanation?.country ?? '') ||
      Boolean(usResidencyStatus) !== Boolean(certified.residencyStatusCode);
    if (isContradictory) throw new Refusal('CONTRADICTION', 'Some of your answers contradict each other.');
    // Comes after the check, so a refused form leaves the former certification in place.
    certificationsOf(call.customer).last = { certifiedOn: today(), countries };
    return {};
  });
}

/** Where customers are tax residents, which the bank has to know. */
export const taxCertification: Answers = {
  rules: {
    featureRules: { isPS_CRS_Update_Address_Enabled: true },
    texts: {
      profilesettings: {
        CRS_form_100: {
          Txt_CRS_TAX_DECLARATION_TIN_MAX_LENGTH_CHAR: '20',
          Txt_CRS_TaxationDetail_TIN_Hint: 'Letters and digits, without blanks',
          Txt_CRS_TaxationDetail_TIN_LABEL_Error_msg:
            'A taxpayer number has letters and digits only, without blanks.',
          Txt_CRS_Declaration_Ack_Title3:
            'I will tell the bank within 30 days when anything changes that makes this form incorrect.',
        },
      },
    },
  },
  ways: [{ group: 'Services', label: 'Tax residence', key: 'LUMORA_CRS', shows: 'Tax residence' }],
  services: {
    'taxCertification/open': openForm,
    'taxCertification/addresses': showAddresses,
    'taxCertification/declaration': takeDeclaration,
    'taxCertification/certify': certify,
  },
};
