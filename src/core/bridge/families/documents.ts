/** Documents that the phone shows, saves or picks. */
import type { NgZone } from '@angular/core';
import { reentered } from '#bridge/core/zone';
import { r47, r47First, tell } from '../operation';

/** A document in the viewer: its title, and the name under which it is saved. */
export interface PdfDescription {
  readonly pdfHeaderLabel: string;
  readonly pdfFileName: string;
  /** The viewer lies over a design-system page. */
  readonly isLumora?: 'YES';
}

/** A document that the customer picked. */
export interface PickedDocument {
  /** Empty or missing: all went well. */
  readonly documentErrorMessage?: string;
  /** "0.0": nothing was picked. */
  readonly documentSize?: string;
  readonly documentBase64String?: string;
  readonly [detail: string]: unknown;
}

/** Shown when the phone may not save files. */
type Denied = [deniedTitle: string, deniedText: string, deniedCancel: string, deniedSettings: string];

/** Asked before a download. */
type Note = [noteTitle: string, noteText: string, noteOk: string, noteCancel: string];

type Download = [
  url: string,
  title: string,
  loading: string,
  loaded: string,
  failed: string,
  asksFirst: string,
  ...Note,
  ...Denied,
];

type TitledDocument = [
  title: string,
  url: string,
  documentTitle: string,
  done: string,
  noteTitle: string,
  noteText: string,
  noteCancel: string,
  noteOk: string,
  ...Denied,
];

type Outcome = [fail: (error: unknown) => void, succeed: (answer: unknown) => void];

export const documents = {
  /** For Android. */
  openPDF: tell<Download>('openPDF'),
  /** For the other phones. */
  openEstatementWithDownload: tell<
    [title: string, url: string, asksFirst: 'YES' | 'NO', canDownload: 'YES' | 'NO', ...Note]
  >('openEstatementWithDownload'),

  r47GetpdfStatment: r47<unknown, [base64: string, description: PdfDescription]>('r47openNativePDFView'),
  r47GetPDFObservable: r47<unknown, [base64: string, description: PdfDescription]>('r47openNativePDFView'),
  /** Several documents in one viewer. Nothing in the answer: the customer left before the end. */
  openMultiplePDF: r47First<unknown, [documents: readonly object[]]>('openMultiplePDF'),
  /** One of the two callbacks hears how it went. */
  showEcdPdf: (zone: NgZone) => reentered(tell<[...TitledDocument, ...Outcome]>('showEcdPdf')(zone)),

  /** The customer picks a document of at most this size. */
  uploadDoc: r47<PickedDocument, [allowance: number]>('uploadDocumentFromNative'),
  /** The phone itself posts the body to the address. */
  docUploadSubmitSessionAPI: tell<
    [module: string, page: string, url: string, body: unknown, inSession: boolean]
  >('nativePlugin.docUploadSubmitSessionAPI'),
};
