/*
 * Runs AnimationService on a real router, whose catch-all route opens an empty screen for any
 * address. The first tests cover how targets and queries become addresses, the others the way
 * back: repeated taps, a slow screen, and history entries that redirect. routingService returns
 * nothing to wait for, so the tests poll the router or the location.
 */
import { Location } from '@angular/common';
import { provideLocationMocks } from '@angular/common/testing';
import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { ReplaySubject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AnimationService } from './animation-service';

@Component({ template: '' })
class Screen {}

const routed = { providers: [provideRouter([{ path: '**', component: Screen }])] };

// In the last row the target's own tab stays, page is added to it, and sort is left out because it
// has no value.
it.each([
  ['../pnt/paybill_500', {}, '/pnt/paybill_500'],
  ['./ebrokerage/modify-trade-600', {}, '/ebrokerage/modify-trade-600'],
  ['/fps-edda/edda-confirmation-700', {}, '/fps-edda/edda-confirmation-700'],
  [
    'edda-manage/edda-manage-400',
    { queryParams: { errorCode: '422' } },
    '/edda-manage/edda-manage-400?errorCode=422',
  ],
  ['/pnt/payment?tab=bills', { queryParams: { page: 2, sort: undefined } }, '/pnt/payment?tab=bills&page=2'],
])('goes to %s', async (target, extras, url) => {
  TestBed.configureTestingModule(routed);
  const router = TestBed.inject(Router);
  // Starts deep in another route, so that a "../" resolved against the current address would end
  // somewhere under /postlogin and fail the test.
  await router.navigateByUrl('/postlogin/dashboard/dashboard_101');
  const animation = TestBed.inject(AnimationService);
  animation.routingService('upward', router.url, target, extras);
  await expect.poll(() => router.url).toBe(url);
  expect(animation.animationDirection()).toBe('upward');
});

it('hands records to the next screen as they are', async () => {
  TestBed.configureTestingModule(routed);
  const router = TestBed.inject(Router);
  const fund = { fundCode: 'F1' };
  TestBed.inject(AnimationService).routingService('forward', '', '../fund-200', { queryParams: { fund } });
  // toBe asks for the same object, not an equal one. Read back from the address, the record would
  // be a mere text.
  await expect.poll(() => router.routerState.snapshot.root.queryParams['fund'] as unknown).toBe(fund);
});

it('takes a double tap for one step back', () => {
  TestBed.configureTestingModule(routed);
  const back = vi.spyOn(TestBed.inject(Location), 'back');
  const animation = TestBed.inject(AnimationService);
  animation.routingService('backward', '', '');
  // The router's address hasn't changed and the 225 milliseconds aren't over, so goBack still sees
  // the same leaving and returns early.
  animation.routingService('backward', '', '');
  expect(back).toHaveBeenCalledTimes(1);
});

it('takes a second tap for the same step while the screen before is slow to open', async () => {
  const opened = new ReplaySubject<true>();
  let isSlow = false;
  // Once isSlow is set, the guard holds the navigation open until `opened` emits. Set any earlier,
  // it would also block the visit to /before that builds the history.
  const before = { path: 'before', component: Screen, canActivate: [() => (isSlow ? opened : true)] };
  const routes = [before, { path: '**', component: Screen }];
  TestBed.configureTestingModule({ providers: [provideRouter(routes), provideLocationMocks()] });
  const [router, location] = [TestBed.inject(Router), TestBed.inject(Location)];
  // Makes the router listen to the location; without it, going back would change the address but
  // open no screen.
  router.initialNavigation();
  for (const address of ['/home', '/before', '/here']) await router.navigateByUrl(address);
  isSlow = true;
  const animation = TestBed.inject(AnimationService);
  animation.routingService('backward', '', '');
  // The location has moved while the router still stands at /here. From this moment `until` is
  // Infinity, so the next tap is ignored however long the guard takes.
  await expect.poll(() => location.path()).toBe('/before');
  animation.routingService('backward', '', '');
  opened.next(true);
  await expect.poll(() => router.url).toBe('/before');
  // The finished navigation has cleared `leaving`, so this tap is a new step.
  animation.routingService('backward', '', '');
  await expect.poll(() => router.url).toBe('/home');
});

it('goes back past steps that lead to where the customer stands', async () => {
  const toStart = () => inject(Router).parseUrl('/start');
  const routes = [
    { path: 'emptied', component: Screen, canActivate: [toStart] },
    { path: '**', component: Screen },
  ];
  TestBed.configureTestingModule({ providers: [provideRouter(routes), provideLocationMocks()] });
  const [router, location] = [TestBed.inject(Router), TestBed.inject(Location)];
  router.initialNavigation();
  for (const address of ['/home', '/start']) await router.navigateByUrl(address);
  // location.go adds history entries without telling the router, which stays at /start. Going back
  // then meets /emptied, whose guard leads to /start, and after it the older /start. Both times
  // the router ends at the address just left, so goOnFrom steps back again, until /home differs.
  for (const address of ['/emptied', '/start']) location.go(address);
  TestBed.inject(AnimationService).routingService('backward', '', '');
  await expect.poll(() => router.url).toBe('/home');
});
