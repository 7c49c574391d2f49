/** Customers join the service once, before they send anything. Whoever has no account to pay from can't. */
import { local } from '#base/storage';
import '#legacy/runtime/steps/terms';
import { maskContactEmail } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { type Membership, page, road } from '../road';
import { texts } from '../texts';
import renderEnrol from './enrol.hbs';
import renderNotEnrolled from './not-enrolled.hbs';

/**
 * Both the reading of the box and the listener below go by this id.
 */
const box = 'enroll-checkbox-btn';
/** Says to other pages of the browser what the box says. */
const boxKey = 'enrollcheckbox';

export function showEnrolment({ emailId = '', phone = '' }: Membership): void {
  const facts = [
    { label: texts.yourAddress, value: maskContactEmail(emailId) },
    { label: texts.yourPhone, value: phone },
  ];
  // The step has to be drawn first, since the next line reads the box in it.
  showSteps(page, renderEnrol({ facts }));
  // Writes the state of the box at once, so that the key is right even before the customer touches
  // it.
  enrollCheckboxClicked();
  // The key belongs to this visit and goes away when the road ends.
  road.scope.onEnd(() => local.removeItem(boxKey));
}

/**
 * Without the box in the document this is false, not an error.
 */
const isAccepted = () => elementWithId(box, HTMLInputElement)?.checked === true;

/**
 * Storage holds text, so the key says "true" or "false".
 */
const enrollCheckboxClicked = (): void => local.setItem(boxKey, String(isAccepted()));

export function showNotEnrolled(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popMoneyNotEnrolledScreen);
  showSteps(page, renderNotEnrolled({}));
}

/**
 * The box is read at the tap, and termsAccepted goes out as it stands, false included. What
 * follows is up to the caller.
 */
export const popEnrollContinueClick = (done: (reply: Membership) => void): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...bankStep('initPopFullService/ktro_popmoney_enroll', 'enroll', { termsAccepted: isAccepted() }),
      viewmode: 'popup',
      whereToLook: texts.whereToLookEnroll,
      isWhole: true,
    }),
    done,
  );

// Listens on the document, because this code is loaded before the box is drawn.
bind(document, {
  [`input #${box}`]: enrollCheckboxClicked,
  'tap [data-terms=popmny-terms-panel]': () =>
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popMoneyTNCScreen),
});
