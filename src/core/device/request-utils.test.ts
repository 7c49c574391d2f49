import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { RequestUtils } from './request-utils';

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
