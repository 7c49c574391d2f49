import type { StepFields } from '#bank/calls';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { commonLogger } from '../log/log';
import { createWaiter, type Waiter } from './waiter';

declare global {
  interface Window {
    /** The receiver of the phone's attributes settles it once it has put them into the record. */
    deferObjForDeviceDetailsE2E?: Waiter<void> | null;
  }
}

/** Milliseconds. A bank that hears nothing of the device still exchanges keys. */
const timeLimit = 5_000;

/** What the bank wants to know of the device. */
export async function deviceAttributes(): Promise<Partial<StepFields<'presignon/init', ''>>> {
  const waiter = createWaiter();
  window.deferObjForDeviceDetailsE2E = waiter;
  const limit = setTimeout(waiter.resolve, timeLimit);
  try {
    bridge.getDeviceAttributes?.();
    await waiter.promise;
  } catch (error) {
    SiteCatalystAPI.addToSiteCatalystErrorTracking(firstTags.internalError, error);
    commonLogger(`Native Call fail ${String(error)}`);
  } finally {
    clearTimeout(limit);
  }
  const { timeZone, ...attributes } = KT.getDeviceAttributes() ?? {};
  return attributes;
}
