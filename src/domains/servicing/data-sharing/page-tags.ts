/*
 * Builds the analytics tags of the bank-linking, consent and renewal pages: page views, clicks and
 * completed services. Names are joined from parts with "|", and one constant often serves as both
 * a page name and the start of a label, so changing it moves several tags together. Tags that need
 * no argument are built once, when the module loads; those that depend on a bank, a direction or a
 * label are functions.
 */
import { dataLayer, milestone, pageView, withCountryCode } from '#lumora/builders';
import type { Direction } from './consents';

const app = 'MobileApp|Lumora|';
const flow = { pagecat: 'wesl account services', flow_name: 'Inter Bank Account Data Sharing' };

const select = 'Select Bank to Link';
const permission = 'Permission to Request Access';
const overlay = 'Leaving Zorvbank App Overlay';
const leaving = `${permission}|${overlay}`;
const consents = 'Profile & Settings|Data Sharing Consent';

/**
 * The step is the last part of the page name: for the leaving overlay it is the overlay's own
 * name, not that of the permission page beneath. What comes in "more" is spread last, so it can
 * replace any field set here.
 */
function shown(page: string, more: Parameters<typeof pageView>[1] = {}) {
  const name = app + page;
  return pageView(name, {
    site_name: 'Banking',
    site_section1: 'MobileApp|',
    site_section2: app,
    site_section3: `${name}|`,
    site_section4: '',
    ...flow,
    flow_step_num: page.split('|').at(-1),
    ...more,
  });
}

/**
 * The action repeats the page name unless the caller gives another, as leavingConfirm and stop do.
 */
const clicked = (page: string, label: string, action = app + page) =>
  milestone(withCountryCode(app + page), ['interaction', 'click', label], {
    action: withCountryCode(action),
  });

const start = {
  pageEvent: `${app}${permission}_e:service-start`,
  eventCategory: 'service',
  eventAction: 'start',
  eventLabel: 'Access Request',
};

export const pageTags = {
  banks: shown(select),
  bankChosen: (bank: string) => clicked(select, `${select}:${bank}`),
  banksCancel: clicked(select, `${select}:Cancel`),
  permission: (isRenewal: boolean) => shown(permission, isRenewal ? start : {}),
  permissionNext: clicked(permission, `${permission}:Next`),
  permissionCancel: clicked(permission, `${permission}:Cancel`),
  leaving: shown(leaving),
  leavingConfirm: clicked(leaving, `${overlay}:Confirm & Proceed`, app + overlay),
  leavingCancel: clicked(leaving, `${overlay}:Cancel`),
  // The kind goes into the page name and the label, while the action is the same for both.
  linked: (kind: 'Create' | 'Renew') =>
    milestone(
      withCountryCode(`${app}Consent Successfully ${kind}`),
      ['service', 'complete', `Successfully ${kind}`],
      { ...flow, action: withCountryCode(`${app}Consent Successfully`) },
    ),
  stop: (direction: Direction) =>
    clicked(
      `Profile & Settings|Data Sharing Consent:${direction === 'outgoing' ? 'Outgoing' : 'Incoming'} Consent|Consent Expires`,
      'Consent Expires:Stop Sharing',
      'MobileApp | Lumora | Profile & Settings | Data Sharing Consent | Stop Sharing button Click',
    ),
  /** On the list of consents. */
  list: (label: string) => clicked(consents, label.toLowerCase()),
};

const desktop = 'hk:post-login:lumora:services:settings and more:data sharing consent';
const pageCategory = 'post-login service page';

/** Of the renewal of a consent, on the desktop site. */
export const desktopTags = {
  shown: (page: string, customerType: string) =>
    dataLayer(`${desktop}:${page}`, { pageCategory, user: { customerType, loginStatus: 'customer' } }),
  // The page name is that of the access request whatever the label, and the language goes out as a
  // literal placeholder, not filled in here.
  clicked: (label: string) => ({
    overwriteData: {
      pageName: `${desktop}:request access`,
      language: '{{language}}',
      pageCategory,
      eventCategory: 'interaction',
      eventAction: 'click',
      eventLabel: label,
    },
  }),
};
