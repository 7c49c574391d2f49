/** What the bank's analytics hear of customers who look around among funds. */
import { joined } from '#base/text';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, cta, event, pageView, withCountryCode } from '#lumora/builders';
import type { Ranking } from './rankings';
import { landingText, promotionText } from './texts';

/**
 * The beginnings of the page names below. What is reported is put together from them, so a change
 * here changes all names built on it.
 */
const management = 'MobileApp|Lumora|Wealth Management|Mutual Funds';
const analysis = 'MobileApp|Lumora|Wealth Analysis:Investment|Mutual Funds';
const dashboard = 'MobileApp|Lumora|QJV Investment Dashboard|Mutual Fund';

/**
 * Unless told otherwise, the action carries the same name as the page.
 */
const tap = (page: string, label: string, action = page): SiteCatalystData => click(page, label, { action });

/** Those of watchlists have the page under another name. */
const watchlistTap = (button: string): SiteCatalystData =>
  click(management, button, { evarPageName: undefined, pageName: management, action: management });

/**
 * Typed by Ranking, so a ranking added to the list without a name here does not compile.
 */
const rankingNames: Readonly<Record<Ranking, string>> = {
  ONBESTSELL: 'Best Selling Funds',
  TOPPERFORM: 'Top Performing Funds',
  LOWVOLATILITY: 'Low Volatility',
  RISKADJUSTED: 'Risk Adjusted Return',
  TOPYIELD: 'Top Yield',
};

/**
 * TOPYIELD, for example, gives an event whose name ends in "|Ranked Funds:Top Yield", with "Top
 * Yield" again as the last part of the interaction.
 */
export function rankingShown(ranking: Ranking): SiteCatalystData {
  const label = rankingNames[ranking];
  return event(`${management}|Ranked Funds:${label}`, ['interaction', 'radio', label]);
}

export const usefulLinkTapped = (link: string): SiteCatalystData => tap(management, link);

/**
 * The page depends on the market, but the action is the same for both.
 */
export const ideaTapped = (countryCode: string, idea: string): SiteCatalystData =>
  tap(countryCode === 'HK' ? management : analysis, idea, 'MobileApp|Lumora|Wealth Dashboard|Mutual Funds');

const drawer = withCountryCode('MobileApp|Lumora|DIY Portfolio Drawer');

/**
 * Built once, when the module loads: the labels are those that the texts hold at that moment.
 */
export const taps = {
  watchlists: watchlistTap(landingText.Btn_MFWatchlist_ViewAll),
  newWatchlist: watchlistTap(landingText.Btn_MFWatchlist_CreateWatchlist),
  portfolioOffer: tap(drawer, promotionText.Btn_MFBuy_DIY_Promotion_GetStarted),
} as const;

export const offerStarted = tap(`${management}|Current Promotion`, 'Get Started');

/**
 * Only evarPageName goes through withCountryCode; the page and the action keep the plain name.
 */
export const termsOpened = (label: string): SiteCatalystData => {
  const page = `${management}|Select Relationship|Terms and Conditions`;
  return click(page, label, { evarPageName: withCountryCode(page), action: page });
};

/** Hong Kong has a name only for those that a switch leads to. */
export function explorerShown(
  countryCode: string,
  { isForSwitch = false, isNamed = false }: { readonly isForSwitch?: boolean; readonly isNamed?: boolean },
): SiteCatalystData {
  // Each market heeds one of the two flags: Hong Kong looks at isForSwitch and passes over
  // isNamed, the others do the reverse. Elsewhere, isNamed makes the page end in "Fund Explorer"
  // instead of "Fund Search".
  const page =
    countryCode === 'HK'
      ? joined('|', management, isForSwitch && 'Browse All Funds')
      : joined('|', analysis, isNamed ? 'Fund Explorer' : 'Fund Search');
  return pageView(page, { flow_name: 'Mutual Funds' });
}

export const disclaimerShown = pageView(`${analysis}|Before You Procced`, { flow_name: 'Mutual Funds' });

/**
 * Also what questionsShown reports for Singapore, so a change here reaches further than the tap
 * itself.
 */
export const questionsOpened = tap(analysis, 'Question Mark');
export const landingQuestionsOpened = tap(management, 'Question Mark');

/** Without an action. */
export const searched = (words: string): SiteCatalystData =>
  event(`${analysis}|Compare Funds`, ['interaction', 'search', words]);

/**
 * Serves as both page and action of comparisonBegun, so that the two stay alike.
 */
const search = withCountryCode(`${dashboard}|Fund Search`);

export const comparisonBegun = cta(search, ['Fund Search: Select funds for comparison', 'Button', 'Footer'], {
  site_name: 'Investment',
  action: search,
});

export const sectionOpened = (section: string): SiteCatalystData =>
  tap(`${management}|Fund Details`, section);

/**
 * One fixed page view for the markets other than Singapore; questionsShown chooses between it and
 * questionsOpened.
 */
const allQuestions = pageView(`${dashboard}|Frequently Asked Questions`, {
  site_name: 'Investment',
  site_section4: 'MobileApp|Lumora|Wealth Dashboard|Mutual Funds|',
  flow_name: 'e-Mutual Funds',
  flow_step_num: 'Frequently Asked Questions',
});

/** Singapore counts the way there, and not the page. */
export const questionsShown = (countryCode: string): SiteCatalystData =>
  countryCode === 'SG' ? questionsOpened : allQuestions;
