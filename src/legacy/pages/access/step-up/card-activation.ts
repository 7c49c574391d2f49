import type { FlowReply } from '#base/flow';
import { setGlobals } from '#base/page-globals';
import { KT } from '#legacy/record/record';
import { deviceHelper } from '#legacy/runtime/device/helper';
import { openPage } from '#legacy/runtime/flow/views';
import { home, HomeIconClick } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { nameForms } from './form';

declare global {
  interface Window {
    // The alert that led the customer to the card activation, if one did.
    isAccountSummaryAlertClicked?: boolean;
    isAccountLedgerAlertClicked?: boolean;
  }
}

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
  setGlobals({ isAccountSummaryAlertClicked: false, isAccountLedgerAlertClicked: false });
}
