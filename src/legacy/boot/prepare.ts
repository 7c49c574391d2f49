import { settings } from '#base/settings';
import { getCookie, setCookie } from '../record/page-helpers';
import { KT } from '../record/record';
import { templateHelpers } from './template-helpers';

/** Days that a cookie lives when it is to stay. */
export const forever = 36_500;

/** Brings up the container's host page and lets the launch page run, now that all legacy scripts are there. */
export function prepare(): void {
  prepareUtility();
  prepareView();
  MarketUtilites();
  KT.containerSwitch.switchToContainerView();
  for (const event of ['pageinit', 'pagebeforeshow', 'pageshow'] as const) {
    window.legacyToolkit.pages.trigger('kettro-launchPage', event);
  }
}

/** Requests of the Windows wrapper bear its mark. */
export function prepareUtility(): void {
  if (KT.getIsWindowsWrapper() && !getCookie('s_apptype')) {
    setCookie('s_apptype', settings.windowsWrapperMarker, forever);
  }
}

export function prepareView(): void {
  for (const [name, helper] of Object.entries(templateHelpers())) {
    window.legacyToolkit.templates.registerHelper(name, helper);
  }
}

/** From here on the cookie says English; the customer's own locale stays in the local storage. */
export function MarketUtilites(): void {
  setCookie('defaultLocale', 'en', forever);
}
