/** What analytics hear of the pages. */
import { milestone, pageView, withCountryCode } from '#lumora/builders';

const app = 'MobileApp|Lumora';
const profile = withCountryCode(`${app}|View Personal Information`);
const edit = withCountryCode(`${app}|Edit Personal Information`);
/**
 * Built on edit, which has its country code already, so withCountryCode isn't called again.
 */
const leaving = `${edit}|Leave Now Overlay`;
const updated = withCountryCode(`${app}|Personal Information Successfully Saved`);

/**
 * The spread comes last, so what a caller passes in more wins over the defaults, even over action.
 */
const view = (name: string, more?: Parameters<typeof pageView>[1]) =>
  pageView(name, { flow_name: 'Demo Update', pagecat: 'wesl account services', action: name, ...more });

/**
 * The step goes into two fields: for a page P, 'start' gives the pageEvent "P_e:service-start" and
 * the eventAction 'start'.
 */
const service = (name: string, what: 'start' | 'complete', eventLabel: string) =>
  view(name, {
    pageEvent: `${name}_e:service-${what}`,
    eventCategory: 'service',
    eventAction: what,
    eventLabel,
  });

/**
 * Without an action of its own, a click reports the page name. The label "Edit Email: Save" in the
 * footer gives the page_inter "Edit Email: Save|Button|Footer".
 */
function click(name: string, label: string, position: 'Header' | 'Footer', action = name) {
  return milestone(name, ['interaction', 'click', label], {
    cta_type: 'Icon',
    cta_position: 'Body',
    cta_clicks: 'click',
    page_inter: `${label}|Button|${position}`,
    action,
  });
}

/**
 * Both answers share one page name, so each passes an action that holds the answer.
 */
const leavingClick = (answer: 'Yes' | 'No') =>
  click(
    leaving,
    `Leave Now Overlay:${answer}`,
    'Footer',
    withCountryCode(`Leave Now Overlay:${answer}|Button|Footer`),
  );

/**
 * Has the start event alone, without the category, action and label that service would add.
 */
export const viewContactInfoPageSiteCatalyst = view(profile, { pageEvent: `${profile}_e:service-start` });
export const editIconClickSiteCatalyst = click(profile, 'View Personal Information :Edit', 'Header');
export const editContactPersonalInfoPageSiteCatalyst = service(
  edit,
  'start',
  'Personal information Edit Initiated',
);
/**
 * A function, because the title is known only at the call; the tags without such a part are built
 * once, when the module loads.
 */
export const editPhoneNumberPageSiteCatalyst = (title: string) => view(`${edit}|Edit ${title}`);
export const editAddressPageSiteCatalyst = view(`${profile}|Edit Address`);
export const editDetailClickedSiteCatalyst = (type: string, button: 'Save' | 'Cancel') =>
  click(`${edit}|Edit ${type}`, `Edit ${type}: ${button}`, 'Footer');
export const reviewInformationPageSiteCatalyst = view(`${edit}|Review Information Entered`);
export const leaveNowOverlayPageSiteCatalyst = view(leaving);
export const leaveNowOverlayYesClickedSiteCatalyst = leavingClick('Yes');
export const leaveNowOverlayNoClickedSiteCatalyst = leavingClick('No');
export const successPageSiteCatalyst = service(updated, 'complete', 'Personal information Saved Success');
