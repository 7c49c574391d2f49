/*
 * Drives AnalyticsEngine once with a phone and once without one. The first case follows the
 * defaults and a tag's own data into the text that the phone gets, while the collector stays idle;
 * the second has the collector throw.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ANALYTICS_COLLECTOR, AnalyticsEngine } from './analytics-engine';
import { PHONE } from './phone';

it('hands tags to the phone, with the values of the screen now showing', () => {
  const phone = { r47SiteCatalystCallState: vi.fn(), r47SiteCatalystCallAction: vi.fn() };
  const collect = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: PHONE, useValue: phone },
      { provide: ANALYTICS_COLLECTOR, useValue: collect },
    ],
  });
  const engine = TestBed.inject(AnalyticsEngine);
  engine.setDefaultValue({ flow_name: 'Help' });
  // Replaces the first defaults rather than adding to them, so flow_name is in neither text below.
  engine.setDefaultValue({ pageName: 'Cards', site_name: 'Banking' });
  // Loans wins over Banking for this tag alone; the next tag has Banking again. contextOf drops
  // cust_error, as it is undefined.
  engine.triggerSiteCatalyst('PAGELOAD', { site_name: 'Loans', cust_error: undefined });
  engine.triggerSiteCatalyst('ACTION', { page_inter: 'Search:clicked' }, 'search');
  expect(phone.r47SiteCatalystCallState).toHaveBeenCalledWith('pageName=Cards||site_name=Loans');
  expect(phone.r47SiteCatalystCallAction).toHaveBeenCalledWith(
    'search',
    'pageName=Cards||site_name=Banking||page_inter=Search:clicked',
  );
  expect(collect).not.toHaveBeenCalled();
});

it('never fails', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const collect = () => {
    throw new Error('blocked');
  };
  // PHONE keeps its own factory's undefined here, which is what sends the tag to the collector.
  TestBed.configureTestingModule({ providers: [{ provide: ANALYTICS_COLLECTOR, useValue: collect }] });
  expect(() => TestBed.inject(AnalyticsEngine).triggerSiteCatalyst('PAGELOAD')).not.toThrow();
});
