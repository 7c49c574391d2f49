/*
 * Builds the records that report views and taps on the rewards pages. dashboardClick and
 * historyClick each fill one fixed shape, and the other tags supply the names, types and
 * positions. Tags that depend on a card or a label are functions, and the rest are built once when
 * the module loads.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { pageView, withCountryCode } from '#lumora/builders';

const dashboard = 'Currencies Dashboard';
const dashboardName = (title: string) => `MobileApp|Lumora|Marketplace|${dashboard}:${title}`;

export const dashboardView = (title: string): SiteCatalystData =>
  pageView(dashboardName(title), { flow_name: 'Marketplace' });

/** The reports know a way to spend rewards as a link, though its tag says that it is a button. */
export function dashboardClick(title: string, name: string, type: 'Button' | 'Link'): SiteCatalystData {
  // For a card 'Gold' and the name 'History' this gives 'Currencies Dashboard:Gold_History', and
  // page_inter adds '|Link|Middle' to it for a link.
  const action = `${dashboard}:${title}_${name}`;
  return {
    overwriteData: {
      evarPageName: dashboardName(title),
      site_name: 'Banking',
      cta_name: action,
      cta_type: 'Button',
      cta_position: 'Middle',
      cta_clicks: 'click',
      page_inter: `${action}|${type}|Middle`,
    },
    action,
  };
}

const historyName = withCountryCode('MobileApp|Lumora|Currencies Dashboard|Miles Redemption History');
/** Spelt as the reports know it. */
const sortName = withCountryCode('MobileApp|Lumora|Currencies Dahboard|Miles Redemption History|Sort');

/**
 * page_inter is put together from the arguments before it unless the caller gives one: 'A' with
 * 'Button' and 'Footer' becomes 'A|Button|Footer'.
 */
const historyClick = (
  eVarPageName: string,
  name: string,
  [type, position]: readonly [string, string],
  page_inter = `${name}|${type}|${position}`,
): SiteCatalystData => ({
  overwriteData: {
    eVarPageName,
    site_name: 'Offer',
    cta_name: name,
    cta_type: type,
    cta_position: position,
    cta_clicks: 'click',
    page_inter,
  },
});

export const orderOpened = historyClick(historyName, 'Miles Redemption History:Sort|Filter', [
  'Button',
  'Header',
]);

/**
 * Gives page_inter itself, so that the type and position aren't appended to the label there.
 */
export const orderChosen = (label: string): SiteCatalystData =>
  historyClick(sortName, `Sort:${label}`, ['Link', 'Middle'], `Sort:${label}`);

/**
 * One tag serves both applying and resetting, so the report doesn't tell the two apart.
 */
export const orderApplied = historyClick(sortName, 'Reset/Sort 12 items/newest to oldest/oldest to newest', [
  'Button',
  'Footer',
]);

export const termsOpened = (cardName: string, switched: string): SiteCatalystData =>
  historyClick(`MobileApp|Lumora|${dashboard}|${cardName}|`, `${switched}:terms and conditions`, [
    'Link',
    'Bottom',
  ]);
