/** The phone's scanners for bills. They lie over the page, and tell a receiver of its what they have read. */
import { safeMarkup } from '#base/markup';
import type { Scope } from '#base/scope';
import { bridge } from '#bridge/bridge';
import type { BillScan } from '#bridge/families/barcodes';
import { KT } from '#legacy/record/record';
import { deviceCameraCheck } from '#legacy/runtime/device/camera';
import { question } from '#legacy/runtime/device/question';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { bind } from '#legacy/toolkit/elements';

/** Milliseconds: the scanner closes by itself before. */
const longestScan = 300_000;
const scan = question<BillScan>(longestScan);

/** For all receivers: the scanner answers whoever asked last. */
export const takeScan = (bill: BillScan | null): void => scan.settle(bill);

/** The page that asks, as the phone knows it. Bills of cards have a scanner of their own. */
type Asker = 'PNT' | 'OBP' | 'EPAY';

/** The phone reads all kinds of bar codes, those of a shop's goods, too. */
function isBill(number: string): boolean {
  const { barCodeMinLength, barCodeMaxLength, barCodeValidChar } = KT.getBarCodeRules();
  return new RegExp(`^${barCodeValidChar}{${barCodeMinLength},${barCodeMaxLength}}$`).test(number);
}

/** The number of a bill. Nothing where there is no camera, or the customer has closed the scanner, or has read no bill. */
export async function scanBill(fromPage: Asker, scope: Scope): Promise<string | undefined> {
  const number = await readBill(fromPage, scope);
  if (!number || fromPage === 'EPAY' || isBill(number)) return number;
  showPopup({
    popupid: 'barCodeUnsuccess',
    heading: KT.getbarCodeUnsuccess(),
    content: safeMarkup(KT.getbarCodeErrorText(), 'content'),
    leftLabel: KT.getbarCodeCancelButton(),
  });
  return undefined;
}

// The page below has the field for it.
bind(document, { 'tap #goToManualScanBarCode': () => cancelPopup() });

async function readBill(fromPage: Asker, scope: Scope): Promise<string | undefined> {
  if (!(await deviceCameraCheck('pntScanBarcodeInitiation', scope))) return undefined;
  const { content } = KT.getGnmBarCodeContent();
  const scanner = fromPage === 'EPAY' ? bridge.scanBarcodeEfisc : bridge.OBPNativeScan;
  const read = async (step: number) =>
    (await scope.during(scan.ask(scanner, { ...content, fromPage }, step))).barcodeNumber;
  try {
    // In some markets a bill has several bar codes, and the market's texts name the second: one for the card and one for
    // the amount, or one for each third of the number.
    if (content?.scanBarCode2Label1)
      return `${await read(1)}${await read(2)}${fromPage === 'EPAY' ? '' : await read(3)}`;
    if (fromPage !== 'PNT') return await read(0);
    return (await scope.during(scan.ask(bridge.PNTBrazilBarCodeNativeScan))).barcodeNumber;
  } catch {
    return undefined;
  }
}
