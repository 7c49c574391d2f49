import { inject } from '@angular/core';
import { AnalyticsEngine, type Tag } from '#core/analytics/analytics-engine';
import { bondPage, bondProduct, tellBondTap } from '../shared/bond-tags';

const place = 'MobileApp|Lumora|eBonds|Bond Detail|';

/** Their names, and in which others they stand. */
const pages = {
  detail: ['Bond Detail', bondProduct],
  /** The bond's page, once the customer is offered an account that could hold the bond. */
  accountOffer: ['Bond Detail', { drawer_direction: undefined }],
  calculator: ['Bond Detail|Calculator', { ...bondProduct, site_section4: place }],
  result: [
    'Bond Detail|Calculator|Result',
    { ...bondProduct, site_section4: place, site_section5: `${place}Calculator|` },
  ],
} as const satisfies Readonly<Record<string, readonly [name: string, more: Tag]>>;

type Page = keyof typeof pages;
type Tap = readonly [page: Page, name: string, place?: 'Footer' | 'Middle', more?: Tag];

const taps = {
  calculate: ['detail', 'Bond Detail:Calculate'],
  buy: ['detail', 'Bond Detail:Buy'],
  watch: ['detail', 'Bond Detail:Add to watchlist', 'Middle'],
  unwatch: ['detail', 'Bond Detail:Remove from watchlist', 'Middle'],
  finishReview: ['detail', 'Bond Details:Continue'],
  // In capitals, unlike the others: by that name the bank's reports know it.
  workOut: [
    'calculator',
    'Calculator:Calculate',
    'Footer',
    { page_inter: 'Calculator:Calculate|BUTTON|FOOTER' },
  ],
  again: ['result', 'Result:Re-calculate'],
  buyCalculated: ['result', 'Result:Buy'],
} as const satisfies Readonly<Record<string, Tap>>;

/** Tells what the customer does with a bond, and with its calculator. */
export function bondTags() {
  const analytics = inject(AnalyticsEngine);
  const send = (...[page, name, position = 'Footer', more]: Tap) => {
    const label = page === 'detail' ? 'evarPageName' : 'page_inter';
    tellBondTap(analytics, pages[page][0], name, ['Button', position], more, label);
  };
  /** Of these, the analytics list each by itself. */
  const tellPart = (part: string) =>
    tellBondTap(analytics, 'Bond Detail', `Bond Detail:${part}`, ['Button', 'Footer']);
  return {
    open: (page: Page) => {
      const [name, more] = pages[page];
      analytics.openPage(bondPage(name, more));
    },
    tap: (name: keyof typeof taps) => send(...(taps[name] as Tap)),
    explain: (what: string) => send('detail', `Bond Detail:${what}Info`),
    unfold: (section: string) => tellPart(`${section}:Accordion <Expand / Collapse>`),
    openDocument: (kind: string) => tellPart(`${kind.toUpperCase()}:Document View`),
  };
}
