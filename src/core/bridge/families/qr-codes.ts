/** Codes that the phone scans or draws, and what it keeps for paying by them. */
import { r47 } from '../operation';

export const qrCodes = {
  /** What stands in the code; empty when the customer has closed the scanner. */
  r47scanUsingZXing: r47('r47scanUsingZXing'),

  /** Pictures, as data addresses. */
  r47generateQRImage: r47('r47generateQRImage'),
  r47generateBarcode: r47('r47generateBarcode'),

  /** Fails when nothing is saved. */
  r47getScanPayInfo: r47('r47getScanPayInfo'),
  r47saveScanPayInfo: r47('r47saveScanPayInfo'),
  r47deleteScanPayInfo: r47('r47deleteScanPayInfo'),
};
