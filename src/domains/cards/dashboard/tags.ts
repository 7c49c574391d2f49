/*
 * Holds the analytics tags of the dashboard as plain data: two page names registered through
 * addTags(), one tag for the bell, and a pair for the credit line's banner. Nothing is sent from
 * here.
 */
import { actionVars } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

export const dashboardTags = addTags({
  dashboard150: { pageName: 'MobileApp|R47|Cards|Dashboard|Available Credit' },
  orlavine: { pageName: 'MobileApp|R47|Cards|Dashboard|Pre Approved Loan' },
});

export const bellTag = {
  linkTrackVars: actionVars,
  site_name: 'Banking',
  pagename: 'MobileApp|R47|Cards|Dashboard|Statements',
  page_inter: 'Cards|Dashboard:Push Notification icon clicked',
};

/**
 * Ends in a comma because each banner tag appends its own variables after a blank. For the
 * impression the list thus ends in "contextData.banner_detail, contextData.banner_interaction".
 */
const columns = 'contextData.pagename,contextData.evarPageName, contextData.banner_detail,';

/** Of the banner for a credit line. The blanks in the lists are those that the reports know. */
export const bannerTags = {
  impression: {
    label: 'Banner available on Dashboard',
    tag: {
      linkTrackVars: `${columns} contextData.banner_interaction`,
      banner_detail: 'Pre Approved Loan::Offer:Dashboard2_100',
      banner_interaction: 'impression',
    },
  },
  click: {
    label: 'on Thank You Overlay',
    tag: {
      linkTrackVars: `${columns} contextData.banner_link,contextData.banner_interaction`,
      banner_detail: 'Pre Approved Loan::Offer:Dashboard2_100',
      banner_interaction: 'click',
    },
  },
} as const;
