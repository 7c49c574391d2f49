/** What is told of the pages on which customers look up their payees. */
import { cta, pageView, siteOf, withCountryCode, withoutEvent } from '#lumora/builders';

const site = { ...withoutEvent, site_name: 'Banking' };
const flowName = 'Manage payees';
const payments = 'MobileApp|Lumora|Payments|';
/**
 * For the step "Payees" the path ends in "Payments|Manage payees|Payees".
 */
const nameOf = (step: string) => withCountryCode(`${payments}${flowName}|${step}`);

/**
 * What the view and error tags share; only step and category differ.
 */
const pageOf = (step: string, pagecat: string) => ({
  ...withoutEvent,
  ...siteOf(withCountryCode(`${payments}${flowName}|`)),
  pagecat,
  flow_name: flowName,
  flow_step_num: step,
  service_name: flowName,
  service_type: 'Servicing',
});

export const payeesView = (step: string) => pageView(nameOf(step), pageOf(step, 'Servicing'));

const error_message = 'Payees not available';

/**
 * A finished value, not a function, as its step is fixed. The customer's error reads "Manage
 * payees|Payees not available".
 */
export const payeesErrorView = pageView(nameOf('Error'), {
  ...pageOf('Error', 'Error page'),
  error_message,
  cust_error: `${flowName}|${error_message}`,
  error_type: 'Service',
});

/**
 * `payeesClick('Payees', 'More')` is labelled "Payees:More".
 */
export const payeesClick = (step: string, name: string) =>
  cta(nameOf(step), [`${step}:${name}`, 'button', 'footer'], { ...site, action: nameOf(step) });
