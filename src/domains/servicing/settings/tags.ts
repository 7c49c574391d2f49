/*
 * Builds what analytics receive from the settings: page views as constants, and clicks as
 * functions of a label or an entry. The mobile tags share one page name, mostly with the country
 * code added, while the desktop ones go through `onDesktop` to a data layer of their own.
 */
import {
  click,
  cta,
  dataLayer,
  milestone,
  pageView,
  siteOf,
  withCountryCode,
  withoutEvent,
} from '#lumora/builders';
import type { EntryId } from './entries';

const name = 'MobileApp|Lumora|Profile & Settings';
const picker = withCountryCode(`${name}|Add Feature`);
const settings = withCountryCode(name);
const site_name = 'Banking';

export const settingsView = pageView(settings, {
  ...siteOf(withCountryCode('MobileApp|Lumora|')),
  pagecat: 'wesl account services',
  flow_name: 'Profile & Settings',
  flow_step_num: 'Profile & Settings',
  action: settings,
});

export const pickerView = pageView(picker, { flow_name: 'Profile & Settings', action: picker });
export const pickerClick = (label: 'Save' | 'Cancel') => click(picker, label, { action: picker });
export const favouritesClick = (label: 'Manage' | 'Add Feature') =>
  click(settings, label, { action: settings });

/** What analytics call the sections of the menu. */
const sectionWords: Readonly<Record<string, string>> = {
  cards: 'Cards',
  rewards: 'Rewards Miles & Cash Rebates',
  payments: 'Payment & Transfer',
  investments: 'Trade & Investments',
  profile: 'Personal Profile & Accounts',
  security: 'Security & App',
  help: 'Help',
  others: 'Others',
};

const onDesktop = (label: string) =>
  dataLayer('post-login:lumora:services:settings and more', {
    pageCategory: 'post-login service page',
    event: ['interaction', 'click', label],
  });

/**
 * Section 'cards' with the title 'Lounge' gives 'Cards:Lounge'. A section without a word here
 * leaves its place empty: ':Lounge'.
 */
export const desktopEntryClick = (section: string, title: string) =>
  onDesktop(`${sectionWords[section] ?? ''}:${title}`);

export const desktopSearch = (hasFound: boolean) =>
  onDesktop(hasFound ? 'search result found' : 'no result found');

/**
 * Two ids have a form of their own and must be caught before the general one.
 */
export function entryClick(id: EntryId, section: string, title: string) {
  if (id === 'account_closure')
    return milestone(settings, ['interaction', 'click', title], { action: settings });
  // The label is fixed, so it doesn't follow the title that the customer sees.
  if (id === 'investment_risk_profile')
    return cta(name, ['Profile & Settings:Investment Risk Profile', 'Button', 'Middle'], {
      site_name,
      cta_clicks: 'Click',
      action: name,
    });
  // For section 'security' and title 'Password' this reads 'Profile & Settings:More:Security &
  // App:Password'.
  const label = `Profile & Settings:More:${sectionWords[section] ?? ''}:${title}`;
  return cta(settings, [label, 'Button', 'Middle'], { ...withoutEvent, site_name, action: settings });
}
