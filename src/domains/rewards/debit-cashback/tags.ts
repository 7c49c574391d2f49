/*
 * Builds the analytics data for the cashback pages once, when the module loads. The inner page
 * names extend the landing's name, so a change to that one reaches them all.
 */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, pageView, withCountryCode } from '#lumora/builders';
import { text } from './texts';

const landing = withCountryCode('MobileApp|Lumora|Debit Card Instant Cashback Landing');
const website = 'Redirect to 3rd Party Website';
const redirect = `${landing}|${website}`;

const view = (pageName: string): SiteCatalystData =>
  pageView(pageName, { pagecat: 'wesl account services', flow_name: 'Debit Card Instant Cashback' });

/**
 * The label is sent as the action, too.
 */
const tapped = (page: string, label: string): SiteCatalystData => click(page, label, { action: label });

export const landingView = view(landing);
/**
 * Contains the heading that the customer sees, so rewording it changes what is reported.
 */
export const offerTapped = tapped(landing, `Debit Card Instant Cashback: ${text.Exclusively_Title}`);
export const totalTapped = tapped(landing, 'Debit Card Instant Cashback:Tooltip Icon');
export const totalView = view(`${landing}|Total Lifetime Cashback Earning Overlay`);
export const redirectView = view(redirect);
export const cancelTapped = tapped(redirect, `${website}: Cancel`);
export const proceedTapped = tapped(redirect, `${website}: Proceed`);
