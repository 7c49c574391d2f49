import type { StepUpReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { closeDialog } from '#legacy/runtime/page/dialogs';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { bind, fieldValue } from '#legacy/toolkit/elements';
import { isRegistered, matchCustomerID } from '../facts';
import { road } from '../flow';
import renderUnlock from '../templates/unlock.hbs';
import { texts } from '../texts';
import { generateOTP, tellLocked } from './codes';
import { isLocked, tryUnlockCode } from './lock';
import { createOverlay, openOverlay } from './overlay';

/** What the bank calls a step-up by the DudiVezo. */
const softToken = '4';

const beforeUnlockCode = 'DUDIVEZOFLOWunlockcode';
/** The flows that register the token, or change its unlock code. */
const ownFlows: readonly unknown[] = ['DUDIVEZOFLOW', 'DUDIVEZO_FLOW_UNLOCK', beforeUnlockCode];

const overlay = createOverlay('zvpUnlockOverlay');

bind(document, { 'tap #zvpOwnPin button': makePin });
bind(overlay, {
  'click #zvpOverlayUnlock': () => void unlock(),
  'click #zvpOverlayCancel': () => closeDialog(overlay),
});

/** The bank asks the customer for a proof of identity: his phone makes the code, or offers to do so from now on. */
export function regDudiVezofromMFA({ defaultMfa, mfaInterdictedToPage }: FormReply & StepUpReply): void {
  if (!isThick()) return;
  if (canMakePin()) {
    reveal('#zvpOwnPin');
    if (defaultMfa === softToken) makePin();
  }
  if (!isSignedOn()) return;

  const header = KT.getdudiVezoInfo()?.unlockCodeMFAHeader;
  if (mfaInterdictedToPage === beforeUnlockCode && header)
    document.querySelector('#kettro-mfa .mfaPage:not([hidden]) h1')?.replaceChildren(header);
  if (!matchCustomerID() && KT.getDudiVezoRegisRule() === 'true' && !ownFlows.includes(mfaInterdictedToPage))
    reveal('.enableDudiVezoRegMfa');
}

function reveal(selector: string): void {
  for (const element of document.querySelectorAll<HTMLElement>(selector)) element.hidden = false;
}

/** Before the sign-on only the unlock code can tell whose token it is. */
export const canMakePin = (): boolean => isThick() && isRegistered() && (matchCustomerID() || !isSignedOn());

export function makePin(): void {
  if (isLocked()) tellLocked();
  else if (isSignedOn()) void generateOTP();
  else askForUnlockCode();
}

const askForUnlockCode = (problem?: string) =>
  void openOverlay(overlay, renderUnlock({ length: KT.getMinCharacterLength(), problem }));

async function unlock(): Promise<void> {
  const code = fieldValue('zvpOverlayCode');
  closeDialog(overlay);
  const verdict = await road.scope.during(holdPageFor(tryUnlockCode(code), road.scope));
  if (verdict === 'right') await generateOTP();
  else if (verdict === 'wrong') askForUnlockCode(texts.wrongUnlockCode);
  else tellLocked();
}
