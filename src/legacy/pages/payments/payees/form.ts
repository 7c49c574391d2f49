/** A payee as the customer enters him, and as the bank has understood that. Only then, with a code, is he saved. */
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { bridge } from '#bridge/bridge';
import type { BillScan } from '#bridge/families/barcodes';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { deviceCameraCheck } from '#legacy/runtime/device/camera';
import { isThick } from '#legacy/runtime/device/helper';
import { clearText, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { describedFacts, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { offerBanks } from '../shared/bank-search';
import type { Payee } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import renderForm from './form.hbs';
import { inPlace, page, type PayeeList, road } from './road';
import renderSaved from './saved.hbs';
import { texts } from './texts';
import renderVerification from './verification.hbs';

interface Described extends FlowReply {
  /** By its number. */
  readonly payeeType?: string;
  readonly fieldType?: readonly DescribedField[];
  /** The bank can read it from the bar code of a bill. */
  readonly isOnBills?: boolean;
}

interface Saved extends PayeeList {
  readonly payeeInstanceID?: string;
}

export function addPayee(): void {
  const { state } = road;
  state.edited = undefined;
  showSteps(page, renderForm({ title: texts.addPayee, isNew: true }));
  const options = (state.list?.payeeTypes ?? []).map(({ key, value }) => ({ value: key, label: value }));
  offerOptions('payeeType', { title: texts.whoIsIt, options, take: (type) => void describe(type) });
}

export function editPayee(payee: Payee, fields: readonly DescribedField[]): void {
  road.state.edited = payee;
  showSteps(page, renderForm({ title: texts.editPayee }));
  show(fields);
}

function show(fields: readonly DescribedField[], isOnBills = false): void {
  showDescribedFields('addPayeeFormTarget', fields);
  const { flow, edited } = road.state;
  offerBanks('SORTCODE', flow, { payeeType: textIn('payeeType'), pymUuid: edited?.payeeInstanceID });
  // Browsers have no scanner.
  document.getElementById('pymScanBill')?.toggleAttribute('hidden', !isOnBills || !isThick());
}

/** Asks what the bank has to know of such a payee, and what of it the bill says that was scanned. */
async function describe(payeeType: string, barcodeNumber?: string): Promise<void> {
  if (!barcodeNumber) show([]);
  const asking = road.state.flow.ask({
    ...inPlace,
    event: 'payeeType',
    fields: { payeeType, barcodeNumber },
  });
  await follow(asking, ({ fieldType = [], isOnBills }: Described) => show(fieldType, isOnBills));
  // Without its fields there is nothing to go on with.
  const type = fieldWithId('payeeType');
  if (type && !barcodeNumber && (await asking).kind !== 'done') setPicked(type, '', '');
}

export async function scanBill(): Promise<void> {
  if (!(await deviceCameraCheck('pntScanBarcodeInitiation', road.scope))) return;
  const { scanLabel, helpHeader1, screenHeader } = texts;
  bridge.OBPNativeScan?.({ scanLabel, helpHeader1, screenHeader, fromPage: 'AddPayee' }, 0);
}

/** The phone has read a bill, after whatever time. The customer may have gone on to something else. */
export function nativeScanCallbackObpAddPayee({ barcodeNumber }: BillScan): void {
  const type = fieldWithId('payeeType');
  const isWanted = document.getElementById('pymScanBill')?.closest('[hidden]') === null;
  if (type && isWanted) void describe(clearText(type), barcodeNumber);
}

export function addPayeeNext(): Promise<void> {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeEditPayeeRecap);
  const fields = fieldsOfForms('payeeManagement');
  const { edited } = road.state;
  if (edited) fields.set('pymUuid', edited.payeeInstanceID);
  const asking = road.state.flow.ask({ ...inPlace, event: 'verify', fields });
  return follow(asking, ({ fieldType = [], payeeType = '' }: Described) => {
    const where = whereMoneyGoes[payeeType] ?? texts.toAccount;
    showSteps(page, renderVerification({ where, facts: describedFacts(fieldType) }));
  });
}

/** By the type of payee. From 6 on they go by what is paid; the others have an account. */
const whereMoneyGoes: Readonly<Record<string, string>> = {
  3: texts.toCompany,
  6: texts.toCard,
  7: texts.toCard,
  8: texts.toCard,
  9: texts.toCard,
  10: texts.toCompany,
  11: texts.byCheque,
};

export const confirmPayee = (): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...inPlace,
      event: 'confirm',
      screenName: 'ktro_pmt_payeemgmtInterdiction',
      screenOnCancel: 'ktro_pmt_CancelMfa',
      whereToLook: paymentTexts.whereToLookPayee,
    }),
    showSaved,
  );

/** What was entered gives way to the result, so no tap sends it again. */
function showSaved(reply: Saved): void {
  const { state } = road;
  const isNew = !state.edited;
  state.list = reply;
  state.saved = reply.payees?.find(({ payeeInstanceID }) => payeeInstanceID === reply.payeeInstanceID);
  const text = fillIn(isNew ? texts.added : texts.changed, { payee: state.saved?.payeeDesc ?? '' });
  const isPaying = state.opening.payment !== undefined;
  showSteps(page, renderSaved({ text, isNew, isPaying }));
  for (const id of ['managePayeeDashboard', 'addOrEditPayee', 'pymverifyDetails'])
    document.getElementById(id)?.remove();
}

/** Goes on with the payment that has waited for him, if there is one. */
export function paySaved(): void {
  const { saved, opening } = road.state;
  KT.pnt.setupPnt(saved?.payeeInstanceID, opening.payment?.accountId);
}
