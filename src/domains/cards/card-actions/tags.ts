/*
 * Holds the analytics names for card actions: the page and service of each action, and the extra
 * tags for cancelling or failing to change a lock. `CardActions` reads `tags` when an action
 * begins, and uses `locks` and the two builders for locking and unlocking only.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const page = (name: string) => ({ pageName: `MobileApp|R47|Cards|Manage Card|${name}` });

const pages = addTags({
  cardActivation100: page('Card Activation'),
  lockCard100: page('Lock Card'),
  unlockCard100: page('Unlock Card'),
  createPin200_CardActivation: page('Setup ATM Pin'),
});

/**
 * The keys are the card actions, by which `begin` looks up its page, so a new action needs an
 * entry here.
 */
export const tags = {
  activate: { page: pages.cardActivation100, service: 'Card Activation' },
  lock: { page: pages.lockCard100, service: 'Lock Card' },
  unlock: { page: pages.unlockCard100, service: 'Unlock Card' },
  createPin: { page: pages.createPin200_CardActivation, service: 'Setup ATM Pin' },
};

/** Locks are counted to the dashboard, too. The blanks beside the bars are in the names by which reports know them. */
export const locks = {
  lock: { page: ' Lock Card|Credit Card Missing Overlay', cancel: 'Credit Card Missing Overlay: Cancel' },
  unlock: { page: ' Unlock Card|Card unlock Overlay', cancel: 'UnLock card Overlay: Cancel' },
} as const;

type WithMarket = (name: string) => string;

/**
 * The page name arrives with the country code already in it.
 */
export const cancelClick = (evarPageName: string, cta_name: string): Tag => ({
  evarPageName,
  site_name: 'Banking',
  cta_name,
  cta_type: 'Button',
  cta_position: 'Footer',
  cta_clicks: 'Click',
  page_inter: `${cta_name}|Button|Footer`,
});

/**
 * Here the names arrive without the country code, and `withMarket` adds it to the page and the
 * three sections.
 */
export const notChanged = (pageName: string, dashboardName: string, withMarket: WithMarket): Tag => ({
  pageName: withMarket(pageName),
  site_name: 'Banking',
  site_section1: withMarket('MobileApp|'),
  site_section2: withMarket('MobileApp|Lumora|'),
  site_section3: withMarket(`MobileApp|Lumora| ${dashboardName}|`),
  pagecat: 'wesl error',
  flow_name: 'Credit Card Lock & Unlock',
  flow_step_num: 'Error Scenarios',
});
