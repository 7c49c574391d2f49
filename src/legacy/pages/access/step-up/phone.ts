/** What the phone does for the pages that ask for a proof, and what it hears of them. */
import { bridge } from '#bridge/bridge';
import { tell } from '#legacy/runtime/launch/phone-app';
import type { MfaReply } from './reply';

const fillsIn = () => window.nativeValues?.features?.includes('SMSAutofill') === true;

/** A message is on its way: the phone fills in its code, where it can. */
export function expectMessage(): void {
  if (fillsIn()) tell(() => bridge.nativePlugin?.registerForSMSAutofill?.());
}

export function forgetMessage(): void {
  if (fillsIn()) tell(() => bridge.nativePlugin?.unregisterForSMSAutofill?.());
}

/** What the customer has proved counts in the phone's own screens, too. Some questions are only notices. */
export function tellOfProof({ transID }: MfaReply): void {
  if (transID === 'highRiskTransaction') tell(() => bridge.nativePlugin?.hrtDone?.());
  else if (!transID.startsWith('mfa_')) tell(() => bridge.nativePlugin?.sessionInterdictionDone?.());
}
