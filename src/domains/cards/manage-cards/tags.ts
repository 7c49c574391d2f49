/*
 * Builds the analytics tags for a card's services: a data layer for viewing the debit card page,
 * and click tags for its PIN, linkage, limits and loss report. The click builders get their page
 * name from servicesOf, so the card's title is all they need of it.
 */
import { cta, dataLayer, withCountryCode } from '#lumora/builders';

interface Titled {
  readonly title: string;
}

/**
 * A title of X gives MobileApp|Lumora|Cards|X|Services.
 */
const servicesOf = ({ title }: Titled) => `MobileApp|Lumora|Cards|${title}|Services`;

export const debitCardView = ({ title }: Titled) =>
  dataLayer('post-login:lumora:deposits dashboard:manage debit card', {
    pageCategory: 'post-login service page',
    product: { productFamily: 'deposits', productSubCategory: title.toLowerCase() },
  });

/** On the way to a card's PIN. */
export function pinClick(card: Titled) {
  const services = servicesOf(card);
  // The non-breaking spaces are part of the reported value; ordinary ones would make it a
  // different label to whatever compares it.
  const name = 'Set\u00a0up\u00a0/\u00a0Reset\u00a0ATM\u00a0PIN';
  return cta(services, [`Services: ${name}`, 'Button', 'Middle'], {
    site_name: 'Banking',
    cta_clicks: 'Click',
    page_inter: `Services:${name}|Button|Middle`,
    action: services,
  });
}

export function linkageClick(card: Titled) {
  const action = servicesOf(card);
  return cta(action, ['Services:AccountLinkage', 'Button', 'Middle'], { site_name: 'Banking', action });
}

export function functionsClick(card: Titled) {
  const action = servicesOf(card);
  const how = { site_name: 'Banking', cta_clicks: 'Click', action };
  return cta(action, ['Services:Manage Limits', 'Button', 'Middle'], how);
}

export function lostClick(card: Titled) {
  // Applied once, and the result serves as page, pageName and action, so the three stay equal.
  const pageName = withCountryCode(servicesOf(card));
  const how = { pageName, site_name: 'Debit Card', cta_clicks: 'Click', action: pageName };
  return cta(pageName, ['Services:Report Lost', 'Button', 'Footer'], how);
}
