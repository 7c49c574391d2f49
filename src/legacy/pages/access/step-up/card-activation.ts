import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { deviceHelper } from '#legacy/runtime/device/helper';
import { openPage } from '#legacy/runtime/flow/views';
import { home, HomeIconClick } from '#legacy/runtime/navigation/home';
import { makeAlertsFalse } from '#legacy/runtime/navigation/page-globals';
import { browserFunc } from '#legacy/runtime/page/address';
import { nameForms } from './form';

/** The activation of a card goes on where the customer came from. */
export function returnToCardActivation({ fek }: FlowReply): void {
  Object.assign(KT.crda.cardActivationModel, { fek });
  nameForms('crda-form');
  if (document.getElementById(home) && !window.isAccountLedgerAlertClicked) HomeIconClick();
  else {
    browserFunc.setHashValue('accdetails');
    const opening = { transition: deviceHelper.getSlideTransition(), direction: 'reverse' } as const;
    void openPage('QXZ/ada/accdetails.action', opening);
  }
  makeAlertsFalse();
}
