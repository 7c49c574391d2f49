import { settings } from '#base/settings';
import { getCookie, setCookie } from '../record/page-helpers';
import { page, record } from './page';
import { templateHelpers } from './template-helpers';

/** Days that a cookie lives when it is to stay. */
export const forever = 36_500;

/** Brings up the container's host page and lets the launch page run, now that all legacy scripts are there. */
export function prepare(): void {
  const { pages, templates } = page.legacyToolkit;
  if (record.getIsWindowsWrapper() && !getCookie('s_apptype')) {
    setCookie('s_apptype', settings.windowsWrapperMarker, forever);
  }
  for (const [name, helper] of Object.entries(templateHelpers())) templates.registerHelper(name, helper);
  // From here on the cookie says English; the customer's own locale stays in the local storage.
  setCookie('defaultLocale', 'en', forever);
  record.containerSwitch?.switchToContainerView();
  for (const event of ['pageinit', 'pagebeforeshow', 'pageshow'] as const) {
    pages.trigger('kettro-launchPage', event);
  }
}
