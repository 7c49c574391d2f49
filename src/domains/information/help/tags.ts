/*
 * Builds the analytics tag of a help page from a table of names and categories, and holds the
 * names of two button clicks. Page name and section paths pass through withCountryCode, the
 * category stays as it is.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import type { CommonService } from '#core/market/common-service';

/**
 * The keys type tagOf's first argument, so a misspelt page fails to compile.
 */
const pages = {
  menu: {
    pageName: 'MobileApp|R47 Core|Help|Landing Screen',
    pagecat: 'post-login account services',
  },
  chatTerms: {
    pageName: 'MobileApp|R47|Cards|Help & Support|Chat With Your RM',
    pagecat: 'kesl account services',
  },
} as const;

export const interactions = {
  proceed: 'Proceed Button Clicked',
  decline: 'Decline Button Clicked',
} as const;

/** What all tags of a page carry. Names begin with the market. */
export const tagOf = (page: keyof typeof pages, common: CommonService): Tag => ({
  pageName: common.withCountryCode(pages[page].pageName),
  site_section1: common.withCountryCode('MobileApp|'),
  site_section2: common.withCountryCode('MobileApp|R47 Core|'),
  site_section3: common.withCountryCode('MobileApp|R47 Core|Help|'),
  pagecat: pages[page].pagecat,
});
