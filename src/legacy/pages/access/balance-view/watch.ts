/** The customer's watch can show the balances, too. */
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { getIOSversion } from '#legacy/runtime/device/helper';
import { commonLogger } from '#legacy/runtime/log/log';
import { enrolledUser } from './enrolled';

/** "true": the market offers it. */
export const isWatchBrisquelNeeded = (): string => KT.getWatchRules()?.['isWatchSupported'] ?? 'false';

/** Only iPhones of today have such a watch. */
export const isWatchNeeded = (): boolean => isWatchBrisquelNeeded() === 'true' && getIOSversion() >= 9;

/** Any flag says yes. Without a customer there is nothing to show. */
export function saveWatchBrisquelDetails(flag?: string): void {
  const userId = enrolledUser();
  try {
    bridge.native_SaveWatchBrisquelDetails?.({ isWatchEnabled: Boolean(flag && userId), userId });
  } catch (error) {
    commonLogger(`Watch not told of the balance view ${String(error)}`);
  }
}

const toldKey = 'isAutoenrollingForExistingCustomer';

/** For those who had the balance view before there were watches. Told of once for each phone. */
export function autoEnrollWatchTDForExistingCustomer(): void {
  saveWatchBrisquelDetails('true');
  const isOffered = isWatchBrisquelNeeded() === 'true' && bridge.native_SaveWatchBrisquelDetails;
  if (!isOffered || local.getItem(toldKey)) return;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.watchBrisquelDE_EnrollSettings);
  local.setItem(toldKey, 'true');
}
