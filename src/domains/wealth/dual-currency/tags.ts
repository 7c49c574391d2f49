/** What the bank's analytics hear of deposits in two currencies. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, event, milestone, pageView, withCountryCode } from '#lumora/builders';

/**
 * Root of the page names below. Levels are joined by a bar, so a change here renames all the pages
 * built on it.
 */
const place = 'MobileApp|Lumora|Bellquay';
const setUpPage = `${place}|Set Up Bellquay`;
const relationshipPage = `${place}|Select Relationship`;
const history = `${place}|Holdings History:`;
const flow = { pagecat: 'wesl account services', flow_name: 'Set Up Bellquay' };

/**
 * The page serves as the action as well, so both are reported under one name.
 */
const tap = (page: string, label: string): SiteCatalystData => click(page, label, { action: page });

/** The landing page is known by its market, too. */
const landingTap = (label: string): SiteCatalystData =>
  click(place, `Bellquay:${label}`, { evarPageName: withCountryCode(place), action: place });

/**
 * Keyed by the payload of the tapped link, with the name to be reported as the value.
 */
const linkNames: Readonly<Record<string, string>> = {
  WhatisBellquay: 'About Bellquay',
  MarketCommentary: 'Market Commentary',
  Promotions: 'Promotions',
  FrequentlyAskedQuestions: 'FAQs',
};

export const landingTaps = {
  setUp: landingTap('Set Up Bellquay'),
  history: landingTap('History'),
  relationship: tap(place, 'Bellquay:Select Relationship'),
  // A payload without a name here is reported as 'Bellquay:' with nothing after it, and not as
  // 'undefined'.
  link: (payload: string): SiteCatalystData => landingTap(linkNames[payload] ?? ''),
} as const;

/** @param title as the menu has it. */
export const itemTapped = (title: string): SiteCatalystData => ({
  overwriteData: {
    pageName: '{{country}}:post-login:lumora:bellquay',
    language: '{{language}}',
    eventLabel: title,
  },
});

export const relationshipsShown = pageView(relationshipPage, { ...flow, action: relationshipPage });
export const relationshipTaps = {
  cancel: tap(relationshipPage, 'Select Relationship:Cancel'),
  select: tap(relationshipPage, 'Select Relationship:Select'),
} as const;

/**
 * Sent when the form opens outside the app. Within it, getSetupBellquayPageLoad picks setUpBegun
 * instead.
 */
export const setUpShown = milestone(setUpPage, ['service', 'start', 'Set Up Bellquay'], {
  ...flow,
  action: setUpPage,
});

/**
 * The double braces are plain text to TypeScript and stay in the string as placeholders, unlike
 * the ${} parts, which are filled in right here.
 */
const application = '{{country}}:post-login:lumora:bellquay:set up';
const exit = `${application}:exit confirmation`;

/** Of the same page within the app. */
export const setUpBegun: SiteCatalystData = {
  overwriteData: {
    application: { flowType: application, flowStep: `${application}:start`, journeyName: application },
    adobeEvent: { eventCategory: 'application', eventAction: 'start', eventLabel: '' },
  },
};

/**
 * Uses the same page name as the step in setUpBegun, so the choice of a method is reported on the
 * page where the set-up starts.
 */
export const methodNamed = (eventLabel: string): SiteCatalystData => ({
  overwriteData: { pageName: `${application}:start`, language: '{{language}}', eventLabel },
});

/**
 * Only the step differs from setUpBegun. Flow and journey keep their names, so the question about
 * leaving counts as part of the same journey.
 */
export const leavingShown: SiteCatalystData = {
  overwriteData: { application: { flowType: application, flowStep: exit, journeyName: application } },
};
export const leavingTapped = (eventLabel: string): SiteCatalystData => ({
  overwriteData: { pageName: exit, language: '{{language}}', eventLabel },
});

/** On one of the sheets of the form. */
const sheetTap =
  (name: string) =>
  (label: string): SiteCatalystData =>
    tap(`${setUpPage}|${name}`, label);

/**
 * Each entry but the last is a function that still waits for the label: source('Apply') reports
 * 'Apply' on the set-up page name followed by '|Select Source Account'.
 */
export const sheetTaps = {
  source: sheetTap('Select Source Account'),
  tenor: sheetTap('Select Tenor'),
  rate: sheetTap('Select Interest Rate & Strike Price'),
  disposal: sheetTap('Select Disposal Account'),
  tip: (name: string): SiteCatalystData => sheetTap('Pre Fixed Rates')(`${name}:ToolTip`),
} as const;

/**
 * Both methods are reported on the same sheet name and differ in the label: 'offered' ends in
 * 'Interest Rate', 'own' in 'Customize'.
 */
export const methodTapped = (method: 'offered' | 'own'): SiteCatalystData =>
  sheetTap('Pre Fixed Rates')(`Pre Fixed Rates:${method === 'offered' ? 'Interest Rate' : 'Customize'}`);

/** A call to action at the foot of a page of the wealth dashboard. */
function footerTap(page: string, cta_name: string, cta_type: 'Button' | 'Link'): SiteCatalystData {
  // Ends with a bar because the page name is put straight after it. The action below names the
  // set-up whatever the page, so taps on the review page share it. A tap on Continue gives the
  // page_inter 'Set Up Bellquay:Continue|Button|Footer'.
  const dashboard = 'MobileApp|Lumora|Wealth Dashboard:Investments and Deposits|';
  return {
    overwriteData: {
      evarPageName: withCountryCode(dashboard + page),
      site_name: 'Banking',
      cta_name,
      cta_type,
      cta_position: 'Footer',
      cta_clicks: 'click',
      page_inter: `${cta_name}|${cta_type}|Footer`,
    },
    action: withCountryCode('MobileApp|Lumora|Set Up Bellquay'),
  };
}

const reviewPage = 'Review & Confirm';
/**
 * Ends with a colon, as the label of the button or the name of the document follows directly.
 */
const reviewed = `Set Up Bellquay:${reviewPage}:`;

export const goOnTapped = footerTap('Set Up Bellquay', 'Set Up Bellquay:Continue', 'Button');
export const confirmTapped = footerTap(reviewPage, `${reviewed}Confirm & place order`, 'Button');
export const documentTapped = (name: string): SiteCatalystData =>
  footerTap(reviewPage, reviewed + name, 'Link');

/** Of the steps for whoever would have much in one place. */
export const concentrationShown = (step: string): SiteCatalystData => ({
  overwriteData: {
    page: {
      pageName: `post-login:lumora:bellquay:set up:${step}`,
      pageCategory: 'post-login other pages',
    },
    product: { productFamily: 'investment', productType: 'bellquay', productSubCategory: '' },
  },
});

const reasonPage = 'Reason For Proceeding';
/** So many words of a reason are told. */
const mostWords = 30;

export function reasonTapped(reason: string | undefined, button: 'Proceed' | 'Cancel'): SiteCatalystData {
  const page = `MobileApp|Lumora|eBQ|${reasonPage}`;
  // Cuts at single spaces: of a reason of 40 words, the first 30 are reported. Only an undefined
  // reason becomes 'No Reason'; an empty one stays empty.
  const words = reason?.split(' ').slice(0, mostWords).join(' ') ?? 'No Reason';
  return click(page, `${reasonPage}:${words}:${button}`, {
    evarPageName: withCountryCode(page),
    action: withCountryCode('MobileApp|Lumora|Set Up Bellquay'),
  });
}

type Tab = 'Current' | 'Past';

/**
 * The history name already ends with a colon, so the tab follows at once, as in 'Holdings
 * History:Current'.
 */
export const holdingsShown = (tab: Tab): SiteCatalystData => pageView(withCountryCode(history + tab), flow);
export const currenciesShown = pageView(withCountryCode(`${history}Current|Select Currency`), flow);
export const holdingShown = (tab: Tab): SiteCatalystData =>
  pageView(`${history}${tab}|Account Details`, flow);

const current = `${history}Current`;

/**
 * Sorting and filtering share one event and differ only in how the label begins, 'Sort By:' or
 * 'Filter By:'. Both are reported on the tab of current holdings.
 */
export const optionTapped = (kind: 'Sort' | 'Filter', option: string): SiteCatalystData =>
  event(current, ['interaction', 'radio', `${kind} By:${option}`], {
    action: `${current}_e:interaction-radio`,
  });

export const maturingSoonTapped = (isOn: boolean): SiteCatalystData => {
  const label = `Holdings History:Maturing Soon:Toggle:${isOn ? 'ON' : 'OFF'}`;
  // The page name carries the country code here, while the action keeps the plain name.
  const pageName = withCountryCode(current);
  return event(pageName, ['interaction', 'toggle', label], {
    pageName,
    evarPageName: undefined,
    action: current,
  });
};
