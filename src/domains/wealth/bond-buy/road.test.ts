/*
 * Checks that `begin` drops an application for an account that has come to nothing, and keeps one
 * that has opened an account, judged by whether the road's `opening` is still spent.
 */
import { TestBed } from '@angular/core/testing';
import { type ActivatedRouteSnapshot, convertToParamMap, type RouterStateSnapshot } from '@angular/router';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import type { Plan } from '#core/step-up/submission';
import type { OpenedAccount } from './bond-accounts';
import { begin, bondPurchaseRoad, noteAccount } from './road';

it.each([
  ['refused', false],
  ['open', true],
] as const)('after an application that is %s, keeps what has come of it: %s', (state, isKept) => {
  bondPurchaseRoad.end();
  const reply = { state, accounts: [], showsLater: false };
  const plan: Plan<OpenedAccount> = { run: () => of({ kind: 'done', reply }), tellUnknown: () => {} };
  bondPurchaseRoad.state.opening.send(plan);
  if (state === 'open') noteAccount();
  const route = { queryParamMap: convertToParamMap({}) } as ActivatedRouteSnapshot;
  // The route names no bond, so its code is '' like that of the fresh state. A change of bond
  // can't end the road here.
  void TestBed.runInInjectionContext(() => begin(route, { url: '/' } as RouterStateSnapshot));
  expect(bondPurchaseRoad.state.opening.isSpent).toBe(isKept);
});
