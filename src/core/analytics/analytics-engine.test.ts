/*
 * Checks the two ways a tag can leave the engine: through a stubbed phone or through a stubbed
 * `fetch`. Where a test provides `PHONE`, the tag ends as one string in a call on it; otherwise it
 * goes by way of the legacy record `KT` into a web address. `fetch` and `KT` are stubbed anew
 * before each test, because the second test swaps `KT` for a refusing record and then for none.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { PHONE } from '#core/device/phone';
import { AnalyticsEngine } from './analytics-engine';

const server = vi.fn<typeof fetch>();
const record = {
  getSitecatalystEnableFlag: () => 'true',
  getSiteCatalystTrackingServer: () => 'tags.example',
  getSiteCatalystAccount: () => 'suite',
};

beforeEach(() => {
  server.mockReset().mockResolvedValue(new Response());
  vi.stubGlobal('fetch', server);
  vi.stubGlobal('KT', record);
});

it('hands tags to the phone, with the values of the screen now showing', () => {
  const phone = { r47SiteCatalystCallState: vi.fn(), r47SiteCatalystCallAction: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
  const engine = TestBed.inject(AnalyticsEngine);
  engine.setDefaultValue({ flow_name: 'Help' });
  engine.setDefaultValue({ pageName: 'Cards', site_name: 'Banking' });
  // The second `setDefaultValue` replaced the first as a whole, so `flow_name` is gone.
  // `site_name` is overridden for this one tag and reads "Banking" again in the next. Undefined
  // values are left out.
  engine.triggerSiteCatalyst('PAGELOAD', { site_name: 'Loans', cust_error: undefined });
  engine.triggerSiteCatalyst('ACTION', { page_inter: 'RUB\u00a0500,00 back:clicked' }, 'search');
  expect(phone.r47SiteCatalystCallState).toHaveBeenCalledWith('pageName=Cards||site_name=Loans');
  expect(phone.r47SiteCatalystCallAction).toHaveBeenCalledWith(
    'search',
    'pageName=Cards||site_name=Banking||page_inter=RUB 500,00 back:clicked',
  );
  expect(server).not.toHaveBeenCalled();
});

it('sends them itself from a browser, where the market wants them', () => {
  const engine = TestBed.inject(AnalyticsEngine);
  engine.triggerSiteCatalyst('PAGELOAD', { pageName: 'Cards', linkTrackVars: 'a', cust_error: undefined });
  engine.triggerSiteCatalyst('ACTION', { page_inter: 'Search' }, 'search');
  // From here on nothing may be sent: a flag other than "true" and a missing record each end the
  // call before `fetch`, so four calls leave two addresses.
  vi.stubGlobal('KT', { ...record, getSitecatalystEnableFlag: () => 'false' });
  engine.triggerSiteCatalyst('PAGELOAD');
  vi.stubGlobal('KT', undefined);
  engine.triggerSiteCatalyst('PAGELOAD');
  expect(server.mock.calls.map(([address]) => address)).toEqual([
    'https://tags.example/tags/suite/page?name=Cards&pageName=Cards',
    'https://tags.example/tags/suite/action?name=search&page_inter=Search',
  ]);
});

it('never fails', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const r47SiteCatalystCallState = () => {
    throw new Error('blocked');
  };
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: { r47SiteCatalystCallState } }] });
  expect(() => TestBed.inject(AnalyticsEngine).triggerSiteCatalyst('PAGELOAD')).not.toThrow();
});
