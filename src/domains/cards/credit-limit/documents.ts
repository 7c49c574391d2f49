/** What the customer chooses to show the bank, and how much of it there may be. */
import type { ChosenDocument } from '#business/document-picker';
import type { Choice } from './form';

/** Kilobytes, of all documents of an application together. */
const uploadAllowance = 5120;

export interface UploadedDocument {
  readonly fileName: string;
  /** Kilobytes. */
  readonly size: number;
  /** As the bank takes it. */
  readonly document: {
    readonly documentType: string;
    readonly documentName: string;
    readonly documentBase64String: string;
  };
  /** The bank has it. */
  isSent: boolean;
  /** Why the bank has not taken it, in its own words. */
  refusal?: string;
}

/** What is left of it. */
export const pendingSize = (documents: readonly UploadedDocument[]): number =>
  Math.floor(documents.reduce((left, { size }) => left - size, uploadAllowance));

export const whyNotSent = (documents: readonly UploadedDocument[]): string | undefined =>
  documents.find(({ isSent, refusal }) => !isSent && refusal)?.refusal;

export function readPicked(
  { documentName, documentSize: size, documentBase64String }: ChosenDocument,
  { code: documentType, label }: Choice,
): UploadedDocument {
  const fileName = documentName || label;
  const document = { documentType, documentName: fileName, documentBase64String };
  return { fileName, size, document, isSent: false };
}
