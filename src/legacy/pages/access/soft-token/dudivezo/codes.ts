/** One-time PINs of the DudiVezo, for the customer to read or for the bank that asks. */
import { setGlobals } from '#base/page-globals';
import { KT } from '#legacy/record/record';
import { fieldsOf, readForms } from '#legacy/runtime/flow/sent-forms';
import { bind, elementWithId, fillFields } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { addTemplates } from '#legacy/toolkit/templates';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showPopup } from '#legacy/runtime/page/popup';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { commonTexts } from '#legacy/runtime/texts';
import { isVasco, matchCustomerID } from '../facts';
import { hideProblem, road, tellProblem } from '../flow';
import { digipass, ownToken, readUnlockCode } from '../phone';
import { Refusal } from '../refusal';
import { authenticationPage, isAsked } from '../show';
import { showCode } from '../show-code';
import renderOverlay from '../templates/authorise.hbs';
import renderPin from '../templates/pin.hbs';
import { texts } from '../texts';
import { emptyCodes, enteredCode } from '../unlock-code';
import { isLocked, tryUnlockCode } from './lock';
import { createOverlay, openOverlay } from './overlay';

addTemplates({ 'pin-to-authorise': renderPin });

const overlay = createOverlay('otpPrepopulate');

bind(overlay, {
  'click #otpAuthorise': continueOtpAuthentication,
  'click #otpAuthoriseCancel': () => cancelOtpAuthentication(),
});

/** Makes a code for the customer who has entered his unlock code. */
export async function preLoginGenOtp(): Promise<void> {
  blockPage();
  hideProblem();
  const verdict = await tryUnlockCode(enteredCode());
  emptyCodes();
  if (verdict === 'right') return generateOTP();
  if (verdict === 'wrong') tellProblem(new Refusal(texts.notExact));
  else tellLocked();
}

export const tellLocked = (): void => showOtpError('maxAttemptUnlockCodePopup');

function showOtpError(popupid: string, content = KT.otpErrorText() ?? ''): void {
  unblockUI();
  showPopup({ popupid, content, leftLabel: KT.getOtpPopupOKlabel() ?? commonTexts.ok });
}

/** Whoever asks makes sure that it is the customer. With "true", no page waits for the code. */
export async function generateOTP(flag?: string): Promise<void> {
  if (isSignedOn() && !matchCustomerID()) return showOtpError('otpErrorPopup', texts.needsDudivezo);
  if (isLocked()) return tellLocked();
  blockPage();
  if (flag === 'true') setGlobals({ prePage: '', pageFlag: '' });
  try {
    const code = isVasco() ? await digipass.makeCode(await readUnlockCode()) : await ownToken.makeCode(flag);
    unblockUI();
    if (!isAsked()) return showCode(code);
    if (pages.activePage?.id === authenticationPage) return offerOnPage(code);
    road.state.otpValue = code;
    dudivezoInterCB();
  } catch (problem) {
    showOtpError('otpErrorPopup', problem instanceof Refusal ? problem.message : undefined);
  }
}

function offerOnPage(pin: string): void {
  fillFields({ otpPinVal: pin, actualOTP: pin });
  elementWithId('zvpAuthorise', HTMLButtonElement)?.removeAttribute('disabled');
}

/** Shows the PIN for the customer to authorise. It goes with the overlay, however that is closed. */
export function dudivezoInterCB(): void {
  const { state } = road;
  const content = renderOverlay({ title: KT.OTAuthLabel(), pin: state.otpValue });
  openOverlay(overlay, content).onEnd(() => (state.otpValue = ''));
  overlay.focus();
}

/** Gives the PIN to the flow that asks for it. Its fields belong to the form for as long as they show. */
export function continueOtpAuthentication(): void {
  const form = fieldsOf(readForms().filter(({ form: { id } }) => id === 'otp-form'));
  closeDialog(overlay);
  KT.mfa.ajaxAuthentication(form);
}

/** The page that asked for the PIN lies behind the overlay. */
export const cancelOtpAuthentication = (): void => closeDialog(overlay);
