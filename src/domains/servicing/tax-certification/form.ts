/** The form as far as the customer has filled it in, when its steps are complete, and what the bank gets of it. */

export type Purpose = 'CRS' | 'BRO';
export type UsStatus = 'PERMANENT_RESIDENT' | 'US_CITIZEN' | 'RESIDENT_ALIEN';
/** B: the customer can't get a TIN, and says why. */
export type NoTinReason = 'A' | 'B' | 'C';

/** Countries go by their codes. */
export interface Residence {
  readonly country?: string;
  readonly hasTin?: boolean;
  readonly tin: string;
  /** Null where the customer has taken his choice back. */
  readonly reason?: NoTinReason | null;
  readonly remark: string;
}

/** Why the customer is no tax resident of a country where one might take him for one. */
interface Explanation {
  readonly country?: string;
  /** Places in the list of four. */
  readonly reasons?: readonly number[];
  readonly remark: string;
}

/** Under which the bank files the declaration, the form itself and the explanation. */
export interface Papers {
  readonly documentType: string;
  readonly documentId: string;
  readonly documentId1: string;
  readonly documentType2: string;
  readonly documentId2: string;
}

export interface TaxForm {
  readonly papers?: Papers;
  readonly purpose?: Purpose;
  readonly countryOfBirth?: string;
  readonly isUsPerson?: boolean;
  readonly usStatus?: UsStatus;
  readonly agreesToReport: boolean;
  readonly residences: readonly Residence[];
  readonly hasNamedAll: boolean;
  readonly explanation: Explanation;
  readonly hasAcknowledged: boolean;
}

export const emptyResidence: Residence = { hasTin: undefined, tin: '', reason: undefined, remark: '' };
export const emptyExplanation: Explanation = { remark: '' };
export const emptyForm: TaxForm = {
  agreesToReport: false,
  residences: [],
  hasNamedAll: false,
  explanation: emptyExplanation,
  hasAcknowledged: false,
};

export const mostResidences = 5;
const explanationReasons = 4;
/** The last of them, and the only one with a remark. */
const otherReason = 3;

/** @param longest as the market's texts say. Where that isn't the usual 18, its countries have numbers of any length. */
export const tinPattern = (longest: string): string =>
  `^[a-zA-Z0-9]{${longest === '18' ? longest : 1},${longest}}$`;

/** No remark may hold these. */
const crsInvalidChar = '*‘”()-';
export const remarkPattern = `^[^${crsInvalidChar}]*$`;

const isRemark = (remark: string) => remark.trim() !== '' && new RegExp(remarkPattern).test(remark);

export const isDeclared = ({ isUsPerson, usStatus, agreesToReport }: TaxForm): boolean =>
  isUsPerson === false || (isUsPerson === true && usStatus !== undefined && agreesToReport);

function isComplete({ country, hasTin, tin, reason, remark }: Residence, longestTin: string): boolean {
  if (!country || hasTin === undefined) return false;
  if (hasTin) return new RegExp(tinPattern(longestTin)).test(tin);
  return Boolean(reason) && (reason !== 'B' || isRemark(remark));
}

export const areResidencesComplete = ({ residences }: TaxForm, longestTin: string): boolean =>
  residences.length > 0 && residences.every((one) => isComplete(one, longestTin));

export const hasOtherReason = ({ explanation: { reasons = [] } }: TaxForm): boolean =>
  reasons.includes(otherReason);

export function isExplained(form: TaxForm): boolean {
  const { country, reasons = [], remark } = form.explanation;
  return Boolean(country) && reasons.length > 0 && (!hasOtherReason(form) || isRemark(remark));
}

export const isExplanationEmpty = ({ explanation: { country, reasons = [] } }: TaxForm): boolean =>
  !country && reasons.length === 0;

/** Those beyond the new number are forgotten. */
export const countResidences = ({ residences }: TaxForm, length: number): readonly Residence[] =>
  Array.from({ length }, (_, index) => residences[index] ?? emptyResidence);

/** A TIN or a reason, never both. */
export const gettaxresidencydata = ({ residences }: TaxForm) =>
  residences.map(({ country = '', hasTin, tin, reason, remark }) => ({
    country,
    tinNumber: hasTin ? tin : '',
    reason: (!hasTin && reason) || ('' as const),
    remarks: !hasTin && reason === 'B' ? remark.trim() : '',
  }));

export function getResonableExplanation(form: TaxForm) {
  const { country = '', reasons = [], remark } = form.explanation;
  const reason = Array.from({ length: explanationReasons }, (_, index) => ({
    value: reasons.includes(index) ? ('Y' as const) : ('N' as const),
    remarks: index === otherReason && hasOtherReason(form) ? remark.trim() : '',
  }));
  return [{ country, reason }];
}

export const getDocument = ({ documentType, documentId1, documentType2, documentId2 }: Papers) => [
  { documentId: documentId1, documentType },
  { documentId: documentId2, documentType: documentType2 },
];
