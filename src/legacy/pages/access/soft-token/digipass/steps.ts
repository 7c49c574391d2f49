/** The steps that make a DIGIPASS. In the end, the bank has seen codes of it. */
import type { FlowKey } from '#base/flow';
import * as v from 'valibot';
import { KT } from '#legacy/record/record';
import { activation, type Tell } from '../activation';
import type { Step } from '../enrolment';
import { userId } from '#legacy/runtime/profile/profile';
import { takeDetails } from '../facts';
import { callFlowOrThrow } from '../flow';
import { digipass } from '../phone';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The customer has a DIGIPASS, and gets another in its place. */
    updateFlowFlag: boolean;
  }
  interface DigiPass {
    /** A popup at the sign-on led here, and whether it was the one for customers who sign on with a finger. */
    digipassMarketingPopup: boolean;
    marketingPopupWithTouchId: boolean;
  }
}

/** The sign-on waits for customers who came from there. */
const pageName = () => {
  const { digipassMarketingPopup, marketingPopupWithTouchId } = KT.DigiPass ?? {};
  return digipassMarketingPopup && !marketingPopupWithTouchId ? 'authenticate' : 'callDigiPass';
};

let flowData: FlowKey = {};

/** Tells the flow of the DIGIPASS how far the customer, or his phone, is. */
const tellDigipass: Tell = async (event, fields) => {
  const { fek, fekName = '_flowExecutionKey', eiName = '_eventId' } = flowData;
  const reply = await callFlowOrThrow({
    pagename: pageName(),
    pagetransition: 'slide',
    formModel: { [fekName]: fek, [eiName]: event, ...fields },
    screenName: 'ktro_digipassConfirm',
  });
  flowData = reply;
  return reply;
};

export const beginDigipassFlow: Tell = (event, fields) => {
  flowData = {};
  return tellDigipass(event, fields);
};

const registration = v.object({ uniqueID: v.string(), authorizationCode: v.string() });

export const digipassSteps: readonly Step[] = [
  { take: () => beginDigipassFlow('dataActivation', { isNormalFlow: String(!KT.updateFlowFlag) }) },
  ...activation(tellDigipass, 'tokenVerify'),
  {
    async take(reply, unlockCode) {
      const { uniqueID, authorizationCode } = v.parse(registration, reply);
      const vascoOtp = await digipass.makeCode(unlockCode);
      const transactionSigningOTP = await digipass.sign(authorizationCode);
      await tellDigipass('registerNotify', { vascoOtp, transactionSigningOTP });
      await digipass.complete(uniqueID);
      takeDetails({ userId: userId(), uniqueId: uniqueID });
      return reply;
    },
  },
];
