import { callPage } from '#bridge/core/page';
import type { Answers } from '#bridge/core/plugin';
import type { BillScan, globals } from '#bridge/families/barcodes';
import { accept } from '../accept';
import { drawBarcode } from '../pictures';

const scanTypes = ['default', 'first', 'second', 'third'];

const bill = '20260000000125000400700112233445566778899001';

/** Some bills have a bar code for each third of their number. */
const thirds = [bill, bill.slice(0, 15), bill.slice(15, 30), bill.slice(30)];

/** The bill of the first customer's card has one for the card, and one for the amount. */
const cardBill = ['90100202600930000025075', '9010020260093', '0000025075'];

/** The scanner finds a bill at once, and tells the page that asked when its screen has closed. */
const scanInto =
  (receiver: string, codes = thirds) =>
  (texts: unknown, input = 0): void => {
    const { fromPage = 'OBP' } = (texts ?? {}) as Partial<BillScan>;
    const scan: BillScan = {
      scanType: scanTypes[input] ?? 'default',
      fromPage,
      barcodeNumber: codes[input] ?? '',
    };
    setTimeout(callPage, 0, receiver, scan);
  };

export const barcodes: Answers<typeof globals> = {
  ...accept('AppUtilsPlugin.saveImage', 'BarcodeScannerPlugin.landscape'),
  'ZXingPluginBrazil.brazil': scanInto('PNTBrazilBarCodeNativeScanSuccess'),
  'ZXingPluginEFISC.efisc': scanInto('scanSuccessEfisc', cardBill),
  'ZXingPluginOBP.obp': scanInto('OBPNativeScanSuccess'),
  'BarcodeGeneratorPlugin.barcode': drawBarcode,
};
