/** A bill that is paid by the number in its bar code. The phone reads it, or the customer types it. */
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { digitsOnly } from '#legacy/runtime/fields/allowed-characters';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { scanBill } from '../shared/bill-scanner';
import type { Payee } from '../shared/payee';
import './bar-code.css';
import renderBarCode from './bar-code.hbs';
import { type Described, forgetTarget, showTitle, take } from './form';
import { chosenCompany } from './parties';
import { page, road, setUpStep, type Target } from './road';
import { showSetUp } from './set-up';
import { texts } from './texts';

const input = 'manualInput1';

const view = road.keep((): { isFromMenu: boolean; payee?: Payee } => ({ isFromMenu: false }));

/** From the menu it comes before the payment. Else the customer may have chosen the company whose bill it is. */
export function showBarCode(isFromMenu: boolean): void {
  Object.assign(view(), { isFromMenu, payee: chosenCompany() });
  const { barCodeMinLength, barCodeMaxLength, barCodeValidChar } = KT.getBarCodeRules();
  const { content } = KT.getGnmBarCodeContent();
  const field = {
    id: input,
    label: content?.inputLabel || texts.barCodeNumber,
    help: texts.barCodeHelp,
    input: {
      ...digitsOnly,
      minlength: barCodeMinLength,
      // A pasted number that is too long is wrong, not a shorter one.
      pattern: `${barCodeValidChar}{${barCodeMinLength},${barCodeMaxLength}}`,
      'data-allowed': barCodeValidChar.slice(1, -1),
      'data-error': KT.getglobalNavigationContent().thinscanLbl,
    },
  };
  const title = content?.scan_barCodeTitle || texts.payByBarCode;
  showSteps(
    page,
    renderBarCode({
      title,
      instruction: content?.scan_barCodeInstruction || texts.scan_barCodeInstruction,
      field,
    }),
  );
}

/** Leaves for the payment, or back to where the menu was opened. */
function backBtnClick(): void {
  if (!view().isFromMenu) return goToStep(setUpStep, 'reverse');
  if (!window.initiateActionCall) return HomeIconClick();
  window.initiateActionCall = false;
  void scan();
}

async function scan(): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.pntScanBarCodeOverlay);
  const number = await scanBill('PNT', road.scope);
  if (!number || !fieldWithId(input)) return;
  // Where the bank doesn't know it, the customer can put it right.
  setPicked(input, number);
  await findBill(number, true);
}

/** Whoever was to be paid before is forgotten first: this bill may be another's, or nobody's. */
function findBill(barcodeValue: string, fromBarcodeScanner: boolean): Promise<void> {
  const { isFromMenu, payee: { payeeInstanceID, acctType } = {} } = view();
  forgetTarget();
  const bill = { barcodeValue, fromBarcodeScanner };
  const chosen = { srcuuid: textIn('srcuuid') || undefined, payeeInstanceID, acctType };
  const name = 'PNT_Flow/ktro_pnt_populateExtrafields';
  // A scan is the payment's own, wherever it began.
  const step =
    isFromMenu && !fromBarcodeScanner
      ? bankStep(name, 'initPnt', bill)
      : bankStep(name, 'getFieldInfo', { ...chosen, ...bill });
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), (described) =>
    takeBill(described, { barcodeValue, payeeInstanceID }),
  );
}

/** The phone has read it among the payees. */
export function payScannedBill(barcodeNumber: string): Promise<void> {
  Object.assign(view(), { isFromMenu: false, payee: undefined });
  return findBill(barcodeNumber, true);
}

function takeBill({ selectedPayee, headerTitle, fieldType }: Described, target: Target): void {
  if (document.getElementById(setUpStep)) goToStep(setUpStep, 'reverse');
  else showSetUp(road.state.setUp);
  // The bank may tell the fields alone.
  const known = view().payee?.payeeDesc ?? target.barcodeValue ?? '';
  const { payeeDesc = known, payeeInstanceID = target.payeeInstanceID } = selectedPayee ?? {};
  take({ ...target, payeeInstanceID }, payeeDesc, fieldType && describedIn(fieldType));
  showTitle(headerTitle);
}

/** In groups, as it stands on the bill: a field is too short to compare it. */
function showNumber({ value }: HTMLInputElement): void {
  const shown = document.querySelector<HTMLOutputElement>('.bar-code-number');
  if (!shown) return;
  shown.value = value.replace(/.{4}(?=.)/g, '$& ');
  shown.hidden = value.length <= 20;
}

bind(document, {
  'tap #pnt-barCode': () => showBarCode(false),
  'tap .barcode-back': backBtnClick,
  'tap #scanBarcode': () => void scan(),
  'tap #PT-findBill': () => void findBill(fieldValue(input), false),
  [`input #${input}`]: (field) => showNumber(field as HTMLInputElement),
});
