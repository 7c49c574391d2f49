/** A company's bill, paid without adding the company: the phone reads it, or the customer chooses who has sent it. */

import { foremost } from '#base/told';
import { bridge } from '#bridge/bridge';
import type { BillScan } from '#bridge/families/barcodes';
import { KT } from '#legacy/record/record';
import { deviceCameraCheck } from '#legacy/runtime/device/camera';
import { isThick } from '#legacy/runtime/device/helper';
import { textIn } from '#legacy/runtime/fields/field';
import { offerPayers } from '#legacy/runtime/pickers/options';
import { payers } from '#legacy/runtime/profile/profile';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { merchantsIn } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import renderBill from './bill.hbs';
import { page, road } from './road';
import { texts } from './texts';

const source = 'obpAddPayeeCardSelect';

/** That of the payment which has waited for this, or the one that he chooses here. */
const payer = () => road.state.opening.payment?.accountId || textIn(source);

export function showBills(): void {
  const { list, opening } = road.state;
  const field = { id: source, label: paymentTexts.from, isPicker: true };
  const merchants = merchantsIn(list?.merchants);
  // Browsers have no scanner.
  const canScan = isThick();
  const choice = { merchants, listed: list?.merchants };
  showSteps(page, renderBill({ source: !opening.payment?.accountId && field, ...choice, canScan }));
  const accounts = payers();
  offerPayers(source, accounts, { chosen: foremost(accounts)?.accountId });
}

export function addPayIPmanClick({ dataset }: HTMLElement): void {
  const merchant = merchantsIn(road.state.list?.merchants).find(
    ({ merchantNum }) => merchantNum === dataset['merchnum'],
  );
  if (merchant) KT.pnt.payMerchant(merchant, payer());
}

export async function scanBill(): Promise<void> {
  if (!(await deviceCameraCheck('pntScanBarcodeInitiation', road.scope))) return;
  const { scanLabel, helpHeader1, screenHeader } = texts;
  bridge.OBPNativeScan?.({ scanLabel, helpHeader1, screenHeader, fromPage: 'AddPayee' }, 0);
}

/** The phone has read a bill, after whatever time. The customer may have gone on to something else. */
export function nativeScanCallbackObpAddPayee(bill: BillScan): void {
  if (document.getElementById('pymScanBill')) KT.pnt.obpNativScanCallback(bill, payer());
}
