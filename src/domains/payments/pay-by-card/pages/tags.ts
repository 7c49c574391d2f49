/** What the analytics hear of the pages on paying by card. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, pageView, withCountryCode } from '#lumora/builders';

/**
 * The order and the bars matter, since upTo joins the first so many. The first three end in a bar
 * and the last does not: after upTo(3) a page name can follow directly, while upTo(4) needs a bar
 * in between.
 */
const sections = ['MobileApp|', 'Lumora|', 'Payments and Transfers|', 'Tollway'] as const;
const upTo = (depth: number) => withCountryCode(sections.slice(0, depth).join(''));

const alert = 'Suspicious Payee Alert';
const application = { pagecat: 'wesl application' };
const failure = { pagecat: 'wesl error', drawer_direction: 'Bottom', error_message: '' };

/**
 * The endsInBar option is taken out so that it isn't sent as a field, and it touches site_section4
 * alone. The remaining fields are spread last, so they add to the common ones or override them.
 */
const view = (
  step: string,
  { endsInBar, ...more }: Readonly<Record<string, string>> & { readonly endsInBar?: '|' } = {},
): SiteCatalystData =>
  pageView(`${upTo(4)}|${step}`, {
    site_name: 'Banking',
    site_section1: upTo(1),
    site_section2: upTo(2),
    site_section3: upTo(3),
    site_section4: upTo(4) + (endsInBar ?? ''),
    site_section5: '',
    flow_name: 'Tollway',
    flow_step_num: step,
    ...more,
  });

export const landing = view('Landing', { endsInBar: '|', ...application, drawer_direction: 'Bottom' });
export const questions = view('Have a Question', application);
export const rewards = view('Select Your Rewards', {
  ...application,
  drawer_direction: 'Bottom',
  service_type: 'Payment and Transfer:Tollway:Financial',
  service_name: 'Payment and Transfer:Tollway',
});
export const IBANPage = view('IBAN Number', application);
/**
 * Shares its step name with notEligible below. Only cust_error and error_type tell the two apart.
 */
export const notCancelled = view('Error Scenarios', {
  endsInBar: '|',
  ...failure,
  cust_error: 'Tollway: Manage Tollway cancel error',
  error_type: 'TECHERR',
});
export const notEligible = view('Error Scenarios', {
  endsInBar: '|',
  ...failure,
  cust_error: 'Tollway: Tollway not eligible error',
  error_type: 'BUSINESSERR',
});

/** Where it was tapped, and what: "Payment Details:Change Frequency", "Link", "Header". */
const tap = (page: string, what: Parameters<typeof cta>[1]): SiteCatalystData => {
  // For "Tollway|Landing" this ends in "Payments and Transfers|Tollway|Landing". The same string
  // serves as name and as action.
  const name = `${upTo(3)}${page}`;
  return cta(name, what, { site_name: 'Banking', action: name });
};

export const started = tap('Tollway|Landing', [
  'Tollway Landing:Start using Zorv Tollway',
  'Button',
  'Footer',
]);
export const frequencyTapped = tap('Tollway|Payment Details', [
  'Payment Details:Change Frequency',
  'Link',
  'Header',
]);
export const warningIgnored = tap(`Tollway|${alert}`, [`${alert}:Proceed`, 'Button', 'Footer']);
export const purposeTapped = (title: string) =>
  tap('Tollway|Purpose Of Payment', [`Purpose Of Payment: ${title}`, 'Button', 'Middle']);
/** Bills go by what the companies do that send them. */
export const billersTapped = (category: string): SiteCatalystData => {
  // Does not go through tap, because here name and action differ: the category is added to the
  // name only. For a category "Water", page_inter becomes "Water:Next|Button|Footer".
  const action = `${upTo(4)}|Purpose Of Payment`;
  return cta(`${action}|${category}`, [category, 'Button', 'Footer'], {
    site_name: 'Banking',
    action,
    page_inter: `${category}:Next|Button|Footer`,
  });
};

/** In the Emirates, what is managed has a name of its own. */
const managed = (country: string) => (country === 'AE' ? 'Manage Tollway' : 'Tollway');

/**
 * The country changes only where the tap is said to happen. What was tapped reads the same
 * everywhere.
 */
export const newPaymentTapped = (country: string) =>
  tap(country === 'AE' ? 'Manage Tollway' : 'Tollway|Repayment Schedule', [
    'Manage Tollway:Make a new payment',
    'Button',
    'Header',
  ]);
export const managedTapped = (country: string, label: string) =>
  tap(`${managed(country)}|Payment Instructions`, [`Payment Instructions:${label}`, 'Button', 'Footer']);
/** By the company or by what it is for: which people he pays is nobody's business. */
export const instructionTapped = (country: string, title: string) => {
  // Used in both the page and the label. Outside AE, a title "Rent" gives the page "Tollway|Manage
  // Tollway:Active" and the label "Manage Tollway:Active:Rent".
  const page = country === 'AE' ? 'Manage Tollway' : 'Manage Tollway:Active';
  return tap(`Tollway|${page}`, [`${page}:${title}`, 'Link', 'Middle']);
};
