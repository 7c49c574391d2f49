/*
 * Starts the engine, replaces the analytics engine's `triggerSiteCatalyst` with a spy, and
 * compares what reaches it after two tags, built as plain data, have gone through `Tags`.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { CommonService } from '#core/market/common-service';
import { dataLayer, event, textsIn, withCountryCode } from '../builders';
import { Tags } from '../engine/tags';
import { startEngine } from '../testing/show-page';

const { Btn_Lock } = textsIn('tags', { cards: { Btn_Lock: 'Lock card' } })('cards');

it("sends an event and a data layer's record with the customer's market, language and words", async () => {
  await startEngine();
  const send = vi.spyOn(TestBed.inject(AnalyticsEngine), 'triggerSiteCatalyst').mockReturnValue();
  // The expected name comes from the same service, so the test spells out no market of its own.
  const page = TestBed.inject(CommonService).withCountryCode('Cards');
  const tags = [
    event(withCountryCode('Cards'), ['service', 'start', 'Lock'], {
      eventLabel: Btn_Lock,
      action: 'lock',
    }),
    dataLayer('post-login:cards', { pageCategory: 'service', product: { productFamily: 'cards' } }),
  ];
  for (const tag of tags) TestBed.inject(Tags).triggerSiteCatalyst('ACTION', tag);
  // The first argument of each call is left out of the comparison. The nested `product` is
  // expected flat in the record, and a tag without an action as undefined.
  expect(send.mock.calls.map(([, ...given]) => given)).toEqual([
    [
      {
        evarPageName: page,
        pageEvent: `${page}_e:service-start`,
        eventCategory: 'service',
        eventAction: 'start',
        eventLabel: 'Lock card',
      },
      'lock',
    ],
    [
      { pageName: 'post-login:cards', pageCategory: 'service', language: 'en', productFamily: 'cards' },
      undefined,
    ],
  ]);
});
