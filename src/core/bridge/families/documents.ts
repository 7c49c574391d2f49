/** Documents that the phone shows, saves or picks. */
import type { NgZone } from '@angular/core';
import { reentered } from '#bridge/core/zone';
import type {
  Download,
  DownloadOnRequest,
  ListedDocument,
  PdfDescription,
  PickedDocument,
  TitledDocument,
} from '#bridge/families/documents';
import { r47, r47First, tell } from '../operation';

export const documents = {
  /** For Android. */
  openPDF: tell<Download>('openPDF'),
  /** For the other phones. */
  openEstatementWithDownload: tell<DownloadOnRequest>('openEstatementWithDownload'),

  r47GetpdfStatment: r47<unknown, [base64: string, description: PdfDescription]>('r47openNativePDFView'),
  r47GetPDFObservable: r47<unknown, [base64: string, description: PdfDescription]>('r47openNativePDFView'),
  /** Several documents in one viewer. Nothing in the answer: the customer left before the end. */
  openMultiplePDF: r47First<unknown, [documents: readonly ListedDocument[]]>('openMultiplePDF'),
  /** One of the two callbacks hears how it went. */
  showEcdPdf: (zone: NgZone) => reentered(tell<TitledDocument>('showEcdPdf')(zone)),

  /** The customer picks a document of at most this size. */
  uploadDoc: r47<PickedDocument, [allowance: number]>('uploadDocumentFromNative'),
  /** The phone itself posts the body to the address. */
  docUploadSubmitSessionAPI: tell<
    [module: string, page: string, url: string, body: unknown, inSession: boolean]
  >('nativePlugin.docUploadSubmitSessionAPI'),
};
