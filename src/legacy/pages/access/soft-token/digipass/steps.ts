/** The steps that make a DIGIPASS. In the end, the bank has seen what codes it makes. */
import * as v from 'valibot';
import { KT } from '#legacy/record/record';
import { activation, type DigipassScreen, ownFlow, type Tell, telling } from '../activation';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import type { Step } from '../enrolment';
import { userId } from '#legacy/runtime/profile/profile';
import { takeDetails } from '../facts';
import { newFlow, road } from '../flow';
import { signOnFlow } from '../offer';
import { digipass } from '../phone';
import { Refusal } from '../refusal';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The customer has a DIGIPASS, and gets another in its place. */
    updateFlowFlag?: boolean;
  }
  interface DigiPass {
    /** A popup at the sign-on led here, and whether it was the one for customers who sign on with a finger. */
    digipassMarketingPopup: boolean;
    marketingPopupWithTouchId: boolean;
  }
}

const screen = 'callDigiPass/ktro_digipassConfirm';

/** The flow of the sign-on goes on, once, for customers who came from there, but not for those with a finger. */
function flowOfSetUp() {
  const open = (): Tell<DigipassScreen> => telling(newFlow(bankStep(screen, '', {})), screen);
  const { digipassMarketingPopup, marketingPopupWithTouchId } = KT.DigiPass;
  const { reply } = signOnFlow();
  if (!reply || !digipassMarketingPopup || marketingPopupWithTouchId) return ownFlow(open);
  signOnFlow().reply = undefined;
  const begun = new FormFlow('authenticate', road.scope, reply);
  return ownFlow(open, telling(begun, 'authenticate/ktro_digipassConfirm'));
}

/** An engine may have no code to give. One that has failed says why. */
const orNone = (code: Promise<string>): Promise<string> =>
  code.catch((problem: unknown) => {
    const why = problem instanceof Refusal ? problem.message : problem;
    if (why) throw problem;
    return '';
  });

const registration = v.object({ uniqueID: v.string(), authorizationCode: v.string() });

export function digipassSteps(): readonly Step[] {
  const { begin, tell } = flowOfSetUp();
  return [
    {
      take() {
        const isNormalFlow = KT.updateFlowFlag ? 'false' : 'true';
        return begin((at) => bankStep(at, 'dataActivation', { isNormalFlow }));
      },
    },
    ...activation(tell, (signed) => tell((at) => bankStep(at, 'tokenVerify', signed))),
    {
      async take(reply, unlockCode) {
        const { uniqueID, authorizationCode } = v.parse(registration, reply);
        const vascoOtp = await orNone(digipass.makeCode(unlockCode));
        const transactionSigningOTP = await orNone(digipass.sign(authorizationCode));
        if (vascoOtp || transactionSigningOTP)
          await tell((at) => bankStep(at, 'registerNotify', { vascoOtp, transactionSigningOTP }));
        await digipass.complete(uniqueID);
        takeDetails({ userId: userId(), uniqueId: uniqueID });
        return reply;
      },
    },
  ];
}
