import type { StepReply } from '#bank/calls';
import { fieldsIn, type FormReply } from '#base/flow';
import { type CustomerProfile, profileIn } from '#core/stores/customer-profile';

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

export type SignOnReply = FormReply & StepReply<'signon/authenticate', ''>;

/** The customer is signed on at another device. */
export const isInUse = ({ errorCode }: SignOnReply): boolean => errorCode === 'MULTILOGINERROR';

/** Who is signed on. Nothing while the bank still wants something of him. */
export function customerIn(reply: FormReply & StepReply<'signon/begin', ''>): CustomerProfile | undefined {
  if (reply.appMode !== '3') return undefined;
  const { eid, publicKeyMod, publicKeyExp, isHRTLogin, sessionInterdictionDone, ...rest } = fieldsIn(reply);
  const { isHostDown, maskedMobilePhone, hasSoftwareToken, hasHardwareToken, ...profile } = rest;
  return profileIn(profile);
}
