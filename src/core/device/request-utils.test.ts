import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { PHONE } from './phone';
import { RequestUtils } from './request-utils';

// The attributes are form-encoded, so the blank in "a b" becomes a plus sign.
it.each([
  [{ deviceId: 'a b', rooted: false }, 'deviceId=a+b&rooted=false'],
  ['isThin' as const, 'isThin=true'],
])('says which phone and session a request comes from: %j', (attributes, phone) => {
  const utils = TestBed.inject(RequestUtils);
  const session = 'isHRTLogin=false&sessionInterdictionDone=false';
  expect(utils.encodeObjectDeviceParams(attributes)).toBe(`${phone}&${session}`);
  const form = utils.prepareCommonDeviceAttr(attributes, new URLSearchParams('amount=5'));
  expect(utils.appendExtraParameters(form).toString()).toBe(`amount=5&${phone}&${session}`);
});

it('profiles the phone for the fraud checks before it tells of it', async () => {
  const profiled = new Subject<string>();
  let isProfiled = false;
  const phone = {
    getTMXSessionID: () => profiled,
    getCommonAttrObservable: () => of({ isProfiled }),
  };
  // Has to come before the first `inject`, after which the test bed takes no more providers.
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
  const globalConfig = { isThick: true, isTMXapplicable: true };
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig }));
  // `firstValueFrom` subscribes at once, and a `Subject` does not replay, so this must stand
  // before `next`.
  const print = firstValueFrom(TestBed.inject(RequestUtils).devicePrint());
  // Changed while profiling is still pending: attributes read too early would carry false and fail
  // the match below.
  isProfiled = true;
  profiled.next('session');
  expect(await print).toMatch(/^isProfiled=true&/);
});
