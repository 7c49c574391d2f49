/*
 * Runs the shell's behaviour on a started engine, with only the market's values and the offer's
 * answer replaced. Notifications go in through the real bus, and the tests read the outcome from
 * the stack's page ids or from what the bus sends out. The first two tests share a helper that
 * opens three sheets; the last calls the welcome offer directly.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { CommonService } from '#core/market/common-service';
import { type Notification, NotificationService } from '#core/step-up/notification-service';
import { errorPageCode, lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { preparePage } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import { LayoutStack } from '../stack/layout-stack';
import { startEngine } from '../testing/show-page';
import { ClientDelight } from './client-delight';
import { Shell } from './shell';

async function withSheets(market: Readonly<Record<string, unknown>> = {}) {
  await startEngine({ sorry: { widgets: [] } });
  vi.spyOn(TestBed.inject(CommonService), 'getLumoraProperty').mockImplementation((name) => market[name]);
  // Opened in this order, so "c" ends on top.
  for (const id of ['a', 'b', 'c'])
    TestBed.inject(Shell).openBottomSheet({ pageObject: preparePage(id, { widgets: [] }) });
  const [bus, stack] = [TestBed.inject(NotificationService), TestBed.inject(LayoutStack)];
  return {
    notify: (code: number, extras?: unknown) => bus.notify({ ...codes.LUMORA, code, message: '', extras }),
    // Lists whole histories, not just the pages that show: a page one could still go back to would
    // appear here too.
    pages: () => stack.layers().flatMap((layer) => layer.history().map(({ page }) => page.id)),
  };
}

it('closes as many sheets as it is asked to', async () => {
  const { notify, pages } = await withSheets();
  // Of the three sheets "c" and "b" go, and "a" stays.
  notify(codes.CLOSE_BOTTOMSHEET, { length: 2 });
  expect(pages()).toEqual(['a']);
});

it("puts the market's error page in a dialog's place, with no way back", async () => {
  const { notify, pages } = await withSheets({ isKESLRefresh: true, errorPageId: 'sorry' });
  notify(errorPageCode);
  // The page comes asynchronously, hence the waiting. "sorry" alone in the list proves that none
  // of the sheets is left behind it.
  await vi.waitFor(() => expect(pages()).toEqual(['sorry']));
});

it.each([
  { market: 'HK', hasTapped: false, links: [{ link: 'FCOINTRO', params: { offer: 7 } }] },
  { market: 'HK', hasTapped: true, links: [] },
  { market: 'SG', hasTapped: false, links: [] },
])('welcomes a card customer once: %j', async ({ market, hasTapped, links }) => {
  await startEngine();
  const [common, offers, heard] = [
    TestBed.inject(CommonService),
    new Subject<object>(),
    [] as Notification[],
  ];
  vi.spyOn(common, 'countryCode', 'get').mockReturnValue(market);
  vi.spyOn(common, 'customerType', 'get').mockReturnValue('CARDONLY');
  // A Subject answers only when told to, which leaves room for a tap between question and answer.
  vi.spyOn(TestBed.inject(FdmApiService), 'getData').mockReturnValue(offers);
  TestBed.inject(NotificationService).notificationObservable.subscribe((record) => heard.push(record));

  TestBed.inject(ClientDelight).checkForClientDelight(session.scope);
  // The second call must add nothing: the first row still expects one link, not two.
  TestBed.inject(ClientDelight).checkForClientDelight(session.scope);
  // The click ends the subscription at once, so the offer that follows reaches nobody.
  if (hasTapped) document.body.click();
  offers.next({ offer: 7 });
  expect(heard.map(({ extras }) => extras)).toEqual(links);
});
