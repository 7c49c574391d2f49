/** What the bank's analytics hear of time deposits. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, milestone, pageView, withCountryCode } from '#lumora/builders';
import { place as site, pressed, unbroken } from '../shared/deposit-tags';

/**
 * It ends with a bar so that a step's name can be appended directly. The path for managing has
 * none, and whoever extends that one writes the bar himself.
 */
const opening = 'MobileApp|Lumora|Open Time Deposit|';
const managing = 'MobileApp|Lumora|Time Deposits';

/**
 * The spread comes first, so this pagecat wins over one that the shared values may hold.
 */
const place = { ...site, pagecat: unbroken('wesl account services') };

/**
 * Despite its name, flow_step_num takes the step's wording. For 'Select Currency' the page is
 * 'MobileApp|Lumora|Open Time Deposit|Select Currency', passed through withCountryCode, and the
 * same text serves as the action.
 */
function step(flow_step_num: string): SiteCatalystData {
  const pageName = withCountryCode(opening + flow_step_num);
  return {
    overwriteData: {
      pageName,
      ...place,
      flow_step_num,
      site_section3: unbroken(opening),
      flow_name: unbroken('Open Time Deposit'),
      drawer_direction: 'Bottom',
      product_type: 'Investment',
      product_category: 'Time Deposit',
    },
    action: pageName,
  };
}

function managed(path: string, flow_step_num: string): SiteCatalystData {
  const pageName = withCountryCode(path);
  // The top page has no section above it and so sends no site_section3. 'Manage TD' lies beneath
  // it and sends 'MobileApp|Lumora|Time Deposits|'.
  const sections = path === managing ? {} : { site_section3: `${managing}|` };
  return {
    overwriteData: { pageName, ...place, ...sections, flow_name: 'Time Deposits', flow_step_num },
    action: pageName,
  };
}

const flow = { pagecat: 'wesl account services', flow_name: 'Time Deposit' };
const booking = 'MobileApp|Lumora|Time Deposit Booking';
const completed = `${booking} Activity Completed`;

/**
 * These are built once, when the module loads, and keep what withCountryCode returned at that
 * moment. planTapped and offerTapped call it anew at each tap.
 */
export const views = {
  currency: step('Select Currency'),
  autoRenew: step('Set Auto Renew'),
  deposits: managed(managing, 'Time Deposits'),
  deposit: managed(`${managing}|Manage TD`, 'Manage TD'),
  activity: milestone(completed, ['transaction', 'completed', 'Time Deposit Booking Complete'], {
    ...flow,
    pageEvent: `${completed}_e:transaction-complete`,
  }),
} as const;

const tapped = (page: string, label: string) => click(page, label, { action: page });

/** On the plan of the older generation. One of them names its page with spaces that don't break. */
export function planTapped(button: 'Confirm' | 'Cancel'): SiteCatalystData {
  // Only the page handed to pressed differs between the two buttons. The action keeps the page as
  // withCountryCode gave it, for Confirm as well.
  const page = withCountryCode(`${opening}Your Plan`);
  return pressed(button === 'Confirm' ? unbroken(page) : page, unbroken(`Your Plan:${button}`), {
    action: page,
  });
}

const relationships = 'MobileApp|Lumora|Select Relationship For Time Deposit';
const introduction = 'MobileApp|Lumora|Introducing Time Deposit Offers';

const review = withCountryCode(`${opening}Review and Confirm`);

export const taps = {
  continue: tapped(booking, 'Time Deposit Booking:Continue'),
  cancel: tapped(booking, 'Time Deposit Booking:Cancel'),
  cancelRelationship: tapped(relationships, 'Select Relationship:Cancel'),
  selectRelationship: tapped(relationships, 'Select Relationship:Select'),
  leaveIntro: tapped(introduction, 'Introducing Time Deposit Offers:Continue'),
  closeIntro: tapped(introduction, 'Introducing Time Deposit Offers:Done'),
  confirm: pressed(review, 'Review and Confirm:Confirm'),
  information: pressed(review, 'Review and Confirm:Principal Investment and Interest earned'),
} as const;

/** @param option as the customer reads it. */
export function currencyChosen(option: string): SiteCatalystData {
  // The search is for the exact word in the text shown, capital letter included. 'Foreign Currency
  // Account' counts as foreign, and wording without that word counts as local.
  const kind = option.includes('Foreign') ? 'Foreign Currency' : 'Local Currency';
  const pageName = `${opening}Your Plan`;
  // Only the prefix of page_inter goes through unbroken, while the kind and the rest keep their
  // plain spaces.
  return {
    overwriteData: {
      pageName,
      site_name: 'Banking',
      cta_name: `Your Plan:${kind}`,
      cta_type: 'Button',
      cta_position: 'Header',
      cta_clicks: 'click',
      page_inter: `${unbroken('Your Plan:')}${kind} |Button|Header`,
    },
    action: pageName,
  };
}

const lock = (isUnlocked: boolean) => (isUnlocked ? 'Unlocked' : 'Locked');
/**
 * For an unlocked offer this gives 'MobileApp|Lumora|Time Deposit Booking|Offer Details Unlocked'.
 * Showing and tapping share it, so both report the same page.
 */
const offerPage = (isUnlocked: boolean) => `${booking}|Offer Details ${lock(isUnlocked)}`;

export const offerShown = (isUnlocked: boolean): SiteCatalystData => pageView(offerPage(isUnlocked), flow);

/**
 * The page and the action carry the country code, while pageEvent is built on the bare path.
 */
export function offerTapped(isUnlocked: boolean, label: string): SiteCatalystData {
  const page = withCountryCode(offerPage(isUnlocked));
  return click(page, `Offer Details ${lock(isUnlocked)}:${label}`, {
    pageEvent: `${offerPage(isUnlocked)}_e:interaction-click`,
    action: page,
  });
}
