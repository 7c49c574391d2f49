import { setGlobals } from '#base/page-globals';
import { extendRecord, KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { addEntries, openEntry } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { setDeviceDetails } from './registration';
import shell from './shell.hbs';
import { texts } from './texts';

declare global {
  interface Window {
    setDeviceDetails?: typeof setDeviceDetails;
  }
}

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The customer's alerts by push message. Back leads to where the alert marks of the page say. */
    push: typeof push;
  }
}

const pushPage = 'kettro-pushalert';

const withPages = onDemand(() => import('./pages'));
const push = membersOnDemand(withPages, ['pushNotificationMenuCall']);

/** Where an alert leads that the customer taps on the phone, by the page that belongs to its type. */
const subjects: Readonly<Record<string, string>> = {
  accledger: 'ADA',
  accdetails: 'ADA',
  payment: 'PaymentAndTransfer',
};

addEntries({
  pushAlert: ({ extra }) => {
    const type = String(extra?.['type']);
    SiteCatalystAPI.pushCampaignType = type;
    SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.pushCampaign);
    const subject = KT.getPushDeepDropValues()[type] ?? '';
    // All others can be read where the messages are.
    openEntry(subjects[subject] ?? 'Notifications', { extra: { accountId: extra?.['accountId'] } });
  },
});

addTemplates({ [pushPage]: shell });
extendRecord({ push });
setGlobals({ setDeviceDetails });

if (KT.getIsPushNotificationTurnedOn() === 'true') {
  const open = () => push.pushNotificationMenuCall();
  addEntries({ PSN: open }, pushPage);
  if (KT.getPushSubMenuRequired() === 'true')
    addMenuItems({ url: 'pushalert', group: 'settings', label: texts.pushAlerts, open });
}
