/*
 * Takes in the papers of people who apply for an account, in two calls. The first stores uploaded
 * files under fresh reference numbers; the second names those numbers and moves the files into the
 * prospect's documents under one document type. Between the calls the files wait in a map
 * remembered for each prospect, and a successful submission empties it. Both calls find the
 * prospect through openOne, so they work on the same map.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall, Visitor } from '#stand-ins/bank/answer';
import {
  handedOver,
  openProspect,
  type Prospect,
  type ReceivedDocument,
  wealthPapers,
} from '#stand-ins/bank/books/prospects';
import { readFile } from '#stand-ins/bank/files';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * A file on arrival has no document type yet; the submission adds it.
 */
type File = Omit<ReceivedDocument, 'documentIdType'>;

/**
 * Holds for a single file and also for all files of one call together.
 */
const mostKilobytes = 5000;

/** What has arrived and belongs to no document yet, by its reference number. */
const numbered = remember((_: Prospect) => new Map<string, File>());

/**
 * At least one file with a name is required. The content is checked only for being a string here;
 * decoding is left to readFile.
 */
const files = v.pipe(
  v.array(
    v.object({
      documentName: v.pipe(v.string(), v.nonEmpty()),
      documentBase64String: v.string(),
    }),
  ),
  v.nonEmpty(),
);

/**
 * Strict, so a field that is not listed fails the parse. The proofType must be one of these values
 * but is not stored: what files are grouped by later is documentIdType.
 */
const submission = v.strictObject({
  controlFlowId: v.string(),
  proofType: v.picklist(['HKID', 'EVISA', 'ADDRESS_PROOF', 'SIGNATURE', 'ASSET_PROOF', 'INCOME_PROOF']),
  documentIdType: v.pipe(v.string(), v.nonEmpty()),
  documentReferenceNumbers: v.pipe(v.array(v.string()), v.nonEmpty()),
});

const openOne = (call: ServiceCall<Visitor>): Prospect =>
  openProspect(call, call.uri[0], call.body['controlFlowId']);

function number(call: ServiceCall<Visitor>) {
  const arrived = numbered(openOne(call));
  let kilobytes = 0;
  const documentReferenceNumbers = v.parse(files, call.body['documents']).map((file) => {
    // The sum grows over the files of this call, in units of 1024. Files of 3000 and 1500 pass
    // with 4500, and a third of 600 makes 5100 and is refused; exactly 5000 still passes.
    kilobytes += readFile(file.documentBase64String, mostKilobytes).length / 1024;
    if (kilobytes > mostKilobytes) throw new Refusal('TOO_LARGE', 'These documents are too large.');
    const reference = crypto.randomUUID();
    // Kept as the base64 text that was sent. The decoded form serves only for measuring.
    arrived.set(reference, { name: file.documentName, content: file.documentBase64String });
    return reference;
  });
  return { documentReferenceNumbers };
}

/** Sent again, a document takes the place of the one before. */
function submit(call: ServiceCall<Visitor>) {
  const prospect = openOne(call);
  const { documentIdType, documentReferenceNumbers } = v.parse(submission, call.body);
  const arrived = numbered(prospect);
  // All references are resolved before anything is changed. If one is unknown, the refusal leaves
  // both the waiting files and the prospect's documents as they were.
  const sent = documentReferenceNumbers.map((reference) => {
    const file = arrived.get(reference);
    if (!file)
      throw new Refusal(
        'NOT_UPLOADED',
        'Not all of them have reached us. Please remove them, and add them again.',
      );
    return { documentIdType, ...file };
  });
  // Forgets every waiting file, also those this submission did not name. A reference therefore
  // works for one successful submission, and sending it again is refused as not uploaded.
  arrived.clear();
  const { documents } = prospect;
  // Replaces the contents in place, so that whoever holds this array sees the change. The filter
  // is evaluated before splice removes anything. With documents of types A and B, sending two
  // files of type A leaves B followed by the two new ones.
  documents.splice(0, Infinity, ...documents.filter((one) => one.documentIdType !== documentIdType), ...sent);
  return {};
}

const paper = (request: string, title: string, note: string) => ({ request, title, note });

/** Which papers prove what somebody earns, or what he owns. */
const paperTexts = {
  Txt_Address: "Send us a bill or a bank's letter of the last three months that has your name and address.",
  Papers: wealthPapers,
  Txt_Tradelink_proof_Upload_Document_Mapper: [
    paper('SALARY_SLIP', 'Salary slip', 'Of the last three months'),
    paper('TAX_NOTICE', 'Tax demand note', 'Of the last tax year'),
    paper('EMPLOYMENT_LETTER', 'Letter of your employer', 'With your salary'),
    paper('BANK_STATEMENT', 'Statement of another bank', 'Of the last three months'),
    paper('INVESTMENT_STATEMENT', 'Statement of your investments', 'Of the last three months'),
    paper('PROPERTY_DEED', 'Deed of a flat or house', 'With your name'),
    paper('ASSET_DECLARATION', 'Your own list of what you own', 'Dated and signed'),
    paper('PENSION_STATEMENT', 'Statement of your pension', 'Of the last year'),
  ],
};

/** With which the desktop site hands him over. */
const handOver = {
  tradeAppnumber: handedOver.applicationId,
  controlFlowID: handedOver.controlFlowId,
  productName: 'Solvane account',
  productPackageName: 'SOLVANE',
  segCode: 'SOLVANE',
  NTBFlow: 'true',
  requiredDocuments: '["HKID","ADDRESS_PROOF","SIGNATURE","ASSET_PROOF"]',
  documentDetails: '[]',
  productDecision: 'IN_PRINCIPAL_APPROVED',
  employmentStatus: 'RETIRED',
};

/** People who apply for an account prove who they are. */
export const identityDocuments: Answers = {
  markets: {
    HK: {
      featureRules: { isDocumentSetFlowSupported: true, isEVisaDocUplSupported: true },
      texts: { iamsmartupl: { IamSmartUpl: paperTexts } },
    },
  },
  ways: [
    {
      group: 'Getting started',
      label: 'Prove who you are',
      key: 'LUMORA_IDENTITYDOCUMENTS',
      params: handOver,
      shows: 'Prove who you are',
      markets: ['HK'],
      visitor: 'only',
    },
    {
      group: 'Getting started',
      label: 'Apply from the mainland',
      key: 'LUMORA_IDENTITYDOCUMENTS',
      params: { ...handOver, productPackageName: 'VZQ_VELGRAVE', segCode: 'VZQ_VELGRAVE' },
      shows: 'Prove who you are',
      markets: ['HK'],
      visitor: 'only',
    },
  ],
  visitors: {
    services: {
      'FCOApplicationValidation/documentReferenceNumbers': number,
      'FCOApplicationValidation/FCOIncomeUploadSubmit': submit,
    },
  },
};
