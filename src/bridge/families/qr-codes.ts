/** QR codes, and what the phone keeps for paying with them. */
import { plugin, record } from '../core/plugin';
import { to } from '../core/receivers';
import { members as webViews } from './web-views';

const qr = plugin('QRPlugin');

export interface ScanPayCustomer {
  /** Pairs this phone with the customer. */
  readonly token: string;
  readonly custName: string;
}

interface ScanPayInfo extends ScanPayCustomer {
  readonly deviceId: string;
  readonly deviceStartTime: string;
}

const scannerTexts = {
  mode: 'QR',
  screenHeader: 'Scan',
  scanInstruction: 'Hold your camera on the image code.',
  sessionExtensionTitle: 'Session Warning',
  sessionExtensionMsg: 'Do you want to extend your session?',
  sessionExtensionOkCTA: 'Yes',
  sessionExtensionCancelCTA: 'No',
  sessionTime: 720,
  sessionHold: 60,
  errorMsg: 'Error in scanning. Please try again.',
  successMsg: 'Done. Please wait.',
  isPreLogin: 'false',
  allowPushPaymentQR: true,
  allowPromptPayQR: true,
};

const scan = (texts: object) => qr('QR_SCAN', (options?: object | null) => [options ?? texts]);
const closeScanner = qr('QR_CLOSE').tell();
const drawCode = qr('generateQRImage', record<unknown>);
const saveInfo = qr('saveScanPayInfo', ({ token, custName }: ScanPayCustomer) => [token, custName]);
const getInfo = qr('getScanPayInfo');
const deleteInfo = qr('deleteScanPayInfo');
const openScanPay = qr('snpDeepDrop', record<unknown>).tell();

export const globals = {
  scanUsingZXing: scan(scannerTexts).legacy(to<string>('getQRscanpaydetails')),
  r47scanUsingZXing: scan({ ...scannerTexts, fromR47: true }).r47<string>(),
  closeQRScanner: closeScanner,
  r47closeQRScanner: closeScanner,

  /** Pictures come as data addresses. */
  generateQRImage: drawCode.legacy(to<string>('generateQRImageCallback')),
  r47generateQRImage: drawCode.r47<string>(),

  saveScanPayInfo: saveInfo.legacy(to('saveScanPayInfoCallback')),
  r47saveScanPayInfo: saveInfo.r47(),
  getScanPayInfo: getInfo.legacy(to<ScanPayInfo>('getScanPayInfoCallback')),
  /** Fails when nothing is saved. */
  r47getScanPayInfo: getInfo.r47<ScanPayInfo>(),
  deleteScanPayInfo: deleteInfo.legacy(to('deleteScanPayInfoCallback')),
  r47deleteScanPayInfo: deleteInfo.r47(),
  saveConfirmScreen: qr('saveConfirmScreen').legacy(to('saveConfirmScreenCallback')),
  snpDeepDrop(target: unknown): void {
    webViews.closeView();
    openScanPay(target);
  },

  /** Cash from the machines of a partner. */
  soCashQRScan: qr('QR_SCAN', record<unknown>).tell(),
  soCashGenerateQR: qr('QR_GENERATE', record<unknown>).legacy(to<string>('soCashGenerateQRCallback')),
};
