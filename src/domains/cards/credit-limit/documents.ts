/** What the customer chooses to show the bank, and how much of it there may be. */
import { bytesToBase64 } from '#base/crypto/base64';
import type { PickedDocument } from '#bridge/families/uploads';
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
}

/** What is left of it. */
export const pendingSize = (documents: readonly UploadedDocument[]): number =>
  Math.floor(documents.reduce((left, { size }) => left - size, uploadAllowance));

/** Nothing: the customer has picked none. */
export function readPicked(
  { documentSize = '0.0', documentBase64String = '', documentName }: PickedDocument,
  { code: documentType, label }: Choice,
): UploadedDocument | undefined {
  if (documentSize === '0.0' || !documentBase64String) return undefined;
  const fileName = typeof documentName === 'string' && documentName ? documentName : label;
  const document = { documentType, documentName: fileName, documentBase64String };
  return { fileName, size: Number(documentSize), document, isSent: false };
}

/** A browser's file as the phone would hand it over. */
export async function pickedIn(file: File): Promise<PickedDocument> {
  return {
    documentName: file.name,
    documentSize: kilobytes(file).toFixed(1),
    documentBase64String: bytesToBase64(new Uint8Array(await file.arrayBuffer())),
  };
}

/** Rounded up: only an empty file has the size 0.0. */
export const kilobytes = ({ size }: File): number => Math.ceil(size / 102.4) / 10;
