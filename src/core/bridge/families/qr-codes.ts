/** Codes that the phone scans or draws, and what it keeps for paying by them. */
import { promptly, r47 } from '../operation';

export const qrCodes = {
  /** What stands in the code; empty when the customer has closed the scanner. */
  r47scanUsingZXing: r47('r47scanUsingZXing'),

  /** Pictures, as data addresses. */
  r47generateQRImage: promptly(r47('r47generateQRImage')),
  r47generateBarcode: promptly(r47('r47generateBarcode')),

  /** Fails when nothing is saved. */
  r47getScanPayInfo: promptly(r47('r47getScanPayInfo')),
  r47saveScanPayInfo: promptly(r47('r47saveScanPayInfo')),
  r47deleteScanPayInfo: promptly(r47('r47deleteScanPayInfo')),
};
