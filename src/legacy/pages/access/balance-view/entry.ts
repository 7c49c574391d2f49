import { setGlobals } from '#base/page-globals';
import { lifeOfPage } from '#base/scope';
import { perSession } from '#base/session';
import { isSameUser } from '#base/user-id';
import { bridge } from '#bridge/bridge';
import { extendRecord, KT } from '#legacy/record/record';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { isThick } from '#legacy/runtime/device/helper';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { openSignonPage, signOff } from '#legacy/runtime/navigation/sign-off';
import { Sandbox } from '#legacy/runtime/page/hub';
import { blockPage } from '#legacy/runtime/page/loader';
import { drawOnDemand, membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { customerProfile, profileChanged } from '#legacy/runtime/profile/profile';
import { appMode, appModes } from '#legacy/runtime/session/mode';
import balancesShell from './balances-shell.hbs';
import { addDeviceForm, setTindrelDeviceStartTime, setTindrelNetworkInfo } from './device';
import { enrolledUser, isEnrolled, validateAccSumResponseForTDK } from './enrolled';
import { entryTexts } from './entry-texts';
import { forgetBalances } from './forget';
import shell from './shell.hbs';
import { addWatch } from './watch';

declare global {
  interface Window {
    setTindrelNetworkInfo?: typeof setTindrelNetworkInfo;
    setPushTindrelParams?(...kept: Parameters<Pages['setPushTindrelParams']>): void;
  }
}

const enrolmentPage = 'kettro-tindrel';
const balancesPage = 'kettro-balances';

const load = async () => {
  const pages = await import('./pages');
  extendRecord({ tindrel: pages.tindrel });
  return pages;
};
type Pages = Awaited<ReturnType<typeof load>>;

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** The balance view. Its pages' members are there once its pages are. */
    tindrel: Pages['tindrel'] & typeof tindrel;
  }
}

const withPages = onDemand(load);

const tindrel = {
  ...membersOnDemand(withPages, ['showBalances']),
  isEnrolled,
  setTindrelDeviceStartTime,
  /** Signs the customer off and shows what he may see without a sign-on. */
  tindrelLogout: (): Promise<void> =>
    signOff(() =>
      withPages(
        ({ showBalances }) => showBalances(entryTexts.signedOff),
        () => void openSignonPage(),
      ),
    ),
  validateAccSumResponseForTDK,
};

addDeviceForm();
addTemplates({ [enrolmentPage]: shell, [balancesPage]: balancesShell });
extendRecord({ tindrel });
setGlobals({
  setTindrelNetworkInfo,
  setPushTindrelParams: (...kept: Parameters<Pages['setPushTindrelParams']>) =>
    withPages(({ setPushTindrelParams }) => setPushTindrelParams(...kept)),
});

const openSettings = () => withPages((pages) => pages.openSettings());

addEntries({ BRISQUEL: openSettings }, enrolmentPage);
addEntries({ BALANCES: openBalances }, balancesPage);
// The token has to be kept by a phone.
if (isThick() && KT.getIsTindrelTurnedOn() === 'true')
  addMenuItems({
    url: 'brisquel',
    group: 'settings',
    label: entryTexts.balancesAtGlance,
    open: openSettings,
  });

listen(
  document,
  'pagebeforeshow',
  `#${enrolmentPage}`,
  drawOnDemand(withPages, ({ draw }) => draw()),
);

new Sandbox().startListening(lifeOfPage, {
  [profileChanged]() {
    validateAccSumResponseForTDK(customerProfile() ?? {});
    addWatch();
  },
  // The sign-on page tells so each time it is drawn.
  signonpageinit: offerBalances,
  /** The phone is to keep nothing of him. */
  userForgotten: (userId: string) => isSameUser(enrolledUser(), userId) && forgetBalances(),
});

/** Customers who see their balances without a sign-on find the way there on the sign-on page. */
function offerBalances(): void {
  if (!enrolledUser()) return;
  const link = document.createElement('button');
  link.type = 'button';
  link.className = 'link';
  link.textContent = entryTexts.myBalances;
  link.addEventListener('click', openBalances);
  document.querySelector('.sign-on-links')?.prepend(link);
}

function openBalances(): void {
  blockPage();
  withPages(({ showBalances }) => showBalances());
}

const background = perSession(() => ({ since: 0 }));

/** Balances that were open for longer in the background than the market allows need a fresh look at who is there. */
document.addEventListener('visibilitychange', () => {
  if (document.hidden) background().since = Date.now();
  else if (appMode() === appModes.balanceView) {
    window.isTindrelAuthenticateReq =
      Date.now() - background().since > Number(KT.getTindrelSessionValue().value) * 1000;
    bridge.getBackgroundTindrelSessionStatus?.();
  }
});
