/** What the bank's analytics hear of buying a fund on pages. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer, pageView, withCountryCode } from '#lumora/builders';
import { heldFundPage } from '../shared/fund-tags';

/**
 * The stem of the page names that tapped reports. A tap that names no page is reported under this
 * stem alone.
 */
const buying = withCountryCode('MobileApp|Lumora|QJV Investment Dashboard|Mutual Fund|Buy');

export const views = {
  amounts: heldFundPage('Buy', 'Buy'),
  keyfacts: heldFundPage('Buy|Keyfact Statement', 'Buy:Keyfact Statement'),
  review: heldFundPage('Buy|Review & Confirm', 'Buy:Review & Confirm'),
  placed: heldFundPage('Buy|Invested Successfully', 'Invested Successfully'),
} as const;

/**
 * How one tap differs from the others. What is the same for all of them, such as the site name and
 * the kind of click, is filled in by tapped.
 */
interface Tapped {
  readonly page?: string;
  readonly type?: 'Button' | 'Icon';
  readonly position: 'Header' | 'Middle' | 'Footer';
  /** The reports know some under another name, or in another place, than the tap itself says. */
  readonly page_inter?: string;
  /**
   * Given for taps that also report their page name as the action. The type allows no false: a tap
   * without it leaves the action key out altogether.
   */
  readonly isAction?: true;
}

/**
 * Builds the report of one tap. Without a page_inter of its own, that value is joined from name,
 * type and position: the question mark gives "Mutual Fund Buy:Question Mark|Icon|Header".
 */
function tapped(
  cta_name: string,
  { page, type = 'Button', position, page_inter, isAction }: Tapped,
): SiteCatalystData {
  const evarPageName = page ? `${buying}|${page}` : buying;
  return {
    overwriteData: {
      evarPageName,
      site_name: 'Investment',
      cta_name,
      cta_type: type,
      cta_position: position,
      cta_clicks: 'Click',
      page_inter: page_inter ?? `${cta_name}|${type}|${position}`,
    },
    ...(isAction && { action: evarPageName }),
  };
}

/**
 * Shared by the name of the tap and its page_inter below, so that the two keep the same words.
 */
const both = 'Mutual Fund Buy:One Time And Monthly:Next';

/**
 * Two of these need a page_inter of their own: next says Header as its position but Footer there,
 * and keyfacts has a space after the colon in its name but none there. Joined from the other
 * values, both would come out differently.
 */
export const taps = {
  next: tapped(both, { position: 'Header', page_inter: `${both}|Button|Footer` }),
  keyfacts: tapped('Keyfact Statement: continue', {
    page: 'Keyfact Statement',
    position: 'Footer',
    page_inter: 'Keyfact Statement:continue|Button|Footer',
    isAction: true,
  }),
  buy: tapped('Review & Confirm:Buy Mutual Fund', {
    page: 'Review & Confirm',
    position: 'Footer',
    isAction: true,
  }),
  questions: tapped('Mutual Fund Buy:Question Mark', { type: 'Icon', position: 'Header' }),
} as const;

/**
 * The method becomes part of the name, so each one is counted apart, under the plain stem since no
 * page is given.
 */
export const methodChosen = (method: string) =>
  tapped(`Mutual Fund Buy:${method}:Next`, { position: 'Header' });

export const durationChosen = (duration: string) =>
  tapped(`Mutual Fund Buy:${duration}:Next`, { position: 'Middle', isAction: true });

export const documentOpened = (label: string) =>
  tapped(`Review & Confirm:${label}`, { page: 'Review & Confirm', position: 'Middle' });

/** What the customer has chosen or entered, by the words above it. */
export const entered = (page: string, section: string, value = ''): SiteCatalystData =>
  dataLayer(`post-login:lumora:investments:buy${page}`, {
    pageCategory: 'post-login product page',
    event: ['interaction', 'click', `${section}:${value}`],
  });

/**
 * Both stems end in a bar, so a page name is appended without one.
 */
const analysis = 'MobileApp|Lumora|Wealth Analysis:Investment|Mutual Funds|';
const management = 'MobileApp|Lumora|Wealth Management|Mutual Funds|';

/**
 * Only Hong Kong reports this under the management stem; all other countries use the analysis one.
 */
export const relationshipsShown = (countryCode: string): SiteCatalystData =>
  pageView(`${countryCode === 'HK' ? management : analysis}Select Relationship`, {
    flow_name: 'Mutual Funds',
  });

/**
 * The split differs from that of relationshipsShown: here Singapore alone has the analysis stem,
 * and everyone else the management one. Those others also get a bare pageEvent and another flow
 * name, so the two branches can't simply be merged.
 */
export const accountOpeningShown = (countryCode: string): SiteCatalystData =>
  countryCode === 'SG'
    ? pageView(`${analysis}Account Opening`, { flow_name: 'Mutual Funds' })
    : {
        overwriteData: { pageEvent: `${management}Account Opening`, flow_name: 'Mutual Funds Buy' },
      };

export const linksShown: SiteCatalystData = pageView(`${analysis}Other Currency Accounts`, {
  flow_name: 'Mutual Funds',
});

const opening = `${analysis}Account Opening`;

/**
 * Written out by hand, as a click rather than a page view: the pageEvent is the page name with the
 * category and action of the event appended, so these have to change together.
 */
export const accountOpened: SiteCatalystData = {
  overwriteData: {
    pageEvent: `${opening}_e:interaction-click`,
    pageName: opening,
    eventCategory: 'interaction',
    eventAction: 'click',
    eventLabel: '',
  },
  action: opening,
};
