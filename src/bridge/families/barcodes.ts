/** Barcodes of bills: scanned, drawn and saved. */
import { callPage } from '../core/page';
import { plugin, record } from '../core/plugin';
import { to } from '../core/receivers';

/** The phone brings it by a call of its own, not as the scanner's answer. */
export interface BillScan {
  /**
   * For OBPNativeScanSuccess 'default' means a whole bill, and 'first' to 'third' are its steps.
   */
  readonly scanType: string;
  /**
   * Matters only to a 'default' scan in OBPNativeScanSuccess; when it is missing, the lookup uses
   * an empty text, which is no key, and the scan is dropped.
   */
  readonly fromPage?: string;
  readonly barcodeNumber: string;
}

/**
 * Spread into both sets of texts below, so a change here reaches the slip scanner and the
 * landscape scanner alike.
 */
const scannerTexts = {
  scanLabel: 'Scan',
  helpHeader1: 'Barcode can be found on your Bill:',
  screenHeader: 'Payment/Transfer',
  sessionTitle: 'Session Warning',
  sessionMsg: 'Do you want to extend your session?',
  sessionOkCTA: 'Yes',
  sessionCancelCTA: 'No',
  sessionTime: 180,
  sessionHold: 60,
};

const slipTexts = {
  ...scannerTexts,
  scan_barCodeManual: 'Enter Details Manually',
  scan_barCodeSuccess: 'Success',
  scan_barCodeInstruction: 'Please Scan Barcode',
};

const landscapeTexts = {
  ...scannerTexts,
  successLabel: 'Scan Successful',
  scanBarCode1Label1: 'Please Scan Barcode',
};

/**
 * There is no event for 'third', so scanSuccessEfisc publishes nothing for such a scan.
 */
const ePaymentEvents = new Map([
  ['default', 'epay-processScanInput'],
  ['first', 'epay-updateToAccount'],
  ['second', 'epay-updateAmount'],
]);

/** A bill is read at once, for the page that asked, or in up to three steps. */
const billReceivers = new Map([
  ['OBP', to('KT.obpScanBarCodeCallBack', (scan: BillScan) => [scan, ''])],
  ['AddPayee', to('KT.pym.nativeScanCallbackObpAddPayee')],
]);
/**
 * Looked up by scanType, not by page. These receivers get the whole scan as their one argument.
 */
const stepReceivers = new Map([
  ['first', to('KT.pnt.obpNativScanCallback1')],
  ['second', to('KT.pnt.obpNativScanCallback2')],
  ['third', to('KT.pnt.obpNativScanCallback3')],
]);

/**
 * The phone gets two arguments in every case: a missing or null input becomes 0.
 */
const withInput = (texts: unknown, input?: number | null): [unknown, number] => [texts, input ?? 0];
const scanBill = plugin('ZXingPluginOBP')('obp', withInput).tell();
const drawBarcode = plugin('BarcodeGeneratorPlugin')('barcode', record<unknown>);

export const globals = {
  scanBarcodeEfisc: plugin('ZXingPluginEFISC')('efisc', withInput).tell(),
  scanSuccessEfisc(scan: BillScan): void {
    const event = ePaymentEvents.get(scan.scanType);
    const Sandbox = window.KT?.Sandbox;
    // A scan of type 'second' goes out whole as 'epay-updateAmount'. Without an event or a Sandbox
    // it is dropped silently.
    if (event && Sandbox) new Sandbox().publish(event, scan);
  },

  // Takes its parameters from scanBill, so the two signatures cannot drift apart.
  OBPNativeScan(...given: Parameters<typeof scanBill>): void {
    // Comes first, so that the page is told to cancel its popup before the scanner is asked for.
    callPage('KT.popUp.cancelPopup');
    scanBill(...given);
  },
  OBPNativeScanSuccess(scan: BillScan): void {
    // The two lookups do not mix: a 'default' scan from the page 'first' finds nothing, since
    // 'first' is a step and not a page.
    const receiver =
      scan.scanType === 'default' ? billReceivers.get(scan.fromPage ?? '') : stepReceivers.get(scan.scanType);
    receiver?.(scan);
  },

  PNTBrazilBarCodeNativeScan: plugin('ZXingPluginBrazil')('brazil', (texts?: object | null) => [
    texts ?? slipTexts,
  ]).tell(),
  PNTBrazilBarCodeNativeScanSuccess: to('KT.pnt.PNTBrazilBarCodeNativeScanCallback'),

  scanBarcodeLandscape: plugin('BarcodeScannerPlugin')('landscape', (texts?: object | null) => [
    texts ?? landscapeTexts,
  ]).tell(),

  /** Pictures come as data addresses. */
  generateBarcode: drawBarcode.legacy(to<string>('generateBarcodeCallback')),
  r47generateBarcode: drawBarcode.r47<string>(),
  savePaySlipImageNative: plugin('AppUtilsPlugin')('saveImage', (barcode: string, name: string) => [
    barcode,
    name,
  ]).tell(),
};
