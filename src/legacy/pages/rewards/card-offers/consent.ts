/** Whether the offers may use the customer's location: asked once before the first list, and settled anew at any time. */
import { today } from '#base/days';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { findCustomer } from '#legacy/runtime/device/whereabouts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import renderConsent from './consent.hbs';
import { page, road } from './road';
import { _setUserDetails } from './user-details';

/**
 * Draws the same template as the settings do, but with another way back and another word on the
 * button.
 */
export const askForConsent = (): void =>
  showSteps(page, renderConsent({ back: 'offer-leave', action: commonTexts.continue }));

export function openOfferSettings(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offermanagementSetupNotifications);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offerManagementLBOOfferSettings);
  const step = { ...bankStep('offerSettings/', '', {}), viewmode: 'page', pagetransition: 'slide' } as const;
  void follow(road.state.flow.ask(step), showSettings);
}

/**
 * Runs once the bank has replied. The location check comes last because it reads the checkbox that
 * `showSteps` has just put on the page.
 */
function showSettings(): void {
  const { obtainCTA: isAllowed } = road.state;
  const view = { back: 'offer-fromSettings', action: commonTexts.save, isWaiting: true, isAllowed };
  showSteps(page, renderConsent(view));
  void checkLocation();
}

/**
 * Without the checkbox on the page this counts as a no.
 */
const isTicked = () => elementWithId('obtainCheckBox', HTMLInputElement)?.checked ?? false;

/** Who allows it learns at once if his phone doesn't. */
async function checkLocation(): Promise<void> {
  // The phone is asked only if the box is ticked. That takes time, so the box is read again below:
  // somebody who unticks it meanwhile doesn't get the hint.
  const isUnknown = isTicked() && !(await findCustomer(road.scope));
  document.getElementById('ofr-la-turnOnLocationInfo')?.toggleAttribute('hidden', !isUnknown || !isTicked());
}

/**
 * A no changes the state before the bank is asked, but a yes counts only after its reply. From
 * false, a tick leaves `obtainCTA` false until then.
 */
export function saveConsent(goOn: () => void): void {
  const isAllowed = isTicked();
  const optinFlag = isAllowed ? 'Y' : 'N';
  // His no holds at once, whether the bank hears it or not.
  road.state.obtainCTA &&= isAllowed;
  const step = bankStep('offerSettings/ktro_common_noForm', 'saveSettings', { optinFlag });
  void follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), () => {
    road.state.obtainCTA = isAllowed;
    const day = today();
    _setUserDetails(road.state.userKey, { optinFlag, sysDateForOptin: day, sysDateForLocation: day });
    goOn();
  });
}

// Bound to the document, as the checkbox is drawn later and more than once.
bind(document, { 'change #obtainCheckBox': () => void checkLocation() });
