/** The way of the newer generations into the legacy screens. */
import type { LegacyTarget } from '#base/page-events';
import { KT } from '../../record/record';
import { blockPage, unblockUI } from '../page/loader';
import { asRefreshAjax } from '../profile/refresh';
import { sessionState } from '../session/state';
import { startSession } from '../session/timer';
import { openEntry } from './entries';

/** Opens the screen that the container, or a page of the design system, asks for. */
export async function enter({
  screen,
  extra,
  loadE2E,
  isHRTLogin,
  sessionInterdictionDone,
}: LegacyTarget): Promise<void> {
  blockPage();
  if (KT.touchID) KT.touchID.userLoggedInWithTouchID = isHRTLogin;
  if (loadE2E) KT.encrypt?.checkEncryptValues();
  if (!sessionState.getSessionEnabled()) await resume();
  unblockUI();
  const arrival = { extra: isRecord(extra) ? extra : {}, sessionInterdictionDone };
  openEntry(screen, arrival, {
    opened() {
      KT.getR47Flow?.().leaveContainer();
      KT.presignon?.showWebViewT58();
    },
    // The container has emptied its page already. Its router brings back what showed there.
    giveUp: () => history.back(),
  });
}

/** The customer may have signed on in the container. The bank knows, and sends his profile; to visitors it doesn't. */
async function resume(): Promise<void> {
  const reply = await asRefreshAjax().catch(() => undefined);
  if (reply?.status === 'success') startSession(reply);
}

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
