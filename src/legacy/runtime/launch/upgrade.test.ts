import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { appMandatoryUpgrade, isUpgradeShown } from './upgrade';

beforeEach(() => {
  loadRecord({ reqUpgradeHeader: 'Please update', reqUpgradeOkBttn: 'Close', reqUpgradeContent: 'Update' });
  vi.spyOn(SiteCatalystAPI, 'addToSiteCatalyst').mockReturnValue();
});
afterEach(() => vi.unstubAllGlobals());

const isPopupShown = () => document.querySelector('#commonPopup[open] .optUpgrade') !== null;

it('leaves it to the phone where that looks after the app', () => {
  vi.stubGlobal('nativeValues', { isCoreApp: true });
  appMandatoryUpgrade();
  expect([isPopupShown(), isUpgradeShown()]).toEqual([false, false]);
  expect(SiteCatalystAPI.addToSiteCatalyst).not.toHaveBeenCalled();
});

it('tells the customer once that he needs a newer app, and closes the old one', () => {
  const exitApp = vi.fn();
  vi.stubGlobal('kettroExitApp', exitApp);
  appMandatoryUpgrade();
  expect([isPopupShown(), isUpgradeShown()]).toEqual([true, true]);
  document.getElementById('popLeftBtn')?.click();
  expect(exitApp).toHaveBeenCalledOnce();
  appMandatoryUpgrade();
  expect(isPopupShown()).toBe(false);
  expect(SiteCatalystAPI.addToSiteCatalyst).toHaveBeenCalledTimes(2);
});
