/*
 * Narrows what the bank sends about one-time codes to the offer that pages work with; the phone
 * number passes as it came, while isSet turns both token flags into booleans or undefined.
 */
import type { Received } from '#bank/fields';
import type { codeOffer } from '#bank/records/sign-on-step';
import { isSet } from '#base/told';

/** Where the customer can get his one-time code. */
export interface CodeOffer {
  readonly maskedMobilePhone?: string;
  readonly hasSoftwareToken: boolean | undefined;
  readonly hasHardwareToken: boolean | undefined;
}

export const offerIn = ({
  maskedMobilePhone,
  hasSoftwareToken,
  hasHardwareToken,
}: Received<typeof codeOffer>): CodeOffer => ({
  maskedMobilePhone,
  hasSoftwareToken: isSet(hasSoftwareToken),
  hasHardwareToken: isSet(hasHardwareToken),
});
