/*
 * Checks how `LumoraPages` follows links, drops them and finds the way back, with a real router
 * and a registry that knows a single link. `routingService` is replaced by a spy, so the code
 * under test only asks for a navigation, and the tests move the router themselves with
 * `navigateByUrl`. Each test calls `started` first, because the providers must be set before
 * anything is injected. Links are found asynchronously, hence the waiting before most checks on
 * the spy.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { AppService } from './app-service';
import { LumoraPages } from './lumora-pages';

function started() {
  const registry = new DomainRegistry([{ name: 'rewards', links: { OFFERS: ['dashboardpage', 'offers'] } }]);
  // The catch-all route accepts every address without a component, so tests can go to any screen
  // by name.
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', children: [] }]),
      { provide: DomainRegistry, useValue: registry },
    ],
  });
  return {
    app: TestBed.inject(AppService),
    route: vi.spyOn(TestBed.inject(AnimationService), 'routingService').mockReturnValue(),
  };
}

// The last page of the link becomes `layoutId`. Keys are case-sensitive: `offers` matches no link,
// so the chain holds one empty page name and the query stays empty.
it.each([
  ['OFFERS', { id: 7 }, { layoutId: 'offers', dynamicLayout: 'all' }],
  ['offers', {}, {}],
])('opens pages only by a link that a domain has: %s', async (key, params, queryParams) => {
  const { route } = started();
  TestBed.inject(LumoraPages).navigateWithDeeplink(key, params);
  await vi.waitFor(() =>
    expect(route).toHaveBeenCalledWith('forward', '', '/lumora', expect.objectContaining({ queryParams })),
  );
  // The parameters are nested twice because the rule's own `params` wrap those of the link. They
  // are noted before the lookup, so an unknown key leaves them, too.
  const rule = TestBed.inject(DeeplinkService).getSelectedRule();
  expect(rule?.params?.params).toEqual(params);
});

it('opens a link that was found ahead once it is wanted, and once', async () => {
  const { route } = started();
  const pages = TestBed.inject(LumoraPages);
  pages.cacheDeepLink('OFFERS', { id: 7 });
  // A turn of the event loop lets the lookup settle; without it the next check would pass even if
  // finding a link opened it.
  await new Promise((done) => setTimeout(done));
  expect(route).not.toHaveBeenCalled();
  pages.executeCacheDeepLinkScreenPages();
  // The second call finds nothing to open, since following the link clears the cached opener at
  // once.
  pages.executeCacheDeepLinkScreenPages();
  await vi.waitFor(() => expect(route).toHaveBeenCalledOnce());
  expect(pages.takeChain()).toEqual({ pages: ['dashboardpage', 'offers'], params: { id: 7 } });
});

// Each way ends the wait in `LinkTargets` by another road: the start of a navigation, a new page
// name in the address, and the end of the session's scope.
it.each<[string, () => unknown]>([
  ['gone elsewhere', () => TestBed.inject(Router).navigateByUrl('/help')],
  ['turned to another page', () => TestBed.inject(LumoraPages).nameInAddress('limits')],
  ['signed off', () => session.end({ reason: 'signOff', by: 'container' })],
])('follows no link for a customer who has %s before its page was there', async (_way, leave) => {
  const { route } = started();
  const link = vi.spyOn(TestBed.inject(DomainRegistry), 'link');
  TestBed.inject(LumoraPages).navigateWithDeeplink('OFFERS');
  await leave();
  // The registry's answer must have come, and its followers must have run, before the missing call
  // proves anything.
  await link.mock.results[0]?.value;
  await new Promise((done) => setTimeout(done));
  expect(route).not.toHaveBeenCalled();
});

it('leads back past a road that began at a screen', async () => {
  const { route } = started();
  const [pages, router] = [TestBed.inject(LumoraPages), TestBed.inject(Router)];
  await router.navigateByUrl('/lumora?layoutId=cards');
  await router.navigateByUrl('/card-settings');
  pages.navigateWithDeeplink('OFFERS');
  // The next navigation would drop a link still being looked up, so the test waits until it has
  // opened and the origin is noted.
  await vi.waitFor(() => expect(route).toHaveBeenCalled());
  await router.navigateByUrl('/lumora?layoutId=offers');
  // The origin is `/card-settings`, and before it came the `cards` page. Leaving makes `cards` the
  // latest page again and clears the origin, so `goBack` leads there and not to `offers`.
  pages.leave();
  await router.navigateByUrl('/card-settings');
  pages.goBack();
  expect(route).toHaveBeenLastCalledWith('backward', '', '/lumora?layoutId=cards');
  expect(pages.cameFromScreen).toBe(false);
});

it('leads out to the phone, and not to a screen that the customer has been at on the way', async () => {
  const { route } = started();
  const [pages, router] = [TestBed.inject(LumoraPages), TestBed.inject(Router)];
  // The router still stands at `/`, which counts as blank: the origin is noted, but not as a
  // screen.
  pages.navigateWithDeeplink('OFFERS');
  await vi.waitFor(() => expect(route).toHaveBeenCalled());
  for (const address of ['/lumora?layoutId=offers', '/contact-details']) await router.navigateByUrl(address);
  // Going back marks the origin as strayed from. That is why `leave` then names `/` as its target;
  // otherwise the target would be empty.
  pages.goBack();
  expect(pages.cameFromScreen).toBe(false);
  pages.leave();
  expect(route).toHaveBeenLastCalledWith('backward', '', '/', { replaceUrl: true });
});

it('leaves digital wealth with the customer who goes back to a page', async () => {
  started();
  const [common, router] = [TestBed.inject(CommonService), TestBed.inject(Router)];
  // Injected for its constructor, which subscribes to the router's events.
  TestBed.inject(LumoraPages);
  await router.navigateByUrl('/lumora?layoutId=a');
  await router.navigateByUrl('/ebonds');
  common.isKrqFlow = true;
  // Arriving at a page takes the flag from the origin. There is none here, so it becomes false.
  await router.navigateByUrl('/lumora?layoutId=a');
  expect(common.isKrqFlow).toBe(false);
});

it('leads back to the page from which the customer came', async () => {
  const { app, route } = started();
  // Each arrival at a page replaces the latest address, and `/ebonds` leaves it alone, so `b`
  // remains.
  for (const address of ['/lumora?layoutId=a', '/lumora?layoutId=b', '/ebonds'])
    await TestBed.inject(Router).navigateByUrl(address);
  app.backToLumora();
  expect(route).toHaveBeenCalledWith('backward', '', '/lumora?layoutId=b');
});
