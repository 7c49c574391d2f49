/*
 * Runs the arrival listener against a real router whose one wildcard route accepts every address,
 * and reads the outcome from page events, the shared screen owner and the flow flags in
 * CommonService. Each test sets up its own TestBed and calls listen() before it navigates, because
 * only a NavigationEnd that comes after the subscription is handled.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { onPageEvent } from '#base/page-events';
import { screenOwner } from '#base/screen-owner';
import { CommonService } from '#core/market/common-service';
import { Arrivals } from './arrivals';

it('makes the legacy pages give way to its dashboard, which they know by another name', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  const router = TestBed.inject(Router);
  TestBed.inject(Arrivals).listen();
  const shown = vi.fn();
  const stop = onPageEvent(document, 'container:r47Dashboard', shown);
  // This address resembles a dashboard's but lacks the slash after "dashboard", so the prefix
  // check has to turn it down.
  await router.navigateByUrl('/postlogin/dashboard_101_error');
  await router.navigateByUrl('/auth/TouchIDSettings');
  expect(shown).not.toHaveBeenCalled();
  await router.navigateByUrl('/qjvapp');
  // The awaited promise covers only the way to the entrance. The listener starts a second
  // navigation to the home address without waiting for it, and that one sends the event.
  await vi.waitFor(() => expect(shown).toHaveBeenCalledOnce());
  expect(router.url).toBe('/postlogin/dashboard/dashboard_101');
  stop();
});

it('leads back to the dashboard what begins there, whatever page the customer has been to before', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  TestBed.inject(Arrivals).listen();
  const common = TestBed.inject(CommonService);
  Object.assign(common, { isLumoraFlow: true, isKrqFlow: true });
  // An arrival elsewhere must leave both flags alone, which shows that the dashboard address below
  // is what clears them.
  await TestBed.inject(Router).navigateByUrl('/help');
  expect(common).toMatchObject({ isLumoraFlow: true, isKrqFlow: true });
  await TestBed.inject(Router).navigateByUrl('/postlogin/dashboard/dashboard_101');
  expect(common).toMatchObject({ isLumoraFlow: false, isKrqFlow: false, isCoreDashboardFlow: true });
});

it('says which of the newer generations shows, and takes the screen from no legacy page', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  TestBed.inject(Arrivals).listen();
  const ownerAt = (address: string) =>
    TestBed.inject(Router)
      .navigateByUrl(address)
      .then(() => screenOwner.current);
  expect(await ownerAt('/lumora?layoutId=dashboardpage')).toBe('designSystem');
  expect(await ownerAt('/help')).toBe('container');
  screenOwner.giveTo('legacy');
  // While a legacy page has the screen, an arrival names no new owner, though the router's address
  // still moves on.
  expect(await ownerAt('/lumora?layoutId=dashboardpage')).toBe('legacy');
  // Giving the screen to the container makes the listener look at router.url, which still begins
  // with /lumora, so the owner changes at once to the design system.
  screenOwner.giveTo('container');
  expect(screenOwner.current).toBe('designSystem');
});

it('takes the screen back where the customer touches the page again, over which the phone had one of its own', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }])] });
  TestBed.inject(Arrivals).listen();
  await TestBed.inject(Router).navigateByUrl('/help');
  // The touch counts only inside an element named "app", and the listener sits on the document, so
  // the element has to be attached.
  const page = document.body.appendChild(document.createElement('app'));
  const touch = () => page.dispatchEvent(new Event('pointerdown', { bubbles: true }));
  screenOwner.giveTo('phone');
  touch();
  expect(screenOwner.current).toBe('phone');
  // Only the clock moves between the two touches: right after the phone took the screen a touch
  // changes nothing, 2000 ms later it gives the screen back.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2000);
  touch();
  expect(screenOwner.current).toBe('container');
  page.remove();
});
