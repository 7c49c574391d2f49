import type { Aria } from '../../../primitives/core/aria';

/** A piece of text around a link to a document. */
export interface LinkedText {
  readonly title?: string;
  readonly titleAria?: Aria;
  readonly pdfTitle?: string;
  readonly pdfAria?: Aria;
  readonly subText?: string;
}
