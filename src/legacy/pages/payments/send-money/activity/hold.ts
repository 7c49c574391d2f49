/** Customers whom the bank has stopped from sending can show by a code that it is them. */
import { listedOrNone } from '#base/told';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { type Membership, page, road } from '../road';
import { texts } from '../texts';
import renderCode from './code.hbs';
import renderHold from './hold.hbs';

/** One without an id is known by itself. */
const phones = () =>
  listedOrNone('phone', road.state.membership.userPhonesList).map(({ phone, phoneId = phone }) => ({
    phone,
    phoneId,
  }));

/**
 * selectPhone writes the id here and sendHoldCode reads it, so a phone has to be tapped before the
 * code is asked for; until then the id sent is an empty string.
 */
const phoneChosen = road.keep((): { phoneId?: string } => ({}));

/**
 * Phones and disclaimer come from the membership in road.state, not from the reply to this
 * request, so showActivities must have stored it before.
 */
export const showPopOTP = (): Promise<void> =>
  follow(
    road.state.flow.ask({ ...bankStep('popVerifyOnHold/ktro_common_noForm', '', {}), viewmode: 'page' }),
    () => {
      const { popOtpDisclaimer: disclaimer } = road.state.membership;
      // Without a phone there is nowhere to send a code, so the customer sees a refusal instead of
      // an empty choice.
      if (phones().length === 0) return showRefusal({});
      showSteps(page, renderHold({ phones: phones(), disclaimer }));
    },
  );

/**
 * The id is looked up in the list built from the membership, so one that isn't there changes
 * nothing.
 */
export function selectPhone({ dataset }: HTMLElement): void {
  const chosen = phones().find(({ phoneId }) => phoneId === dataset['phone']);
  if (!chosen) return;
  phoneChosen().phoneId = chosen.phoneId;
  showSteps(page, renderCode(chosen));
}

export const sendHoldCode = (done: (reply: Membership) => void): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...bankStep('popVerifyOnHold/ktro_popmoney_verifyHold', 'generateOTPForHold', {
        phoneId: phoneChosen().phoneId ?? '',
      }),
      viewmode: 'popup',
      whereToLook: texts.whereToLookHold,
      isWhole: true,
    }),
    done,
  );
