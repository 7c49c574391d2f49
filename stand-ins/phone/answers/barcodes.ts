import { callPage } from '#bridge/core/page';
import type { Answers } from '#bridge/core/plugin';
import type { BillScan, globals } from '#bridge/families/barcodes';
import { accept } from '../accept';
import { drawBarcode } from '../pictures';

const scanTypes = ['default', 'first', 'second', 'third'];

const bill = '20260000000125000400700112233445566778899001';

/** Some bills have a bar code for each third of their number. */
const thirds = [bill, bill.slice(0, 15), bill.slice(15, 30), bill.slice(30)];

/** The scanner finds a bill at once, and tells the page that asked when its screen has closed. */
const scanInto =
  (receiver: string) =>
  (texts: unknown, input = 0): void => {
    const { fromPage = 'OBP' } = (texts ?? {}) as Partial<BillScan>;
    const scan: BillScan = {
      scanType: scanTypes[input] ?? 'default',
      fromPage,
      barcodeNumber: thirds[input] ?? bill,
    };
    setTimeout(callPage, 0, receiver, scan);
  };

export const barcodes: Answers<typeof globals> = {
  ...accept('AppUtilsPlugin.saveImage', 'BarcodeScannerPlugin.landscape'),
  'ZXingPluginBrazil.brazil': scanInto('PNTBrazilBarCodeNativeScanSuccess'),
  'ZXingPluginEFISC.efisc': scanInto('scanSuccessEfisc'),
  'ZXingPluginOBP.obp': scanInto('OBPNativeScanSuccess'),
  'BarcodeGeneratorPlugin.barcode': drawBarcode,
};
