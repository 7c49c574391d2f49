import { sendPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { bridge } from '#bridge/bridge';
import { KT } from '../record/record';
import { tell } from '../runtime/launch/phone-app';
import { commonLogger } from '../runtime/log/log';
import { HomeIconClick } from '../runtime/navigation/home';
import { browserFunc } from '../runtime/page/address';
import { Sandbox } from '../runtime/page/hub';
import { blockPage, unblockUI } from '../runtime/page/loader';
import * as elements from '../toolkit/elements';
import { pages } from '../toolkit/pages';
import { addContainerClass, hostPage, openHostPage } from './host-page';

/** Where the container lives: in an element beside the legacy pages, or in a page among them. */
type Hosting = 'V1' | 'V2';

/** Milliseconds that the phone may take to answer, and the container to report in. */
const phoneLimit = 5_000;
const launchLimit = 20_000;

const blankPage = 'kt-blank-view';
const bodyClasses = document.body.className;

/** Told on the page hub each time the container has come to one of its screens. */
export const containerArrived = 'containerArrived';

/** Ends the wait for a container that doesn't report in. */
let giveUp: ReturnType<typeof setTimeout>;

declare module '../record/added-later' {
  interface AddedLater {
    getR47Flow: () => typeof r47Flow;
  }
}

/** Hands the screen over between the legacy pages and the container that shares the page with them. */
export const r47Flow = {
  /** The customer is in the container. */
  isQjvFlow: false,
  /** A splash covers the hand-over. */
  splashEnabled: false,

  async enableSplash(): Promise<void> {
    r47Flow.splashEnabled = true;
    const { displaySplashScreen } = bridge;
    if (displaySplashScreen) await answered((done) => displaySplashScreen(undefined, done, done, true));
    else blockPage();
  },

  async disableSplash(): Promise<void> {
    r47Flow.splashEnabled = false;
    clearTimeout(giveUp);
    const { clearSplashScreen } = bridge;
    if (clearSplashScreen) await answered((done) => clearSplashScreen(done, null, true));
    else unblockUI();
  },

  /** Into the container. Its splash stays until the container reports in; if that never comes, back again. */
  async r47FlowV2(): Promise<void> {
    commonLogger('The container takes the screen');
    await r47Flow.enableSplash();
    r47Flow.isQjvFlow = true;
    bridge.setSoftInputModeAdjustNothing?.();
    showNavigation();
    openHostPage({ pages, elements });
    addContainerClass();
    browserFunc.setHashValue('/qjvapp');
    clearTimeout(giveUp);
    giveUp = setTimeout(() => void (r47Flow.isQjvFlow ? goBack('V2') : r47Flow.disableSplash()), launchLimit);
  },

  /** The container reports in, or the back button brought the customer here. */
  async appLaunchedV2(): Promise<void> {
    if (pages.activePage?.id !== hostPage) {
      r47Flow.restoreKTStatusBar();
      setTimeout(r47Flow.restoreKTStatusBar);
      return;
    }
    new Sandbox().publish(containerArrived);
    if (r47Flow.splashEnabled) {
      KT.sessionTimeout.extendServerSession();
      await wait(500);
      await r47Flow.disableSplash();
    }
  },

  backFromR47FlowV1: () => goBack('V1'),
  backFromR47FlowV2: () => goBack('V2'),

  sessionExpired: () => expireSession('V2'),
  sessionExpiredV1: () => expireSession('V1'),
  sessionExpiredV2: () => expireSession('V2'),

  restoreKTStatusBar: () => bridge.r47StatusBarChangeBackgroundAndTextColor?.('FFFFFF', 'dark'),

  /** An empty legacy page takes the container's place. */
  renderBlankView(): void {
    if (!document.getElementById(blankPage)) {
      const page = document.createElement('div');
      page.id = blankPage;
      page.dataset['role'] = 'page';
      document.body.append(page);
    }
    pages.change(blankPage);
  },

  disableKTSessionTimeout: (): void => KT.sessionTimer.sessionTimeoutOpts('destroy'),
};

// However a legacy page comes to take the container's place.
screenOwner.onChange((owner) => owner === 'legacy' && takeScreen('V2'));

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

/** Waits for the phone, which may say nothing or not be there at all. */
const answered = (ask: (done: () => void) => void) =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, phoneLimit);
    try {
      ask(resolve);
    } catch {
      resolve();
    }
  });

async function goBack(hosting: Hosting): Promise<void> {
  commonLogger('The legacy pages take the screen back');
  const { scope } = session;
  await r47Flow.enableSplash();
  if (scope.hasEnded) return r47Flow.disableSplash();
  takeScreen(hosting);
  showNavigation();
  KT.sessionTimeout.extendServerSession();
  if (hosting === 'V2') HomeIconClick();
  else browserFunc.setHashValue('accsummary');
  await wait(750);
  KT.util.accountSummaryScroll();
  await r47Flow.disableSplash();
}

function expireSession(hosting: Hosting): void {
  sendPageEvent(document, 'r47:KTSessionExpired');
  if (r47Flow.isQjvFlow) takeScreen(hosting);
}

/** Gives the phone's bars, its keyboard and the page back to the legacy side. */
function takeScreen(hosting: Hosting): void {
  r47Flow.isQjvFlow = false;
  tell(() => {
    r47Flow.restoreKTStatusBar();
    bridge.setSoftInputModeAdjustResize?.();
  });
  const container = document.getElementById(hosting === 'V1' ? 'quenlo-container' : hostPage);
  container?.classList.remove('zorv-container-wrapper');
  if (hosting === 'V1') {
    container?.classList.add('displayNone');
    container?.querySelectorAll('link[rel="stylesheet"]').forEach((sheet) => sheet.remove());
    document.body.className = bodyClasses;
    pages.activePage?.classList.remove('displayNone');
  }
}

/** Both sides show the legacy navigation, and neither the button that closes the web view. */
function showNavigation(): void {
  for (const navigation of document.querySelectorAll<HTMLElement>('div.glbnav')) {
    navigation.style.display = 'block';
  }
  document.getElementById('t58CloseView')?.style.setProperty('display', 'none', 'important');
}
