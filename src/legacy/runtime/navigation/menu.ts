import { nextPage } from '#base/next-page';
import { Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { KT } from '../../record/record';
import { bind, listen } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import { deviceHelper } from '../device/helper';
import { openPage } from '../flow/views';
import { r47CanToggleQJV } from '../links/container-checks';
import { comeOver } from '../links/from-container';
import { closeDialog, openDialog } from '../page/dialogs';
import { blockPage, unblockUI } from '../page/loader';
import { lead, withAllFamilies } from '../page/on-demand';
import { customerProfile } from '../profile/profile';
import { isSignedOn } from '../session/mode';
import { commonTexts } from '../texts';
import { HomeIconClick } from './home';
import render from './menu.hbs';
import { withFamily } from './page-families';
import { feedbackAndsignoff, showSignoffPopup } from './sign-off';

export interface MenuItem {
  /** Names the row: deep links and `selectedMenu` mark it by this. */
  readonly url: string;
  readonly label: string;
  readonly open: () => void;
  /** Rows without one stand above all others. */
  readonly group?: MenuGroup;
  /** It can be opened before the sign-on, too. */
  readonly isForVisitors?: true;
  /** For a row that not every customer has. */
  readonly isShown?: () => boolean;
}

/** With their headings, in the order of the menu. */
const groups = {
  accounts: commonTexts.menuAccounts,
  cards: commonTexts.menuCards,
  payments: commonTexts.menuPayments,
  brokerage: commonTexts.menuBrokerage,
  offers: commonTexts.menuOffers,
  information: commonTexts.menuInformation,
  settings: commonTexts.menuSettings,
} as const;
type MenuGroup = keyof typeof groups;

/** The row of the first page. */
export const homeItem: MenuItem = {
  url: 'accountSummary',
  label: commonTexts.yourAccounts,
  open: HomeIconClick,
};

/** The way into the container, which shows the customer's cards first and has a menu of its own. */
const containerItem: MenuItem = {
  url: 'container',
  label: commonTexts.yourCards,
  open: () => void KT.getR47Flow().r47FlowV2(),
  isShown: () => r47CanToggleQJV(customerProfile()),
};

const items = [homeItem, containerItem];

/** Adds rows to the menu of signed-on customers. Page families do so in their `entry.ts`. */
export const addMenuItems = (...added: readonly MenuItem[]): void => void items.push(...added);

const shownItems = () => items.filter(({ isShown }) => isShown?.() ?? true);

export const menuItem = (url: string): MenuItem | undefined => items.find((item) => item.url === url);

/** What is open to everybody: a new card, the bank's offers and branches, and how it can help. */
export const itemsForVisitors = (): readonly MenuItem[] =>
  items.filter(({ group, isForVisitors }) => isForVisitors && group !== 'payments');

/** Those of its group, itself among them; for visitors those of their menu, which has no groups. */
export function menuItemsBeside(url: string): readonly MenuItem[] {
  const open = itemsForVisitors();
  if (!isSignedOn() && open.some((item) => item.url === url)) return open;
  const group = menuItem(url)?.group;
  return shownItems().filter((item) => item.group === group && (item.isForVisitors || isSignedOn()));
}

const menu = document.createElement('dialog');
menu.id = 'kettro-navigationMenu';
menu.className = 'kettro-navigationMenu';

const rows = {
  'tap [data-url]': (_: unknown, event: Event) => cgiMenuClick(event),
  'tap .gnth-signoff': () => {
    closeMenu();
    showSignoffPopup();
  },
  'tap .gnth-feedback': () => {
    closeMenu();
    void feedbackAndsignoff();
  },
};

bind(menu, {
  ...rows,
  'tap [data-close]': closeMenu,
  // A tap beside the menu.
  'tap dialog': (_, event) => {
    if (event.target === menu) closeMenu();
  },
});

// The browser's buttons lead on even under an open menu.
listen(document, 'pagehide', "[data-role='page']", closeMenu);

/** Every page's own button, and that of the container's pages. */
bind(document, { 'tap [data-menu]': globalMenuOpen });

/** Opens at once, so that the customer can sign off without a network too. Rows that have still to come follow. */
export function globalMenuOpen(): void {
  const shown = items.length;
  openDialog(menu, drawMenu());
  withAllFamilies(() => {
    if (menu.open && items.length > shown) showMarkup(menu, drawMenu());
  });
}

let copies: readonly Element[] = [];
let copied = new Scope();

/** Draws the copies of the menu on that page anew. Their rows lead on as the menu's own do. */
export function removeAllNavMenuEvents(
  pageId: string,
  found: Iterable<Element> = document.querySelectorAll(`#${CSS.escape(pageId)} #${menu.id}`),
): void {
  copies = [...found];
  drawCopies();
}

/** They are empty from the session's end until somebody signs on. */
session.onEverySignOn(drawCopies);

function drawCopies(): void {
  copied.end();
  const scope = (copied = session.scope.child());
  for (const copy of copies) {
    scope.onEnd(bind(copy, rows));
    scope.onEnd(() => copy.replaceChildren());
    const drawRows = () => {
      if (scope.hasEnded) return;
      showMarkup(copy, drawMenu());
      copy.querySelector('header')?.remove();
    };
    drawRows();
    withAllFamilies(drawRows);
  }
}

function drawMenu() {
  const rows = shownItems().map((item) => ({ ...item, isSelected: item.url === window.selectedMenu }));
  const rowsIn = (name?: string) => rows.filter(({ group }) => group === name);
  const named = Object.entries(groups).map(([name, title]) => ({ title, items: rowsIn(name) }));
  return render({
    name: customerProfile()?.welcomeMessage?.userName,
    groups: [{ items: rowsIn() }, ...named.filter((group) => group.items.length > 0)],
    signOff: KT.getSignoffPopupValues()?.okLabel ?? commonTexts.signOff,
    takesFeedback: KT.getIsFeedBackButtonApplicable() === 'true',
  });
}

export function closeMenu(): void {
  closeDialog(menu);
}

/** Takes a press on a row of the menu. */
export function cgiMenuClick({ target }: Event): void {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-url]') : null;
  const item = menuItem(row?.dataset['url'] ?? '');
  if (!item) return;
  // Who has signed on in the container may never have been on a legacy page.
  if (screenOwner.showsContainer) void comeOver().then(() => openMenuItem(item));
  else openMenuItem(item);
}

export function openMenuItem({ url, open }: MenuItem): void {
  closeMenu();
  window.selectedMenu = url;
  window.navigationFlag = true;
  nextPage.leadElsewhere();
  lead(open);
}

/** The landing page of the premium segment, with its own part of the menu. */
export function displayXJZPage(): void {
  if (document.getElementById('xjzGoldLanding')) {
    globalMenuOpen();
    withFamily('contactus', (contactus) => contactus.xjzChildMenuOpen(cgiMenuClick));
    return;
  }
  blockPage();
  const direction = window.pageReverse ? 'reverse' : 'forward';
  openPage('XJZ/initxjz.action', { transition: deviceHelper.getSlideTransition(), direction }).then(
    unblockUI,
    unblockUI,
  );
}
