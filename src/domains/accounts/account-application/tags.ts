/** What the bank's analytics hear of an application. The names carry no country. */
import type { SiteCatalystData } from '#core/domains/meta-event';

/**
 * The bar at the end lets a page name follow directly, as in 'MobileApp|Lumora|Account
 * Application|Contact Details'.
 */
const site_section3 = 'MobileApp|Lumora|Account Application|';

const pages = {
  demo: 'Application Summary',
  personal: 'Personal Information',
  contact: 'Contact Details',
  employment: 'Employment Details',
  confirmation: 'Confirmation',
} as const;

/**
 * Taken from the table of names, so a page added there does not compile until it has a step as
 * well.
 */
type PageKey = keyof typeof pages;

/** The steps before are those of the offer. */
const steps: Readonly<Record<PageKey, string>> = {
  demo: 'step3',
  personal: 'step4',
  contact: 'step5',
  employment: 'step6',
  confirmation: 'complete',
};

/**
 * The ID is an empty string when there is no application, so the field is present in each report.
 */
export const pageShown = (page: PageKey, application_ID = ''): SiteCatalystData => ({
  overwriteData: {
    pageName: site_section3 + pages[page],
    site_name: 'Banking',
    site_section1: 'MobileApp|',
    site_section2: 'MobileApp|Lumora|',
    site_section3,
    pagecat: 'wesl account services',
    flow_name: 'Account Application',
    application_step: steps[page],
    application_ID,
  },
  action: 'Card Statement|Available Credit limit|pos1_Available Credit limit',
});

/**
 * Reports the use of a control under the name of its page. Both lists are joined with colons, and
 * `page_inter` repeats the action unless it is given separately.
 */
const used = (page: PageKey, action: readonly string[], page_inter = action): SiteCatalystData => ({
  overwriteData: {
    page_inter: page_inter.join(':'),
    linkTrackVars: 'page_inter,evarPageName',
    evarPageName: site_section3 + pages[page],
  },
  action: action.join(':'),
});

/**
 * The link stands on the summary, so the event counts there and not on the form it opens. For the
 * contact form the action is 'Application Summary:Contact Details:Link', while `page_inter` has
 * 'Edit' before 'Link'.
 */
const editing = (form: PageKey) =>
  used('demo', [pages.demo, pages[form], 'Link'], [pages.demo, pages[form], 'Edit', 'Link']);

/**
 * Puts page, control name and kind in that order: the button that submits becomes 'Application
 * Summary:Open Account:Button'.
 */
const usedOn = (page: PageKey, name: string, control: 'Button' | 'Link') =>
  used(page, [pages[page], name, control]);

export const editBasicDetails = editing('personal');
export const editContactDetails = editing('contact');
export const editEmploymentDetails = editing('employment');
export const openAccount = usedOn('demo', 'Open Account', 'Button');
export const savePersonalUpdates = usedOn('personal', 'Save Updates', 'Button');
export const saveHomeUpdates = usedOn('contact', 'Save Updates', 'Button');
export const saveEmployeeUpdates = usedOn('employment', 'Save Updates', 'Button');
/**
 * A function, unlike the constants above, because the name is known only once the customer has
 * chosen. 'Office' gives 'Contact Details:Office:Button'.
 */
export const homeOffice = (chosen: string) => usedOn('contact', chosen, 'Button');
export const sourceOfWealthToggle = (chosen: string) => usedOn('employment', chosen, 'Button');
export const tagATMLink = usedOn('confirmation', 'ATM Link', 'Link');
export const redirectDasboard = usedOn('confirmation', 'Go To Dashboard', 'Button');
export const redirectMCD = usedOn('confirmation', 'Mobile Check Deposit', 'Link');
