import type { StepReply } from '#bank/calls';
import { fieldsIn, type FormReply, isRefused } from '#base/flow';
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

/** Before the sign-on, and while only balances show. */
const modesOfVisitors = [1, 4];

/** The next page is that of his accounts, if the bank names any. */
const asksForNothing = ({ transID }: Pick<SignOnReply, 'transID'>): boolean =>
  !transID || transID === 'accsummary';

/** A reply without a mode lets him in when it has his accounts, or names him and asks for nothing more. */
const isIn = ({ appMode, accountClusters, customerID, transID }: SignOnReply): boolean =>
  appMode === undefined
    ? Boolean(accountClusters ?? (customerID && asksForNothing({ transID })))
    : Number(appMode) > 0 && !modesOfVisitors.includes(Number(appMode));

/** It neither says who is in nor asks for anything. */
export const isBareYes = (reply: SignOnReply): boolean =>
  !isRefused(reply) && asksForNothing(reply) && reply.appMode === undefined && !isIn(reply);

/** Who is signed on. Nothing while the bank still wants something of him. */
export function customerIn(reply: FormReply & StepReply<'signon/begin', ''>): CustomerProfile | undefined {
  if (isRefused(reply) || !isIn(reply)) return undefined;
  const { eid, publicKeyMod, publicKeyExp, isHRTLogin, sessionInterdictionDone, ...rest } = fieldsIn(reply);
  const { isHostDown, maskedMobilePhone, hasSoftwareToken, hasHardwareToken, ...profile } = rest;
  return profileIn(profile);
}
