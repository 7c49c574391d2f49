/** Documents that the phone shows, saves or picks. */
import type { NgZone } from '@angular/core';
import { reentered } from '#bridge/core/zone';
import type { PickedDocument } from '#bridge/families/uploads';
import { member, r47, r47First, tell } from '../operation';

export interface ChequePictures {
  readonly frontImage: string;
  readonly rearImage: string;
}

export const documents = {
  /** For Android. */
  openPDF: tell('openPDF'),
  /** For the other phones. */
  openEstatementWithDownload: tell('openEstatementWithDownload'),

  r47GetpdfStatment: r47('r47openNativePDFView'),
  r47GetPDFObservable: r47('r47openNativePDFView'),
  /** Several documents in one viewer. Nothing in the answer: the customer left before the end. */
  openMultiplePDF: r47First('openMultiplePDF'),
  /** One of the two callbacks hears how it went. */
  showEcdPdf: (zone: NgZone) => reentered(tell('showEcdPdf')(zone)),

  /** Both sides of a cheque, for the deposit with this token; null when the customer thinks better of it. */
  scanCheckForDeposit: member<ChequePictures | null, [token: string]>('nativePlugin.scanCheckForDeposit'),

  /** The customer picks a document of at most this size. */
  uploadDoc: r47<PickedDocument, [allowance: number]>('uploadDocumentFromNative'),
  /** The phone itself posts the body to the address. */
  docUploadSubmitSessionAPI: tell('nativePlugin.docUploadSubmitSessionAPI'),
};
