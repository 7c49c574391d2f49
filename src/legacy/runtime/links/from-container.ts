/** The way of the newer generations into the legacy screens. */
import type { LegacyTarget } from '#base/page-events';
import { KT } from '../../record/record';
import { commonLogger } from '../log/log';
import { holdPageFor } from '../page/loader';
import { takeUpSession } from '../session/timer';
import { openEntry } from './entries';

/** Opens the screen that the container, or a page of the design system, asks for. */
export async function enter({
  screen,
  extra,
  loadE2E,
  isHRTLogin,
  sessionInterdictionDone,
}: LegacyTarget): Promise<void> {
  KT.touchID.userLoggedInWithTouchID = isHRTLogin;
  if (loadE2E) KT.encrypt.checkEncryptValues();
  await comeOver();
  const arrival = { extra: isRecord(extra) ? extra : {}, sessionInterdictionDone };
  openEntry(screen, arrival, {
    opened: () => KT.presignon.showWebViewT58(),
    // The container has emptied its page already. Its router brings back what showed there.
    giveUp: () => history.back(),
  });
}

/** Holds the page until the legacy side knows who is there. Some of its screens are open to visitors, too. */
export const comeOver = (): Promise<unknown> => holdPageFor(takeUpSession()).catch(commonLogger);

const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
