/** Offers tokens to customers who wait for codes that their phone could make. */
import { local } from '#base/storage';
import { KT } from '#legacy/record/record';
import { elementWithId } from '#legacy/toolkit/elements';
import { isThick } from '#legacy/runtime/device/helper';
import { openEntry } from '#legacy/runtime/links/entries';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import { hasRested } from '../shared/declined';
import { giveUp } from './answer';
import { navigatePage } from './panels';
import { type MfaReply, methods, methodsIn } from './reply';

const key = 'mfa3ZvpInterScreen';
const never = 'never';

/** Flows of the soft token itself. */
const ownFlows = ['DUDIVEZOFLOW', 'DUDIVEZO_FLOW_UNLOCK'];

export function display3MfaZvpInterScreen(reply: MfaReply): void {
  const { transID, mfaInterdictedToPage = '', zvpRegistered } = reply;
  const isWanting =
    transID === 'mfa3Method' &&
    isThick() &&
    appMode() === appModes.signedOn &&
    !KT.aboutZVP.matchCustomerID() &&
    !ownFlows.includes(mfaInterdictedToPage);
  // The first method is the one that the bank has chosen.
  const isOffered = methodsIn(reply)
    .slice(1)
    .some(({ mfaType }) => mfaType === methods.softToken);
  if (isWanting && isOffered && zvpRegistered !== 'true') {
    const offer = elementWithId('mfa3zvpRegCon', HTMLElement);
    if (offer) offer.hidden = false;
    if (getMfa3ZvpLocalData()) navigatePage('mfa3Method', 'mfa3MethodZvpReg', 'fade');
  }
}

/** Whether to bring it up: not if the customer said "never", and not for some days after "not now". */
function getMfa3ZvpLocalData(): boolean {
  const refused = local.getItem(key);
  return refused !== never && hasRested(refused);
}

export function declineSoftToken(isForEver: boolean): void {
  local.setItem(key, isForEver ? never : String(Date.now()));
  navigatePage('mfa3MethodZvpReg', 'mfa3Method', 'fade', 'reverse');
}

/** The customer leaves what he was about to do, and sets up his token first. */
export const registerSoftToken = (): void => openEntry('DUDIVEZO');

/** Who has forgotten the unlock code of his DIGIPASS can only set it up anew. */
export async function registerDigipass(): Promise<void> {
  await giveUp();
  openEntry('DIGIPASS');
}
