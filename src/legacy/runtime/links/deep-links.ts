import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { visit } from '../navigation/home';
import { goToSignonPage } from '../navigation/sign-off';
import { cancelPopup, showPopup } from '../page/popup';
import { isSignedOn } from '../session/mode';
import { commonTexts } from '../texts';
import { openEntry, pageOf, refuse } from './entries';
import { comeOver } from './from-container';

declare module '../../record/added-later' {
  interface AddedLater {
    /** The deep link on its way; empty when there is none. */
    DeepLinkParams?: DeepLink;
    deeplink: typeof deeplink;
  }
  interface Util {
    clearDeepParms(module?: string): void;
    callDeeplink(): void;
    showDeepLinkPopUp(): void;
  }
}

interface DeepLink {
  readonly isDeepLinkLaunch?: boolean;
  /** The entry that it leads to. */
  readonly DeepModule?: string;
  readonly accNo?: string;
}

declare global {
  interface Window {
    /** The page that shows next takes off what covers the way. */
    supressDeeplinkOverlay?: boolean;
  }
}

/** Reads "DP-<module>;<name>=<account>"; the account may be missing, and what follows a further "-" is ignored. */
function readDeepLink(value: string): DeepLink | undefined {
  const [mark, target = ''] = value.split('-');
  const [module, parameter = ''] = target.split(';');
  if (mark !== 'DP' || !module) return undefined;
  const [, accNo] = parameter.split('=');
  return {
    isDeepLinkLaunch: true,
    ...(accNo === undefined ? { DeepModule: target } : { DeepModule: module, accNo }),
  };
}

/** Takes a deep link. A customer who is in the middle of something is asked first. */
export function deepLinkInitiation(value: string): void {
  const link = readDeepLink(value);
  if (!link) return;
  KT.DeepLinkParams = link;
  if (isSignedOn()) showDeepLinkPopUp();
  else waitsForSignOn.add(link);
}

/** Links that came before the sign-on, and have not been followed yet. */
const waitsForSignOn = new WeakSet<DeepLink>();

/** The container shows one of its screens: the customer may have signed on there. */
export function followAfterSignOn(): void {
  if (isSignedOn() && waitsForSignOn.delete(KT.DeepLinkParams ?? {})) void comeOver().then(callDeeplink);
}

/** What the market says of the module: whether it wants a new sign-on, its row of the menu, whether it has a text. */
function moduleDeeplinkConfig() {
  const { DeepModule = '' } = KT.DeepLinkParams ?? {};
  const modules = KT.getDeeplinkFunction();
  const [, needsSignOn, menuRow, hasText] = Object.hasOwn(modules, DeepModule)
    ? (modules[DeepModule] ?? [])
    : [];
  return { needsSignOn: needsSignOn === 'true', menuRow, hasText: hasText === 'true' };
}

/** Pages that the customer may leave without a loss, by their part in the address. */
const harmless: ReadonlySet<string> = new Set(['', '#/', '#/qjvapp', '#accsummary', '#accdetails']);

function showDeepLinkPopUp(): void {
  const question = commonTexts.followLink;
  showPopup({
    popupid: 'applicationErrorPopup',
    heading: '',
    content: harmless.has(location.hash.trim()) ? question : `${question} ${commonTexts.inputWillBeLost}`,
    leftLabel: commonTexts.yes,
    rightLabel: commonTexts.no,
    leftBtnFunc: () => cancelPopup(goThere),
    rightBtnFunc: () => {
      forget();
      cancelPopup();
    },
  });
}

function goThere(): void {
  if (moduleDeeplinkConfig().needsSignOn) {
    KT.signOffdata = 'deepdropmodule_popup || showDeepLinkPopUp';
    const { DeepLinkParams: link = {} } = KT;
    void goToSignonPage();
    // The link outlasts the session that it has ended.
    KT.DeepLinkParams = link;
    waitsForSignOn.add(link);
  } else {
    window.supressDeeplinkOverlay = true;
    void comeOver().then(callDeeplink);
  }
}

/** Opens what the deep link leads to, if there is one. Also the sign-on calls it, once the session has begun. */
export function callDeeplink(): void {
  const { DeepModule, accNo = '' } = KT.DeepLinkParams ?? {};
  if (!DeepModule) return;
  waitsForSignOn.delete(KT.DeepLinkParams ?? {});
  const account = accNo ? Number(accNo) : undefined;
  // A number that can't be kept exactly would be that of another account.
  const isExact = /^\d*$/.test(accNo) && Number.isSafeInteger(account ?? 0);
  if (!isExact) return refuse(forget);
  // From here home is the legacy pages' own, whichever screen has led to them before.
  visit().isFromLumora = false;
  const opened = () => {
    // No page of these will say that the customer has arrived.
    if (!pageOf(DeepModule)) forget();
  };
  openEntry(DeepModule, { account }, { opened, giveUp: forget });
}

function forget(): void {
  KT.DeepLinkParams = {};
}

export const deeplink = {
  /**
   * The customer turned to another page. Before the sign-on that doesn't count: whoever has to register first, or
   * to recover a password, still wants to get where the link leads.
   */
  clearDeepParms(): void {
    if (isSignedOn()) forget();
  },

  /** The page that shows may be the one that the deep link leads to. */
  clearParamsOnDeeplinkComplete(): void {
    const { activePage } = pages;
    const { DeepModule } = KT.DeepLinkParams ?? {};
    if (!DeepModule || !activePage || activePage.id !== pageOf(DeepModule)) return;
    const { menuRow } = moduleDeeplinkConfig();
    if (menuRow) window.selectedMenu = menuRow;
    forget();
    // Only the sign-on pages put a welcome over the page.
    if ('welcomeMsg' in KT) KT.welcomeMsg.removePreWelcome();
  },

  /** Says on the sign-on page where the deep link will lead. */
  displayMessageonSignon(): void {
    const place = document.getElementById('deeplinkSignonText');
    if (!place) return;
    const { needsSignOn, hasText } = moduleDeeplinkConfig();
    const text = hasText && !needsSignOn ? signOnText() : '';
    place.classList.toggle('displayNone', !text);
    place.textContent = text;
  },
};

function signOnText(): string {
  const module = KT.getDeeplinkModuleSignonText(KT.DeepLinkParams?.DeepModule ?? '');
  return module
    ? KT.getDeeplinkSignonDynamicText().replaceAll('{0}', () => module)
    : KT.getDeeplinkSignonGenericText();
}

export const util = { clearDeepParms: forget, callDeeplink, showDeepLinkPopUp };
