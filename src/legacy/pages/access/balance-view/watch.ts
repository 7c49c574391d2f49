/** The customer's watch can show the balances, too. */
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { firstTags } from '#legacy/runtime/analytics/first-tags';
import { getIOSversion } from '#legacy/runtime/device/helper';
import { commonLogger } from '#legacy/runtime/log/log';
import { enrolledUser, isEnrolled } from './enrolled';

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

const chosenKey = 'isAutoenrollingForExistingCustomer';

/** Whoever turns the balance view on says whether his watch shows it, too. */
export function chooseWatch(isWanted: boolean): void {
  saveWatchBrisquelDetails(isWanted ? 'true' : undefined);
  local.setItem(chosenKey, 'true');
}

/** Customers who had it before there were watches find it on theirs, once: nobody has asked them. */
export function addWatch(): void {
  if (isEnrolled() && isWatchNeeded() && !local.getItem(chosenKey)) autoEnrollWatchTDForExistingCustomer();
}

/** Told of once for each phone. */
export function autoEnrollWatchTDForExistingCustomer(): void {
  saveWatchBrisquelDetails('true');
  const isOffered = isWatchBrisquelNeeded() === 'true' && bridge.native_SaveWatchBrisquelDetails;
  if (!isOffered || local.getItem(chosenKey)) return;
  SiteCatalystAPI.addToSiteCatalyst(firstTags.watchBrisquelDE_EnrollSettings);
  local.setItem(chosenKey, 'true');
}
