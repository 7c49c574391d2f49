/** The way of the newer generations into the legacy screens. */
import { nextPage } from '#base/next-page';
import type { LegacyTarget } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { KT } from '../../record/record';
import { hostPage, pages } from '../../toolkit/pages';
import { commonLogger } from '../log/log';
import { HomeIconClick, isHomeInApp, visit } from '../navigation/home';
import { browserFunc } from '../page/address';
import { dialogEnds } from '../page/dialogs';
import { holdPageFor, isPageBlocked } from '../page/loader';
import { takeUpSession } from '../session/timer';
import { openEntry } from './entries';

/** What shows while the legacy pages have the screen, and no page of their own yet. */
const emptyPages = `#${hostPage}, #kt-blank-view`;

/** Opens the screen that the container, or a page of the design system, asks for. */
export async function enter({
  screen,
  extra,
  loadE2E,
  isFromLumora,
  isHRTLogin,
  sessionInterdictionDone,
}: LegacyTarget): Promise<void> {
  KT.touchID.userLoggedInWithTouchID = isHRTLogin;
  if (loadE2E) KT.encrypt.checkEncryptValues();
  visit().isFromLumora = isFromLumora;
  // A page without an address of its own keeps that at which the container has left the screen.
  browserFunc.currentHashValue = '/none';
  await comeOver();
  const arrival = { extra: isRecord(extra) ? extra : {}, sessionInterdictionDone };
  openEntry(screen, arrival, {
    opened() {
      KT.presignon.showWebViewT58();
      turnBackIfStranded();
    },
    giveUp: turnBack,
  });
}

/**
 * A screen whose first call fails has only a popup to show, and behind that lies an empty page, unless the container
 * shows still.
 */
export function turnBackIfStranded(): void {
  const { activePage: before } = pages;
  if ((before && !before.matches(emptyPages)) || screenOwner.showsContainer) return;
  const onTheWay = nextPage.scope.child();
  const look = () => {
    if (isPageBlocked() || document.querySelector('dialog[open]')) return;
    onTheWay.end();
    if (pages.activePage === before) turnBack();
  };
  // The popup's button may try again.
  onTheWay.onEnd(dialogEnds.add(() => onTheWay.after(0, look)));
  onTheWay.onEnd(screenOwner.onChange(() => onTheWay.end()));
}

function turnBack(): void {
  if (isHomeInApp()) return HomeIconClick();
  if (pages.activePage?.id === hostPage) KT.containerSwitch.switchToContainerView();
  // The container has emptied its page already. Its router brings back what showed there.
  browserFunc.isButtonClickedHash = true;
  history.back();
}

/**
 * Holds the page until the legacy side knows who is there. Some of its screens are open to visitors, too. Who is led
 * elsewhere meanwhile doesn't come.
 */
export function comeOver(): Promise<unknown> {
  const way = nextPage.leadElsewhere();
  return way.during(holdPageFor(takeUpSession(), way).catch(commonLogger));
}

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
