import { fillIn } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { showPopup } from '#legacy/runtime/page/popup';
import { openSheet } from '#legacy/runtime/page/sheets';
import { follow } from '#legacy/runtime/steps/send';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import type { Payee } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import render from './removal.hbs';
import { inPlace, type PayeeList, road } from './road';
import { texts } from './texts';

/** The customer says, too, whether the payments to this payee are to be remembered for when he adds him again. */
export function askToRemove(
  payee: Payee,
  done: (reply: PayeeList) => void,
  refuse: (refusal: Refusal) => void,
): void {
  const sheet = openSheet(texts.removePayee, render(payee));
  bind(sheet, {
    'tap #pymDeleteBtn'() {
      void follow(
        _deletePayee(payee),
        (reply) => {
          SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeReviewPayeeRemovalSuccess);
          done(reply);
          showPopup({
            popupid: 'callSuccessPopup',
            heading: texts.Pym_Delete_RemSucHeader,
            content: fillIn(texts.Pym_Delete_RemSucMsg, { payee: payee.payeeDesc }),
            leftLabel: texts.Pym_Delete_RemSucButton,
          });
        },
        refuse,
      );
      closeDialog(sheet);
    },
  });
}

function _deletePayee({ payeeInstanceID: pymUuid, payeeType }: Payee) {
  const pymSavePaymentHistory = elementWithId('pymSavePaymentHistory', HTMLInputElement)?.checked === true;
  return road.state.flow.submit({
    ...bankStep('payeeMgmt/ktro_pmt_deletePayee', 'delete', { pymUuid, payeeType, pymSavePaymentHistory }),
    ...inPlace,
    whereToLook: paymentTexts.whereToLookPayee,
    isWhole: true,
  });
}
