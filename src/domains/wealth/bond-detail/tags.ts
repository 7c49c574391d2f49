import { inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { bondPage, bondProduct, tellBondTap } from '../shared/bond-tags';

const pages = {
  detail: 'Bond Detail',
  calculator: 'Bond Detail|Calculator',
  result: 'Bond Detail|Calculator|Result',
} as const;

type Page = keyof typeof pages;
type Tap = readonly [page: Page, name: string, place?: 'Footer' | 'Middle'];

const taps = {
  calculate: ['detail', 'Bond Detail:Calculate'],
  buy: ['detail', 'Bond Detail:Buy'],
  watch: ['detail', 'Bond Detail:Add to watchlist', 'Middle'],
  unwatch: ['detail', 'Bond Detail:Remove from watchlist', 'Middle'],
  finishReview: ['detail', 'Bond Details:Continue'],
  workOut: ['calculator', 'Calculator:Calculate'],
  again: ['result', 'Result:Re-calculate'],
  buyCalculated: ['result', 'Result:Buy'],
} as const satisfies Readonly<Record<string, Tap>>;

/** Tells what the customer does with a bond, and with its calculator. */
export function bondTags() {
  const analytics = inject(AnalyticsEngine);
  const send = (...[page, name, place = 'Footer']: Tap) =>
    tellBondTap(analytics, pages[page], name, ['Button', place]);
  return {
    open: (page: Page) => analytics.openPage(bondPage(pages[page], bondProduct)),
    tap: (name: keyof typeof taps) => send(...(taps[name] as Tap)),
    explain: (what: string) => send('detail', `Bond Detail:${what}Info`),
    unfold: (section: string) => send('detail', `Bond Detail:${section}:Accordion <Expand / Collapse>`),
    openDocument: (kind: string) => send('detail', `Bond Detail:${kind.toUpperCase()}:Document View`),
  };
}
