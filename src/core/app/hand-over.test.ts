/*
 * Checks how the screen passes between the legacy pages, the container and the phone, and what
 * happens to keys and customer on the way. Each test starts from a fresh app with a stored
 * profile, and the calls to the phone and to the routing animation are read from what startApp()
 * returns. The last test drops that setup for a phone with a single method.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { PHONE } from '#core/device/phone';
import { CommonService } from '#core/market/common-service';
import { startApp } from '#core/testing/screen';
import { AppStore } from '#core/stores/app-store';
import { AppService } from './app-service';
import { HandOver } from './hand-over';

const keys = { eid: '1', publicKeyMod: 'ab', publicKeyExp: '10001' };
const customer = { customerID: '1' };

let started: ReturnType<typeof startApp>;
beforeEach(() => {
  started = startApp();
  TestBed.inject(AppStore)._setCustomerProfile(customer);
});

// Each row gives a title, what the legacy side returns, the keys expected in the store and how
// often the view is switched. One count serves for switch and route, since both happen only once
// the keys have arrived.
it.each([
  ['with their key', () => keys, keys, 1],
  ['not without one', () => undefined, undefined, 0],
])('takes over from the legacy pages, %s', (_, getE2EData, known, times) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const switchToContainerView = vi.fn();
  vi.stubGlobal('KT', { getE2EData, containerSwitch: { switchToContainerView } });
  TestBed.inject(AppService).initCardOnlyToggle();
  expect(TestBed.inject(AppStore).getE2EData()).toEqual(known);
  expect(switchToContainerView).toHaveBeenCalledTimes(times);
  expect(started.route).toHaveBeenCalledTimes(times);
});

it('hands the customer to the phone, forgets him and leaves', () => {
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue('QJV_NATIVE');
  TestBed.inject(AppService).backNative();
  // The profile has to go out first, because clearing the session afterwards removes it from the
  // store. The way back to the phone comes last, and the calls between are left open.
  const [profile, ...rest] = started.phone;
  expect(profile).toMatchObject({ name: 'NativeFrameworkPlugin.setCustomerProfile', args: [customer] });
  expect(rest.at(-1)?.name).toBe('NativeFrameworkPlugin.navigateBackToNative');
  expect(TestBed.inject(AppStore).getCustomerProfile()).toBeUndefined();
});

it('stays where the phone has no screens of its own', () => {
  vi.spyOn(TestBed.inject(CommonService), 'appSource', 'get').mockReturnValue('CO_HYBRID');
  TestBed.inject(AppService).backNative();
  expect(started.phone).toEqual([]);
  expect(started.route).toHaveBeenCalledWith('backward', '', '/main');
  // The very same object is still there: without phone screens the view isn't cleared, so the
  // customer stays known.
  expect(TestBed.inject(AppStore).getCustomerProfile()).toBe(customer);
});

it('has the keyboard lie over the container again when a legacy page has given the screen back', () => {
  const setSoftInputModeAdjustNothing = vi.fn();
  // The setup before each test has already injected services, and TestBed refuses new providers
  // after that unless it is reset.
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({
    providers: [{ provide: PHONE, useValue: { setSoftInputModeAdjustNothing } }],
  });
  // Creating the service is enough, as its constructor subscribes to changes of the screen's
  // owner.
  TestBed.inject(HandOver);
  screenOwner.giveTo('legacy');
  expect(setSoftInputModeAdjustNothing).not.toHaveBeenCalled();
  screenOwner.giveTo('container');
  expect(setSoftInputModeAdjustNothing).toHaveBeenCalledOnce();
});
