/*
 * Asks in a sheet whether a payee is to be removed, and has the bank remove him. The button in the
 * sheet starts the call. A good reply goes to the `done` of whoever asked, and then a popup names
 * the payee; a refusal is shown in the place for errors and leaves the sheet open.
 */
import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { showPopup } from '#legacy/runtime/page/popup';
import { openSheet } from '#legacy/runtime/page/sheets';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import type { Payee } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import render from './removal.hbs';
import { inPlace, type PayeeList, road } from './road';
import { texts } from './texts';

/** The customer says, too, whether the payments to this payee are to be remembered for when he adds him again. */
export function askToRemove(payee: Payee, done: (reply: PayeeList) => void): void {
  const sheet = openSheet(texts.removePayee, render(payee));
  bind(sheet, { 'tap #pymDeleteBtn': () => void _deletePayee(payee, sheet, done) });
}

async function _deletePayee(
  { payeeInstanceID: pymUuid, payeeDesc, payeeType }: Payee,
  sheet: HTMLDialogElement,
  done: (reply: PayeeList) => void,
): Promise<void> {
  // A box that isn't there counts as not ticked, since `undefined === true` is false: the bank
  // gets true or false either way.
  const pymSavePaymentHistory = elementWithId('pymSavePaymentHistory', HTMLInputElement)?.checked === true;
  const removed = { pymUuid, payeeType, pymSavePaymentHistory };
  const sending = road.state.flow.submit({
    ...bankStep('payeeMgmt/ktro_pmt_deletePayee', 'delete', removed),
    ...inPlace,
    whereToLook: paymentTexts.whereToLookPayee,
    isWhole: true,
  });
  // `done` gets the new list before the popup is shown.
  await follow(
    sending,
    (reply) => {
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeReviewPayeeRemovalSuccess);
      done(reply);
      showPopup({
        popupid: 'callSuccessPopup',
        heading: texts.Pym_Delete_RemSucHeader,
        content: fillIn(texts.Pym_Delete_RemSucMsg, { payee: payeeDesc }),
        leftLabel: texts.Pym_Delete_RemSucButton,
      });
    },
    (refusal) => showRefusal(refusal, document.getElementById('pymDelete-Error')),
  );
  // Awaiting the same promise a second time sends nothing again; it only gives the outcome. After
  // a refusal the sheet stays, so that the customer can try once more.
  if ((await sending).kind !== 'refused') closeDialog(sheet);
}
