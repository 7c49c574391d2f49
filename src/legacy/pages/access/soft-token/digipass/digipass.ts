/** The customer's DIGIPASS: he gets one, reads its codes, and gives it up. */
import { safeMarkup } from '#base/markup';
import type { StepReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import * as v from 'valibot';
import { KT } from '#legacy/record/record';
import { bankCall } from '#legacy/runtime/calls/post';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { commonLogger } from '#legacy/runtime/log/log';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { forgetVasco } from '../facts';
import { goOn, hideProblem, newFlow, tellProblem, waitFor } from '../flow';
import { digipass, readFacts, removeEnded } from '../phone';
import { beginSetUp, takeUnlockCode } from '../set-up';
import { show } from '../show';
import { showCode } from '../show-code';
import { texts } from '../texts';
import { emptyCodes, enteredCode, newCode } from '../unlock-code';
import { digipassSteps } from './steps';

declare module '#legacy/record/added-later' {
  interface DigiPass {
    /** The market's own texts for what can go wrong, by error code, and whether they have come. */
    errorMsgs: (FormReply & StepReply<'digiPass/getDigiPassErrorMsg', ''>) | null;
    errorFlagForContents: boolean;
  }
}

const screen = 'callDigiPass/ktro_digipassConfirm';
const opening = bankStep(screen, '', {});

export const openDigipass = (): void => waitFor(readFacts().then(() => show('kettro-digipass')));

const fromMenu = { digipassMarketingPopup: false, marketingPopupWithTouchId: false };

/** With `isUpdate`, another DIGIPASS takes the place of the customer's own. */
export function registerDigipass(isUpdate: boolean, way = fromMenu): void {
  KT.updateFlowFlag = isUpdate;
  Object.assign(KT.DigiPass, way);
  show('kettro-digipassRegister');
}

/** Goes as far as it can while the customer still thinks about his unlock code. */
export function beginDigipass(): void {
  void callToGetErrorMsgs();
  beginSetUp({
    steps: digipassSteps(),
    tellsAtOnce: KT.updateFlowFlag,
    ready: () => show('kettro-digipassReady'),
    giveUp: () => show('kettro-digipass'),
  });
}

export const digipassConfirm = (): Promise<void> => takeUnlockCode(() => newCode({ forDigipass: true }));

export const showDisclaimer = (): void => tell(KT.getIsDigiPassSupported().dpDiscText ?? '');

async function callToGetErrorMsgs(): Promise<void> {
  try {
    const { reply } = await bankCall(
      'digiPass/getDigiPassErrorMsg',
      { screenName: 'ktro_common_noForm' },
      { timeLimit: 50_000 },
    );
    const hasCome = reply.status === 'success';
    Object.assign(KT.DigiPass, {
      errorFlagForContents: hasCome,
      errorMsgs: hasCome ? reply : null,
    });
  } catch (error) {
    commonLogger(error);
  }
}

export async function generateDigipassCode(): Promise<void> {
  blockPage();
  hideProblem();
  try {
    const code = await digipass.makeCode(enteredCode());
    unblockUI();
    showCode(code);
  } catch (problem) {
    emptyCodes();
    tellProblem(problem);
  }
}

/** A DIGIPASS makes its codes by the time. */
export const resyncDigipass = (): void => waitFor(setClock());

async function setClock(): Promise<void> {
  const reply = await goOn(newFlow(opening), bankStep(screen, 'resync', {}));
  const { serverTime } = v.parse(v.object({ serverTime: v.string() }), reply);
  await digipass.setClock(serverTime);
  tell(texts.clockIsRight);
}

const tell = (content: string) => showPopup({ popupid: 'digipassPopup', content, leftLabel: KT.getOKLbl() });

export const removeDigipass = (): void =>
  showPopup({
    popupid: 'digipassRemovePopup',
    content: safeMarkup(KT.unRegisterPopUp(), 'content'),
    leftLabel: KT.DisagreeCancelLabel() ?? commonTexts.no,
    rightLabel: KT.DisagreeContinueLabel() ?? commonTexts.yes,
    rightBtnFunc: () => cancelPopup(() => waitFor(remove())),
  });

async function remove(): Promise<void> {
  await goOn(newFlow(opening), bankStep(screen, 'deregister', {}));
  await removeEnded();
  forgetVasco();
  show('kettro-digipass');
}

/** The desktop site has ended the customer's DIGIPASS: so does his phone, if it is the one. */
export async function digipassRWDDeRegister(): Promise<void> {
  const { dpActive, dpDeviceIdMatch } = KT.DigiPass;
  if (dpActive === 'Y' && dpDeviceIdMatch === 'Y') await removeEnded();
  Object.assign(KT.DigiPass, { dpActive: 'N' });
}
