/*
 * Picks the analytics data for the pages and buttons of the talk by the group of the product's
 * services. `tagsOf` spreads `inGeneral` and replaces some of its button tags for three groups,
 * while the bundle gets a set of its own from `ofBundle`. A group that is undefined or not listed
 * gets the general set as it stands.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click as bundleClick, view as bundleView } from '../shared/bundle-tags';
import { area, click, view } from '../shared/discovery-tags';
import { partnerClick, productPage } from '../shared/partner-tags';
import { coverClick } from '../shared/tags';

/**
 * Optional entries really are absent in some sets: `inGeneral` has no `promised`, `chooseTime` or
 * `keepTime`, and the bundle's set has no `send` or `cancel`. Whoever reads them must expect
 * undefined.
 */
interface Tags {
  readonly talk: SiteCatalystData;
  readonly times: SiteCatalystData;
  readonly promised?: SiteCatalystData;
  readonly send?: SiteCatalystData;
  readonly cancel?: SiteCatalystData;
  readonly chooseTime?: SiteCatalystData;
  readonly keepTime?: SiteCatalystData;
}

const inGeneral: Tags = {
  talk: view('Speak With Us', 'Speak with us', {
    service_name: 'Investment:Discovery',
    service_type: 'Investment:Discovery-Speak with us:Non-Financial',
    self_serv: 'start',
  }),
  times: view('Speak with us|Preferred Time', 'Preferred Time', {
    site_section4: `${area}|Speak with us|`,
  }),
  cancel: click(`${area}|Speak with us`, ['Speak with us:Cancel', 'Button', 'Middle']),
  send: click(`${area}|Speak with us`, ['Speak with us:Send Contact Form', 'Button', 'Middle']),
};

function ofBundle(dashboardName: string): Tags {
  const advice = 'Get Insurance Advice';
  const time = 'Set Preferred Time';
  return {
    talk: bundleView(dashboardName, advice),
    times: bundleView(dashboardName, time, { drawer_direction: 'Bottom' }),
    promised: bundleView(dashboardName, 'Request Submitted With Contact Details'),
    chooseTime: bundleClick(dashboardName, time, `${time}:Select`, advice),
    keepTime: bundleClick(dashboardName, time, `${time}:Cancel`, advice),
  };
}

/** Of the page, and of its buttons. */
export interface Words {
  readonly title: string;
  readonly send: string;
  readonly cancel: string;
}

/** Some products have pages of their own, which the talk belongs to. `group`: of the product's services. */
export function tagsOf(
  group: string | undefined,
  product: string,
  { title, send, cancel }: Words,
  dashboardName: string,
): Tags {
  if (group === 'insuranceBundle') return ofBundle(dashboardName);
  const page = `${productPage(product)}|Speak with us-start`;
  // These tags use fixed words, whatever the buttons say. The income guard below takes the words
  // of its buttons instead, so a changed text there changes the tag too.
  if (group === 'healthQuote') {
    const sent = 'submit|Button|Footer';
    return {
      ...inGeneral,
      cancel: partnerClick(page, ['cancel', 'Button', 'Footer']),
      send: partnerClick(page, ['submit', 'Link', 'Footer'], { page_inter: sent, action: sent }),
    };
  }
  if (group === 'incomeGuard')
    return {
      ...inGeneral,
      cancel: partnerClick(page, [cancel, 'Button', 'Footer']),
      send: partnerClick(page, [send, 'Button', 'Footer']),
    };
  // `cancel` stays the general one. `coverClick` builds its action from the label: a button that
  // says `Call me` gives `Call me|Button|Footer`.
  if (group === 'healthPlan')
    return {
      ...inGeneral,
      send: coverClick(`${productPage(product)}|${title}`, send),
    };
  return inGeneral;
}
