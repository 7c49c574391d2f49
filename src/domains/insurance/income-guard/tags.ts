/*
 * Builds the income guard's events in two families. Those of the landing page use a fixed product
 * name and the shared discovery tags; those of the later pages take the name from the provider and
 * use the partner tags.
 */
import { area, click, ofTheArea, view } from '../shared/discovery-tags';
import { linkClick, partnerClick, productPage, quotePage } from '../shared/partner-tags';

const guard = 'AIA Secure Income Guard';

export const landingView = view(guard, 'Health Protection', ofTheArea);

/**
 * For 'Renewals' the thing clicked is the product's name, a colon and `Renewals`.
 */
export const sectionChosen = (name: string) =>
  click(`${area}|${guard}`, [`${guard}:${name}`, 'Link', 'Middle']);

export const startClick = click(`${area}|${guard}`, [`${guard}:Get Started`, 'Button', 'Middle']);

/** On the page of the plan. */
export const clicksOn = (product: string) => ({
  benefit: (name: string) => partnerClick(productPage(product), [name, 'Link', 'Middle']),
  link: (name: string) => linkClick(productPage(product), name),
  button: (name: string) => partnerClick(productPage(product), [name, 'Button', 'Footer']),
  // The odd one out: it belongs to the sheet that confirms the quotation, so it names the quote
  // page and needs no product.
  proceed: (name: string) => partnerClick(quotePage, [name, 'Button', 'Footer']),
});
