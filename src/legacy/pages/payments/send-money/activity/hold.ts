/** Customers whom the bank has stopped from sending can show by a code that it is them. */
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { type Membership, page, road } from '../road';
import { texts } from '../texts';
import renderCode from './code.hbs';
import renderHold from './hold.hbs';

const phoneChosen = road.keep((): { phoneId?: string } => ({}));
const pagename = 'popVerifyOnHold';

export const showPopOTP = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      pagename,
      viewmode: 'page',
      screenName: 'ktro_common_noForm',
    }),
    () => {
      const { userPhonesList: phones, popOtpDisclaimer: disclaimer } = road.state.membership;
      showSteps(page, renderHold({ phones, disclaimer }));
    },
  );

export function selectPhone({ dataset }: HTMLElement): void {
  const { userPhonesList = [] } = road.state.membership;
  const chosen = userPhonesList.find(({ phoneId }) => phoneId === dataset['phone']);
  if (!chosen) return;
  phoneChosen().phoneId = chosen.phoneId;
  showSteps(page, renderCode(chosen));
}

export const sendHoldCode = (done: (reply: Membership) => void): Promise<void> =>
  follow(
    road.state.flow.submit({
      pagename,
      event: 'generateOTPForHold',
      fields: phoneChosen(),
      viewmode: 'popup',
      screenName: 'ktro_popmoney_verifyHold',
      whereToLook: texts.whereToLookHold,
    }),
    done,
  );
