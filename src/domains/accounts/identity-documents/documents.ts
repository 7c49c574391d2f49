/** What an applicant has to show the bank, and in which order. */
import * as v from 'valibot';
import { isSet } from '#base/told';

/** By which the bank knows a paper. One that proves income or assets has an id of its own. */
export type DocumentProofType =
  'HKID' | 'EVISA' | 'ADDRESS_PROOF' | 'SIGNATURE' | 'ASSET_PROOF' | 'INCOME_PROOF';

/** As the phone's camera calls them. */
export type HkidCardVersion = 'HKID2003' | 'HKID2018';

const jsonList = <Entry extends v.GenericSchema>(entry: Entry) =>
  v.pipe(v.string(), v.parseJson(), v.array(entry));
const flag = v.nullish(
  v.pipe(
    v.union([v.string(), v.number(), v.boolean()]),
    v.transform((given) => isSet(given)),
  ),
  false,
);
/** Some write numbers as such. */
const text = v.pipe(v.union([v.string(), v.number()]), v.transform(String));
const words = v.nullish(text, '');

/** With which an application comes here, from the desktop site or from the questions in the app. */
const handOver = v.object({
  tradeAppnumber: text,
  controlFlowID: text,
  productName: words,
  productPackageName: words,
  /** "PCCD": an account with a credit card. */
  productType: words,
  /** Of the customer that he is going to be. */
  segCode: words,
  /** "EEPID": he shows the permit with which he travels, and no card. */
  flowType: words,
  /** "true": he doesn't bank here yet. "false": he does. */
  NTBFlow: v.nullish(v.pipe(v.union([v.string(), v.boolean()]), v.transform(String)), ''),
  requiredDocuments: jsonList(v.unknown()),
  /** What the bank has already. */
  documentDetails: jsonList(v.object({ documentIdType: v.string() })),
  requiredDocumentSet: v.pipe(
    words,
    v.transform((given) => given || '[]'),
    jsonList(v.unknown()),
  ),
  /** The bank needs no document. */
  appret: flag,
  productDecision: words,
  employmentStatus: words,
});

export type HandOver = v.InferOutput<typeof handOver>;

/** Nothing where the record is not whole. */
export function readHandOver(record: object): HandOver | undefined {
  const read = v.safeParse(handOver, record);
  return read.success ? read.output : undefined;
}

/** Applicants from the mainland, who may stay in Hong Kong by an e-Visa. */
export const isHKVZQFlow = ({ segCode }: Pick<HandOver, 'segCode'>): boolean => segCode.startsWith('VZQ');

/** Of the first list one paper has to come, and of the second another one, where it names any. */
export interface Papers {
  readonly values: readonly string[];
  readonly optionalValues: readonly string[];
}

/** All others show what they own. */
export const hasIncome = ({ employmentStatus }: Pick<HandOver, 'employmentStatus'>): boolean =>
  ['EMPLOYED', 'SELF_EMPLOYED'].includes(employmentStatus);

/** The market's rules for applicants' documents. */
export interface DocumentRules {
  readonly isDocumentSetFlowSupported: boolean;
  readonly isEVisaDocUplSupported: boolean;
}

const undecided = ['NEEDS_OFFICER_APPROVAL', 'IN_PRINCIPAL_APPROVED'];

const needsWealthProof = (application: HandOver, { isDocumentSetFlowSupported }: DocumentRules): boolean =>
  undecided.includes(application.productDecision) &&
  ((isDocumentSetFlowSupported && application.requiredDocumentSet.length > 0) ||
    application.requiredDocuments.length > 0 ||
    application.employmentStatus !== '');

/** Those among which he has a choice. Nothing: no such paper is due. */
export function papersDue(
  application: HandOver,
  received: readonly string[],
  { values, optionalValues }: Papers,
  rules: DocumentRules,
): readonly string[] | undefined {
  if (!needsWealthProof(application, rules)) return undefined;
  const lacks = (papers: readonly string[]) => !papers.some((paper) => received.includes(paper));
  if (lacks(values)) return values;
  return optionalValues.length > 0 && lacks(optionalValues) ? optionalValues : undefined;
}

export type NextDocument =
  'HKID' | 'eVisaUpload' | 'addressUpload' | 'signatureUpload' | 'assetUpload' | 'almostDone';

interface Standing {
  readonly received: readonly string[];
  /** He sends it later. */
  readonly isEVisaPutOff: boolean;
  readonly papers: Papers;
  readonly rules: DocumentRules;
}

/** The first that the bank still lacks. */
export function nextDocument(
  application: HandOver,
  { received, isEVisaPutOff, papers, rules }: Standing,
): NextDocument {
  const lacks = (type: DocumentProofType) => !received.includes(type);
  if (lacks('HKID')) return 'HKID';
  const needsEVisa = isHKVZQFlow(application) && rules.isEVisaDocUplSupported && !isEVisaPutOff;
  if (needsEVisa && lacks('EVISA')) return 'eVisaUpload';
  if (lacks('ADDRESS_PROOF')) return 'addressUpload';
  if (lacks('SIGNATURE')) return 'signatureUpload';
  return papersDue(application, received, papers, rules) ? 'assetUpload' : 'almostDone';
}
