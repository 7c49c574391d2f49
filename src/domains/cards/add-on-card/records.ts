/** What the customer's cards and the bank say of add-on cards, and what is asked for them. */
import type { DescribedField } from '#base/described-field';
import type { Decimal } from '#base/money';

/** A field may be asked only of whoever is old enough, or young enough. */
export interface AosField extends DescribedField {
  readonly fromAge?: number;
  readonly untilAge?: number;
  /** Of a mobile number: how many digits it has, by the code of its country. */
  readonly lengths?: Readonly<Record<string, string>>;
}

/** By page: who the card is for, and what it is to be like. */
export type AosForm = Readonly<Record<'Ps1Form' | 'Ps2Form', readonly AosField[]>>;
export type FormPage = keyof AosForm;

/** A card of the customer's on which others can have one, too. */
export interface ProductDetails {
  readonly cardId: string;
  readonly productCode: string;
  readonly accountName: string;
  readonly accountNumber: string;
  readonly currencyCode: string;
  readonly creditLimitAmount?: Decimal;
  /** Begun, and not sent yet. */
  readonly application?: AddOnApplication;
}

export interface AddOnApplication {
  readonly applicationId: string;
  readonly controlFlowId: string;
  /** Who gets the card, where the bank says it. */
  readonly cardMember?: string;
  /** Empty where the bank needs none. */
  readonly requiredDocuments?: readonly RequiredProof[];
}

/** "hk_id", "sg_id", "address", "other", and whatever the bank may ask for one day. */
export type ProofType = string;

/** "PASSPORT" and others. Both sides of an identity card can be in one picture, or in two. */
export type DocumentType = string;

interface PendingDocument {
  readonly documentIdType: DocumentType;
  readonly proofType: ProofType;
}

export interface RequiredProof {
  readonly proofType: ProofType;
  /** Nothing is missing once this is empty. */
  readonly pendingDocuments: readonly PendingDocument[];
  readonly uploadedDocuments: readonly UploadedDocument[];
}

interface UploadedDocument {
  readonly documentId: string;
  readonly documentIdType: DocumentType;
  readonly documentName: string;
}
