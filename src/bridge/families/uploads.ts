/** Documents that the customer picks on the phone, for the page to send to the bank. */
import { type Callback, plugin } from '../core/plugin';
import { json } from '../core/read';

const picker = plugin('DocumentUploadPlugin');

/** A document that the customer picked. */
export interface PickedDocument {
  /** Empty or missing: all went well. */
  readonly documentErrorMessage?: string;
  /** "0.0": nothing was picked. */
  readonly documentSize?: string;
  readonly documentBase64String?: string;
  readonly [detail: string]: unknown;
}

const pickDocument = picker(
  'docUpload',
  (
    allowance: number,
    rules: string | null = 'DocumentUpload',
    texts: string | null = 'DocumentUpload_100',
  ) => [allowance, rules, texts],
).r47First(json<PickedDocument>);

export const globals = {
  uploadDocumentFromNative: (
    allowance: number,
    succeed: Callback<PickedDocument>,
    fail?: Callback<unknown>,
    rules?: string | null,
    texts?: string | null,
  ): void => pickDocument(succeed, fail, allowance, rules, texts),
};

export const members = {
  uploadDocumentFromNativeServicing: picker(
    'docUploadServicing',
    (allowance: number, rules: string, texts: string) => [allowance, rules, texts],
  ).member(json<PickedDocument>),
};
