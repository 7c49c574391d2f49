/** What the bank's analytics hear of customers who look around on the markets. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer } from '#lumora/builders';
import { siteSection } from '../shared/site-catalyst';
import { browseText, infoText } from './texts';

const browse = siteSection('Browse');
const topTraded = siteSection('Top_traded');
const marketNews = siteSection('Market_news');
const infoCenter = siteSection('Info_centre');
const faq = siteSection('FAQ');
const notices = siteSection('Important_notices');

const info = 'Info Center';

/**
 * Built once when the module loads, so only tags that depend on nothing stand here; what needs a
 * market, subject or story is a function further down. The videos use the section of the FAQ and
 * differ from it in their last level alone.
 */
export const shown = {
  browse: browse.shown([browse.level(2)]),
  topTraded: topTraded.shown([topTraded.level(2), topTraded.level(3)]),
  news: marketNews.shown([marketNews.level(2), marketNews.level(3)]),
  infoCenter: infoCenter.shown([info]),
  faq: faq.shown([info, faq.level(3)]),
  videos: faq.shown([info, infoText.Hdr_InfoCenter_HowToVideos]),
  notices: notices.shown([info, notices.level(3)]),
} as const;

/**
 * The page stays the same for each tap on it; `name` alone tells what was tapped.
 */
export const listShown = (name: string): SiteCatalystData => browse.tapped([browse.level(2)], name);
export const seeAllTapped = listShown(browseText.Lbl_Browse_TopRank);
export const newListTapped = listShown(browseText.Lbl_Browse_CreateWatchList);

export const newsLeft = marketNews.tapped(
  [marketNews.level(2), marketNews.level(3)],
  `${marketNews.level(3)}:Back`,
);
export const infoCenterLeft = infoCenter.tapped([info], `${info}:Back`);

/** The news of a market, or on a subject. */
export const newsShown = (of: string): SiteCatalystData =>
  dataLayer(`post-login:lumora:stock services:news:${of.toLowerCase()}`, {
    pageCategory: 'post-login other pages',
    product: { productFamily: 'investment', productType: 'stocks' },
  });

const storyNames: Readonly<Record<string, string>> = { MKTRPT: 'Market Report', BIZ: 'Business News' };

/**
 * The name is looked up first, then the code itself is used, then a general word: 'BIZ' gives
 * 'Business News', an unknown 'XYZ' stays 'XYZ', and '' gives 'News Story'. The inner step needs
 * || because ?? would let the empty string through.
 */
export const storyShown = (newsCategory: string): SiteCatalystData =>
  marketNews.shown(['Browse', storyNames[newsCategory] ?? (newsCategory || 'News Story')], {
    flow_step_num: 'News Story',
  });
