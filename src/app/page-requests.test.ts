/*
 * Puts a real PageRequests behind the notification bus and sends it two link-outs: one whose key
 * no route carries, one whose key the registry knows. The first has to end in notifyError, the
 * second in a forward navigation with the given params as its query.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { DomainRegistry } from '#core/domains/registry';
import { AppUtils } from '#core/market/app-utils';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { startApp } from '#core/testing/screen';
import { PageRequests } from './page-requests';

@Component({ template: '' })
class Screen {}

it('opens only the screens that have registered a link key, and tells of any other', async () => {
  // The key stands in the data of the child route, while the address is put together from both
  // paths: "open" and "intro" give "/open/intro".
  const children = [{ path: 'intro', component: Screen, data: { link: 'FCOINTRO' } }];
  const registry = new DomainRegistry([{ name: 'accounts', routes: [{ path: 'open', children }] }]);
  TestBed.configureTestingModule({ providers: [{ provide: DomainRegistry, useValue: registry }] });
  const { route } = startApp();
  vi.spyOn(console, 'error').mockReturnValue();
  const tell = vi.spyOn(TestBed.inject(AppUtils), 'notifyError');
  TestBed.inject(PageRequests).listen();

  const follow = (link: string) =>
    TestBed.inject(NotificationService).notify({
      code: lumoraNotificationCodes.LINKOUT_R47,
      category: lumoraNotificationCodes.LUMORA.category,
      message: 'Linkout from Engine (R47)',
      extras: { link, params: { offer: '7' } },
    });
  follow('/postlogin/menu');
  // Links are looked up asynchronously, so the refusal has to be in before the next link is sent.
  await vi.waitFor(() => expect(tell).toHaveBeenCalled());
  follow('FCOINTRO');
  await vi.waitFor(() => expect(route).toHaveBeenCalled());
  expect(route.mock.calls).toEqual([
    ['forward', '', '/open/intro', { queryParams: { offer: '7' }, replaceUrl: false }],
  ]);
  // Still the one call for the unknown key: the link that opened has added no error.
  expect(tell).toHaveBeenCalledOnce();
});
