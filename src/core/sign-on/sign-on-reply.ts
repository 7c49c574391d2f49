import type { FormReply } from '#core/calls/reply';
import type { E2EData } from '#core/stores/app-store';
import type { CustomerProfile } from '#core/stores/customer-profile';

/** What the customer signs on with. The secret is encrypted already: by `thinClientEncrypt`, or by the phone. */
export type SignOnInputs = {
  readonly userId: string;
  /** From pages that can take a one-time code: the bank then asks for it at once. */
  readonly deviceprint?: string;
} & (
  | { readonly password: string }
  /** What the phone gave out for the customer's finger or face. */
  | { readonly biometricToken: string }
);

/** The first step of the flow brings the key for secrets; the one that lets the customer in, the profile. */
export interface SignOnReply extends FormReply, CustomerProfile, Partial<E2EData> {
  /** "3": the customer is signed on. */
  readonly appMode?: string;
  readonly eiName?: string;
  /** The bank lets customers in, but can't reach all that it knows of them. */
  readonly isHostDown?: boolean;
  /** Of a session that is under way: it was opened with a finger or the face; a code by message was given in it. */
  readonly isHRTLogin?: boolean;
  readonly sessionInterdictionDone?: boolean;
}

/** The customer is signed on at another device. */
export const isInUse = ({ errorCode }: SignOnReply): boolean => errorCode === 'MULTILOGINERROR';

/** Nothing while the customer is not signed on. */
export function profileIn(reply: SignOnReply): CustomerProfile | undefined {
  const { status, errorCode, errorMsg, transID, fek, fekName, eiName, ...rest } = reply;
  const { eid, publicKeyMod, publicKeyExp, isHostDown, isHRTLogin, sessionInterdictionDone, ...profile } =
    rest;
  return profile.appMode === '3' ? profile : undefined;
}
