/*
 * Calls `extendSession` at chosen readings of `performance.now` and counts what reaches the
 * stubbed `AppController`.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import { ServiceConfigService } from '#core/calls/service-config';
import { SessionExtService } from './session-ext-service';

it('tells the server of the customer once in each keep-alive time', () => {
  const now = vi.spyOn(performance, 'now').mockReturnValue(0);
  const call = vi.fn(() => of(null));
  const getSessionServiceConfig = () => ({ keepalive: { customer: 60_000 } });
  TestBed.configureTestingModule({
    providers: [
      { provide: AppController, useValue: { call } },
      { provide: ServiceConfigService, useValue: { getSessionServiceConfig } },
    ],
  });
  const service = TestBed.inject(SessionExtService);
  service.extendSession();
  expect(call).not.toHaveBeenCalled();

  session.signOn();
  // The call at 0 goes out because `lastSign` begins at -Infinity. Those at 30,000 and 59,999 come
  // less than 60,000 after it and are skipped. At 60,000 the difference is no longer below the
  // limit, so the second goes out.
  for (const time of [0, 30_000, 59_999, 60_000]) {
    now.mockReturnValue(time);
    service.extendSession();
  }
  expect(call).toHaveBeenCalledTimes(2);
});
