/** How the bank's analytics name the pages on shares. The market says it, page by page, in its content. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { event, pageView, textsIn } from '#lumora/builders';
import content from './texts/stockservice.en.json';

const { baseValue, pagecat } = textsIn('stockservice', content)('siteCatalyst');

type Section = Exclude<keyof (typeof content)['siteCatalyst'], 'baseValue' | 'pagecat'>;

type PageView = SiteCatalystData & { readonly eventType: 'PAGELOAD' };

/** `names` lead from all pages on shares down to this one. */
export function siteSection(section: Section) {
  const said = (key: string): string => `{{stockservice/siteCatalyst/${section}/${key}}}`;
  const placeOf = (names: readonly string[]): string => [baseValue, said('page_level_1'), ...names].join('|');
  return {
    level: (depth: 2 | 3 | 4): string => said(`page_level_${depth}`),
    /** A page view, also where an event brings it. */
    shown: (names: readonly string[] = [], more?: Readonly<Record<string, string>>): PageView => ({
      ...pageView(placeOf(names), { pagecat, flow_name: said('flow_name'), ...more }),
      eventType: 'PAGELOAD',
    }),
    tapped: (names: readonly string[], label: string): SiteCatalystData =>
      event(placeOf(names), [said('eventCategory'), said('eventAction'), label], {
        pagecat,
        action: 'Page Event Track Action',
      }),
  };
}
