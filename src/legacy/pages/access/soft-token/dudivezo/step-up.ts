import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { isRegistered, matchCustomerID } from '../facts';
import { generateOTP } from './codes';

/** What the bank calls a step-up by the DudiVezo. */
const softToken = '4';

/** The flows that register the token, or change its unlock code. */
const ownFlows: readonly unknown[] = ['DUDIVEZOFLOW', 'DUDIVEZO_FLOW_UNLOCK'];
const beforeUnlockCode = 'DUDIVEZOFLOWunlockcode';

/** The bank asks the customer for a proof of identity: his phone makes the code, or offers to do so from now on. */
export function regDudiVezofromMFA({ defaultMfa, mfaInterdictedToPage }: FlowReply): void {
  if (!isThick() || appMode() !== appModes.signedOn) return;
  const header = KT.getdudiVezoInfo()?.unlockCodeMFAHeader;
  if (mfaInterdictedToPage === beforeUnlockCode && header)
    document.querySelector('#kettro-mfa .mfaPage:not([hidden]) h1')?.replaceChildren(header);

  if (matchCustomerID()) {
    if (defaultMfa === softToken && isRegistered()) void generateOTP();
  } else if (KT.getDudiVezoRegisRule() === 'true' && !ownFlows.includes(mfaInterdictedToPage)) {
    for (const offer of document.querySelectorAll<HTMLElement>('.enableDudiVezoRegMfa')) offer.hidden = false;
  }
}
