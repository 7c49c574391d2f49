/*
 * Takes an application for a second card on a customer's card account from the form to the issued
 * card. Adding one opens a draft and answers with the documents it needs; uploads and removals
 * answer with that same description, brought up to date. Submitting then either issues the card or
 * ends the draft. The application's status ties the steps together: they work on drafts alone, and
 * a pending draft can be listed again to carry on with it.
 */
import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf } from '#stand-ins/bank/books/amounts';
import { type Application, applicationWith, beginApplication } from '#stand-ins/bank/books/applications';
import { logoOf } from '#stand-ins/bank/books/card-print';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { issueAddOnCard } from '#stand-ins/bank/books/supplementary-cards';
import { cardInUse, cardsInUse } from '#stand-ins/bank/cards';
import { readFile } from '#stand-ins/bank/files';
import { countryOf, type Market } from '#stand-ins/bank/markets';
import { tellConfirmed } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Holds no content: the upload goes through readFile, and just its name and type are noted here.
 */
interface Document {
  readonly id: string;
  readonly type: string;
  readonly name: string;
}

/**
 * The card is the main one, whose account pays. Later calls must send the controlFlowId back.
 * Documents is the one part that changes after creation, through push and splice.
 */
interface AddOn {
  readonly application: Application;
  readonly card: Account;
  readonly controlFlowId: string;
  readonly fields: Readonly<Record<string, string>>;
  readonly cardMember: string;
  readonly documents: Document[];
}

/**
 * Cancelled and booked entries stay in the list, so lookups have to go by the application's
 * status.
 */
const addOns = remember((_: Customer): AddOn[] => []);

/** By kind of proof, the sets of documents of which one is enough. */
function proofsFor({ fields }: AddOn, market: Market): Readonly<Record<string, readonly string[][]>> {
  // Each key is a kind of proof that must be met, each inner array one way to meet it. A child in
  // Hong Kong with an identity card needs hk_id, by one two-sided scan or by front and back, and
  // other, by a birth certificate. The spreads of false add no key.
  const identity = countryOf(market) === 'HK' ? 'hk_id' : 'sg_id';
  return {
    [identity]:
      fields['identityType'] === 'ID_CARD'
        ? [['NRIC_BOTH_SIDES'], ['NRIC_FRONT_SIDE', 'NRIC_BACK_SIDE']]
        : [['PASSPORT']],
    ...(fields['residence'] === 'OTHER' && { address: [['UTILITY_BILL'], ['BANK_STATEMENT']] }),
    ...(fields['relationship'] === 'CHILD' && { other: [['BIRTH_CERTIFICATE']] }),
  };
}

/**
 * Gives the types still to be uploaded, or an empty list once one set is complete. Callers take
 * that empty list to mean that the proof is met.
 */
function lacking(sets: readonly string[][], documents: readonly Document[]): string[] {
  const has = (type: string) => documents.some((one) => one.type === type);
  if (sets.some((set) => set.every(has))) return [];
  // Once a set is begun, the untouched ones are no longer asked for. With nothing uploaded, an
  // identity card lacks all three NRIC types; after NRIC_FRONT_SIDE it lacks just NRIC_BACK_SIDE.
  const begun = sets.filter((set) => set.some(has));
  return (begun.length > 0 ? begun : sets).flat().filter((type) => !has(type));
}

/**
 * Works out anew, from the fields and the uploads, what is pending, so nothing has to be kept in
 * step when a document comes or goes.
 */
const describe = (addOn: AddOn, market: Market) => ({
  applicationId: addOn.application.id,
  controlFlowId: addOn.controlFlowId,
  cardMember: addOn.cardMember,
  requiredDocumentsGrouped: Object.entries(proofsFor(addOn, market)).map(([proofType, sets]) => ({
    proofType,
    pendingDocuments: lacking(sets, addOn.documents).map((documentIdType) => ({
      documentIdType,
      proofType,
    })),
    uploadedDocuments: addOn.documents
      .filter(({ type }) => sets.flat().includes(type))
      .map(({ id, type, name: documentName }) => ({
        documentId: id,
        documentIdType: type,
        documentName,
      })),
  })),
});

/**
 * Compares the card by identity. There is one draft for a card at most, since adding another
 * cancels the earlier one.
 */
const draftFor = (customer: Customer, card: Account) =>
  addOns(customer).find((one) => one.card === card && one.application.status === 'DRAFT');

/** Of whichever market. */
const wanted = ['identityType', 'relationship', 'dateOfBirth', 'residence', 'preferredNameOnCard'];

const sentForm = v.record(v.string(), v.string());

/** One at a time for each card: the next takes the place of one that was never sent. */
function add(call: ServiceCall) {
  const { customer, market } = call;
  const card = cardInUse(call);
  const fields = v.parse(sentForm, call.body['fields']);
  // Spaces alone count as missing. This comes before the earlier draft is cancelled, so a form
  // refused here leaves that draft usable.
  if (wanted.some((field) => !fields[field]?.trim()))
    throw new Refusal('BAD_FIELD', 'Something is missing. Please go back, and fill in the whole form.');

  const earlier = draftFor(customer, card);
  if (earlier) earlier.application.status = 'CANCELLED';
  const application = beginApplication(customer, {
    kind: 'addOnCard',
    productName: `Add-on card, ${card.name}`,
    productCode: logoOf(card),
  });
  application.account = card;
  const addOn: AddOn = {
    application,
    card,
    controlFlowId: randomUUID(),
    fields,
    cardMember: fields['fullName'] ?? `${fields['givenName']} ${fields['surname']}`,
    documents: [],
  };
  addOns(customer).push(addOn);
  return describe(addOn, market);
}

/**
 * Gate for each step after the first. A draft begun anew has another controlFlowId, so a page
 * still holding the old one gets status 410. An application that is no add-on card has no entry in
 * the list, and is refused likewise.
 */
function openAddOn({ customer, uri: [id], body }: ServiceCall): AddOn {
  const application = applicationWith(customer, id, 'DRAFT');
  const addOn = addOns(customer).find((one) => one.application === application);
  if (!addOn || addOn.controlFlowId !== body['controlFlowId'])
    throw new Refusal('NO_OPEN_ORDER', 'This is no open application for an add-on card.', { status: 410 });
  return addOn;
}

const document = v.object({
  documentType: v.string(),
  documentName: v.pipe(v.string(), v.nonEmpty()),
  documentBase64String: v.string(),
});

function takeDocument(call: ServiceCall) {
  const addOn = openAddOn(call);
  const { documentType: type, documentName, documentBase64String } = v.parse(document, call.body);
  // A type is taken just while some proof lacks it. After NRIC_FRONT_SIDE, a NRIC_BOTH_SIDES is
  // refused, as is a second front, while NRIC_BACK_SIDE is welcome.
  const isNeeded = Object.values(proofsFor(addOn, call.market)).some((sets) =>
    lacking(sets, addOn.documents).includes(type),
  );
  if (!isNeeded) throw new Refusal('NOT_NEEDED', 'We have this document already.');
  // Has to come before the push: if reading throws, the document is not listed and stays pending.
  readFile(documentBase64String, 5120);
  addOn.documents.push({ id: randomUUID(), type, name: documentName });
  return describe(addOn, call.market);
}

function removeDocument(call: ServiceCall) {
  const addOn = openAddOn(call);
  // An unknown id gives -1, and splice would then remove the last document; hence the check. The
  // call still answers with the unchanged state. A removal can make other sets possible again.
  const place = addOn.documents.findIndex(({ id }) => id === call.body['documentId']);
  if (place >= 0) addOn.documents.splice(place, 1);
  return describe(addOn, call.market);
}

const base64 = v.pipe(v.string(), v.nonEmpty(), v.base64());

/** With both signatures the card is issued. Without any the application ends. */
const signatures = v.object({ primarySignature: base64, secondarySignature: base64 });

/**
 * An answer without applicationStatus means that the application was ended, not that it failed;
 * failures are thrown.
 */
function submit(call: ServiceCall): { readonly applicationStatus?: 'BOOKED' } {
  const addOn = openAddOn(call);
  const { application, card, fields, cardMember, documents } = addOn;
  // Comes before the other checks, so that customers can withdraw with documents missing or their
  // own card locked.
  if (!call.body['primarySignature'] && !call.body['secondarySignature']) {
    application.status = 'CANCELLED';
    return {};
  }
  // Reached with at least one signature. One alone, or one that is not base64, is refused and the
  // draft stays open.
  if (!v.is(signatures, call.body)) throw new Refusal('NOT_SIGNED', 'Both of you have to sign.');
  // Every kind of proof must be complete, whatever the page showed before.
  const proofs = Object.values(proofsFor(addOn, call.market));
  if (proofs.some((sets) => lacking(sets, documents).length > 0))
    throw new Refusal('INCOMPLETE', 'Some documents are missing. Please go back to the documents.');
  // The main card may have changed since the draft was begun, so its status and limit are looked
  // at again here.
  if (card.status !== 'active')
    throw new Refusal('NOT_ACTIVE', 'Your own card is locked, or not active yet.');

  // Without a wish the limit stays undefined and is passed on like that. With a main limit of
  // 50000, a wish for 50000 passes and 50001 is refused.
  const limit = fields['creditLimit'] ? amountOf(fields['creditLimit'], card.currency) : undefined;
  if (limit?.gt(card.limit))
    throw new Refusal(
      'OVER_LIMIT',
      'Your own limit is lower now. Please go back to the documents, and change how much they may spend.',
    );
  // Issue comes after the last refusal, so a refused submission can be sent again. BOOKED then
  // closes the draft to openAddOn, which keeps a repeated call from issuing a second card.
  issueAddOnCard(card, cardMember, limit);
  application.status = 'BOOKED';
  tellConfirmed(fields);
  return { applicationStatus: 'BOOKED' };
}

const pending = ({ customer, market }: ServiceCall) => ({
  applicationDetails: cardsInUse({ customer }).flatMap((card) => {
    // A card without a draft adds an empty list, which flatMap drops, so the answer holds just the
    // cards with something to resume.
    const draft = draftFor(customer, card);
    return draft ? [{ cardId: card.id, ...describe(draft, market) }] : [];
  }),
});

/** What others get with the customer's cards. */
const benefits = {
  PLATINUM: {
    benefits: [
      'Two visits a year to airport lounges, for each of you',
      'Purchases are insured for 90 days, whichever of you has paid',
      'What is bought with it earns on your own account',
      'One statement for both cards, which says who has paid',
      'No annual fee',
    ],
    things: ['You pay for whatever is bought with it.'],
  },
  CASHBACK: {
    benefits: [
      'Money back for fuel and groceries, with both cards',
      'What is bought with it earns on your own account',
      'One statement for both cards, which says who has paid',
      'No annual fee',
    ],
    things: ['You pay for whatever is bought with it.'],
  },
  VOYAGER: {
    benefits: [
      'Miles for whatever is bought with either card',
      'Entry to the Voyager Club for members of the club',
      'What is bought with it earns on your own account',
      'One statement for both cards, which says who has paid',
      'No annual fee',
    ],
    things: ['You pay for whatever is bought with it.'],
  },
  others: {
    benefits: [
      'What is bought with it earns on your own account',
      'One statement for both cards, which says who has paid',
      'No annual fee',
    ],
    things: ['You pay for whatever is bought with it.'],
  },
};

const consent = (question: string, answer: string) => ({ question, answer });

/** What both agree to. */
const consents = [
  consent(
    'What you are liable for',
    "The card draws on the main card's account. Its holder pays for all that is bought with it, even after it has been cancelled, until it is returned.",
  ),
  consent(
    'What we do with your data',
    'We use what you have told us, and the documents, to check who you are and to keep the card. We keep them for seven years after it ends.',
  ),
];

/**
 * Kept apart from the other consents because the texts below offer the list both with it and
 * without it.
 */
const partnerConsent = consent(
  'What a partner learns',
  "Where the card bears a partner's name, the partner learns your name, your club number and what you buy there, to give you what the card promises.",
);

/** Cards for others, on the customer's own card account. */
export const addOnCard: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'A card for somebody else',
      key: 'LUMORA_ADDONCARD',
      shows: 'Add-on card',
      countries: ['HK', 'SG'],
    },
  ],
  rules: {
    texts: {
      qjvorlavine: {
        QjvOrlavine: {
          Qjvaosorlavine: benefits,
          Accordion: { acc_segments: [...consents, partnerConsent] },
          Accordion_no_partner_consent: { acc_segments: consents },
        },
        addOnCardProofs: {
          Txt_ADDRESS: 'One of these will do, no older than three months.',
          Txt_Issued:
            'It comes by post within five working days, and its PIN in a letter of its own. The first payment with that PIN activates it.',
        },
      },
    },
  },
  countries: {
    HK: {
      featureRules: {
        cardsCatalogueForSTOenabled: true,
        isHkAosEnabled: true,
        isConsentEnabled: true,
        isAOSmobilenumincreased: true,
      },
      texts: { qjvorlavine: { addOnCardForm: { leastAge: 16 } } },
    },
    SG: {
      featureRules: { cardsBenefitForSTOenabled: true, isSgAosEnabled: true },
      texts: { qjvorlavine: { addOnCardForm: { leastAge: 18 } } },
    },
  },
  services: {
    'acquireAddOnSupplementary/pendingApplications': pending,
    'acquireAddOnSupplementary/applicationAdd': add,
    'acquireAddOnSupplementary/documentAdd': takeDocument,
    'acquireAddOnSupplementary/documentDelete': removeDocument,
    'acquireAddOnSupplementary/finalSubmit': submit,
  },
};
