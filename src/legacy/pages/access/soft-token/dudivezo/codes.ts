/** One-time PINs of the DudiVezo, for the customer to read or for the bank that asks. */
import type { FlowKey, FlowReply } from '#base/flow';
import { safeMarkup } from '#base/markup';
import { setGlobals } from '#base/page-globals';
import { KT } from '#legacy/record/record';
import { appController, originOf, type PageCall } from '#legacy/runtime/flow/app-controller';
import { isRefused } from '#legacy/runtime/flow/reply';
import { replyBehind } from '#legacy/runtime/flow/views';
import { pages } from '#legacy/toolkit/pages';
import { setCode } from '#legacy/runtime/digit-boxes/digit-boxes';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { aboutZVPConstants, isVasco } from '../facts';
import { hideProblem, road, tellProblem } from '../flow';
import { digipass, ownToken, readUnlockCode } from '../phone';
import { Refusal } from '../question';
import { showCode } from '../show-code';
import renderCode from '../templates/code.hbs';
import { texts } from '../texts';
import { emptyCodes, enteredCode, isUnlockCode } from '../unlock-code';

/** How often the customer was wrong. Only another token lets him begin anew. */
let wrongCodes = 0;
export const forgiveWrongCodes = (): void => void (wrongCodes = 0);

/** Makes a code for the customer who has entered his unlock code. */
export async function preLoginGenOtp(): Promise<void> {
  blockPage();
  if (await isUnlockCode(enteredCode())) {
    hideProblem();
    return generateOTP();
  }
  emptyCodes();
  wrongCodes++;
  if (wrongCodes <= (KT.getUnlockCodeMaxAttempts() ?? 0)) tellProblem(new Refusal(texts.notExact));
  else showOtpError('maxAttemptUnlockCodePopup');
}

function showOtpError(popupid: string, content = KT.otpErrorText() ?? ''): void {
  unblockUI();
  showPopup({ popupid, content, leftLabel: KT.getOtpPopupOKlabel() ?? commonTexts.ok });
}

/** Whoever asks makes sure that it is the customer. With "true", no page waits for the code. */
export async function generateOTP(flag?: string): Promise<void> {
  blockPage();
  if (flag === 'true') setGlobals({ prePage: '', pageFlag: '' });
  try {
    const code = isVasco() ? await digipass.makeCode(await readUnlockCode()) : await ownToken.makeCode(flag);
    unblockUI();
    if (!isAsked()) return showCode(code);
    road.state.otpValue = code;
    dudivezoInterCB();
  } catch (problem) {
    showOtpError('otpErrorPopup', problem instanceof Refusal ? problem.message : undefined);
  }
}

/** The bank waits for a proof of identity. */
const isAsked = () => pages.activePage?.id === 'kettro-mfa';

/** What the customer authorises. */
export const codeToAuthorise = (): string => renderCode({ otpValue: road.state.otpValue });

export function dudivezoInterCB(): void {
  showPopup({
    popupid: 'otpPrepopulate',
    heading: KT.OTAuthLabel(),
    content: safeMarkup(codeToAuthorise(), 'content'),
    leftLabel: commonTexts.cancel,
    leftBtnFunc: cancelOtpAuthentication,
    rightLabel: texts.authorize,
    rightBtnFunc: continueOtpAuthentication,
  });
}

export const continueOtpAuthentication = (): void => cancelPopup(ajaxAuthentication);

/** Gives the code to the flow that asks for it. */
function ajaxAuthentication(): void {
  const { transID = '' } = KT.getmfaUserFlowResponse() ?? {};
  const { otpValue } = road.state;
  road.state.otpValue = '';
  if (isAsked()) {
    setCode('enterOTPInput', otpValue);
    return KT.mfa.otpEntryContinueClick(transID);
  }
  const asks: FlowKey = replyBehind('kettro-otpAuthenticate') ?? {};
  const { fek, fekName = '_flowExecutionKey', eiName = '_eventId' } = asks;
  const formModel = { [fekName]: fek, [eiName]: 'submit', otpPinVal: otpValue };
  callOther({ pagename: originOf(asks)?.page_name, viewmode: 'popup', formModel });
}

/** The flow is another family's, and so is what its replies mean. */
function callOther(call: PageCall): void {
  const goOn = (reply: FlowReply) =>
    isRefused(reply) ? tellProblem(new Refusal(reply.errorMsg)) : unblockUI();
  blockPage();
  void appController({
    ...call,
    appname: 'kettro',
    callback: (reply) => KT.mfa.mfaUserFlowChecks(reply, { goOn }),
  });
}

const homePages = ['kettro-account-summary', 'kettro-accountDetails'];

/** Back to the page that asked for the code. */
export function cancelOtpAuthentication(): void {
  cancelPopup();
  road.state.otpValue = '';
  const { prePage } = window;
  if (homePages.includes(prePage)) return HomeIconClick();
  for (const [pagename, id] of Object.entries(aboutZVPConstants.pageArray)) {
    if (prePage && id === prePage)
      callOther({ pagename, viewmode: 'page', pagetransition: 'slide', screenName: 'ktro_common_noForm' });
  }
}
