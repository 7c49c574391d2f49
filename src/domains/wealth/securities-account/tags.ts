/** What the bank's analytics hear of securities accounts. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, event, milestone, pageView, withCountryCode } from '#lumora/builders';
import type { KnownDocument } from './securities-accounts';

/**
 * Stem of the page names in the flow that opens an account. `tapped`, `formShown` and
 * `accountOpened` put a "|" and the page after it, and send it without `withCountryCode`.
 */
const opening = 'MobileApp|Lumora|Securities Account';

/**
 * Builds the tag for a tap on a form page. The page goes out as `evarPageName`, whereas the page
 * views of the same flow use `pageName`.
 */
const tapped = (
  page: string,
  [name, type, place]: readonly [name: string, type: string, place: string],
  form_fields: string,
): SiteCatalystData => {
  // One string serves as both `page_inter` and the action, so the two can't drift apart: name,
  // type and place give "More Details:Submit|Button|Footer".
  const action = `${name}|${type}|${place}`;
  return {
    overwriteData: {
      evarPageName: `${opening}|${page}`,
      site_name: 'Investment',
      cta_name: name,
      cta_type: type,
      cta_position: 'Footer',
      cta_clicks: 'Click',
      form_fields,
      page_inter: action,
    },
    action,
  };
};

/**
 * `markets` goes into the field text as it comes, so the caller joins several names beforehand.
 * "HK" gives "Select Securities Market:HK".
 */
export const marketsTaken = (markets: string) =>
  tapped(
    'Open Your Account',
    ['Open Your Account:Next', 'Link', 'Middle'],
    `Select Securities Market:${markets}`,
  );

/**
 * The three answers share one field, parted by "|", and each follows its own label. They are plain
 * strings in a fixed order, so the compiler won't notice if two are swapped.
 */
export const investorTaken = (objective: string, experience: string, knowledge: string) =>
  tapped(
    'More Details',
    ['More Details:Submit', 'Button', 'Footer'],
    `Important Objective:${objective}|Invsetment Experience:${experience}|Knowledge of Products:${knowledge}`,
  );

/** `isWealth`: for customers of the digital wealth segment. */
const ofFlow = (isWealth: boolean) => ({
  site_name: 'Investment',
  pagecat: 'wesl application',
  flow_name: isWealth ? 'KRQ Securities Account Opening' : 'Securities Account Opening',
  product_type: 'Wealth Account',
  product_category: 'E-Brokerage: Securities Account',
  product_subcategory: `E-Brokerage: ${isWealth ? 'KRQ' : 'NON-KRQ'} Securities Account`,
  form_type: 'Application',
  form_name: 'eBrokerage:Securities Account Opening',
  site_section1: 'MobileApp|',
  site_section2: 'MobileApp|Lumora|',
});

/**
 * `flow_step_num` takes the name of the step and `flow_step` its number, such as "More Details"
 * and "step3". Both are strings, so mind their order in a call. The result has no `action`, unlike
 * the tags for taps.
 */
const formShown = (
  page: string,
  flow_step_num: string,
  flow_step: string,
  isWealth: boolean,
): SiteCatalystData => ({
  overwriteData: {
    ...ofFlow(isWealth),
    pageName: `${opening}|${page}`,
    site_section3: `${opening}|`,
    flow_step_num,
    flow_step,
  },
});

/** `isFromStock`: the customer was about to trade in a share. */
export const marketsShown = (isWealth: boolean, isFromStock: boolean) =>
  formShown('Open Your Account', `${isFromStock ? 'AASTOCK_' : ''}Open Your Account`, 'step2', isWealth);

/**
 * Follows `marketsShown`, which reports "step2" of the same flow.
 */
export const investorShown = (isWealth: boolean) =>
  formShown('More Details', 'More Details', 'step3', isWealth);

/**
 * Reports the end of the flow that `marketsShown` and `investorShown` report on. The word
 * "complete" goes under `flow_step` for the wealth segment and under `application_step` for the
 * others, so one of the two keys is absent from each tag.
 */
export const accountOpened = (isWealth: boolean, application_id: string): SiteCatalystData => ({
  overwriteData: {
    ...ofFlow(isWealth),
    pageName: `${opening}|Account Setup Success`,
    site_section3: 'MobileApp|Lumora|KRQ|',
    site_section4: 'MobileApp|Lumora|KRQ|Investments|',
    site_section5: '',
    flow_step_num: 'Account Setup Success',
    application_id,
    ...(isWealth ? { flow_step: 'complete' } : { application_step: 'complete' }),
  },
});

/**
 * Stem for the tags of the other way to an account, which sits below the wealth overview. Some
 * tags wrap it in `withCountryCode` and some send it bare, so the constant itself stays bare.
 */
const overview = 'MobileApp|Lumora|Wealth Analysis:Overview|Brokerage Account Opening';

/**
 * A pair of strings, in this order: `pressed` takes the first as `cta_name` and the second as
 * `cta_position`.
 */
type Button = readonly [name: string, place: string];

/** Of a button that leads on. The tag bears the page's name, as the action beside it does. */
const pressed = (
  page: string,
  [cta_name, cta_position]: Button,
  pageKey = 'evarPageName',
): SiteCatalystData => ({
  overwriteData: {
    [pageKey]: page,
    site_name: 'Investment',
    cta_name,
    cta_type: 'Button',
    cta_position,
    cta_clicks: 'click',
    page_inter: `${cta_name}|Button|${cta_position}`,
  },
  action: page,
});

/**
 * The same path that `overview` begins with, without its last part. Change both together if the
 * path changes.
 */
const analysis = 'MobileApp|Lumora|Wealth Analysis:Overview';

/**
 * `page` is used twice: at the end of the page name, and alone as `flow_step_num`. Each path is
 * wrapped by itself, because the sections go out as separate fields.
 */
const analysisShown = (page: string): SiteCatalystData => ({
  overwriteData: {
    pageName: withCountryCode(`${analysis}|${page}`),
    site_name: 'Investment',
    site_section1: withCountryCode('MobileApp|'),
    site_section2: withCountryCode('MobileApp|Lumora'),
    site_section3: withCountryCode(analysis),
    pagecat: 'wesl account services',
    flow_name: 'eBrokerage Account Opening',
    flow_step_num: page,
  },
});

/** A page view, though it goes out on the way to the page. */
export const eligibilityChecked = {
  ...analysisShown('Securities Account'),
  eventType: 'PAGELOAD',
} as const;
/**
 * Built once, when the module loads, as are the other tags here that are constants and not
 * functions. Each use shares the same object, so a caller must not change it.
 */
export const relationshipShown = analysisShown('Select Relationship');
/**
 * Names the third argument, so the page goes out as `pageName`. `submitted` and `marketsAdded`
 * leave it out and get `evarPageName`.
 */
export const started = pressed(
  withCountryCode(`${overview}|Select Relationship`),
  ['Select Relationship:Get Started', 'Footer'],
  'pageName',
);

/**
 * The page is the bare stem with no part after it, in contrast to `started` and `marketsAdded`.
 */
export const submitted = pressed(withCountryCode(overview), [
  'Brokerage Account Opening:Submit application',
  'Footer',
]);

/**
 * The markets become part of the button's name: "US" gives "Additional Markets:US:Select", and
 * `page_inter` then reads "Additional Markets:US:Select|Button|Footer".
 */
export const marketsAdded = (markets: string) =>
  pressed(withCountryCode(`${overview}|Additional Markets`), [
    `Additional Markets:${markets}:Select`,
    'Footer',
  ]);

/** How it has ended after a review of his experience. */
export function accountEnded(isBooked: boolean, canTrade: boolean): SiteCatalystData {
  const service = 'eBrokerage Account Opening';
  // Counts only if the account is booked. Otherwise the page is "Account Not Open", whatever
  // `canTrade` says.
  const how = canTrade ? 'Account Open Successfully' : 'Account Open Success Cant Trade';
  // The long service type needs both flags. An account that is booked but can't trade gets the
  // page "Account Open Success Cant Trade" and the short service name.
  return pageView(withCountryCode(`${overview}|${isBooked ? how : 'Account Not Open'}`), {
    service_type: isBooked && canTrade ? `Account Services:${service}:Non-Financial` : service,
    flow_step_num: 'STP',
    flow_name: 'STP eBrokerage',
  });
}

/**
 * The action repeats the label unless a third argument is given. The document tags below use that
 * to drop ":Complete" from the action.
 */
const tap = (page: string, label: string, action = label) => click(`${overview}|${page}`, label, { action });

/** Of the pages on which the road ends. */
export const endings = {
  trade: tap('Account Open Successfully', 'Go to Brokerage'),
  leave: tap('Account Open Successfully', 'Back to Dashboard'),
  leaveWaiting: tap('Application in Review', 'Back to Dashboard'),
};

/** Brought at any time, or as soon as the account is open. The names differ a little. */
const documents: Readonly<
  Record<KnownDocument, readonly [later: SiteCatalystData, atOnce: SiteCatalystData]>
> = {
  PASSPORT: [
    tap('Pending Document Overlay', 'Passport Upload:Complete', 'Passport Upload'),
    tap('Account Open Successfully', 'Passport Upload:Complete'),
  ],
  W8BEN: [
    tap('Pending Document Overlay', 'US Tax Declaration:Complete', 'US Tax Declaration'),
    tap('Account Open Successfully', 'US Tax Declaration:Complete', 'US Tax Declaration'),
  ],
  CRS: [
    tap('Pending Document Overlay', 'CRS Self-Certification:Complete', 'CRS Self-Certification'),
    tap('Account Open Successfully', 'CRS Self Certification:Complete', 'CRS Self Certification'),
  ],
};

/**
 * The index follows the tuple order in `documents`: 0 is later, 1 is at once. For "CRS" with
 * `isOpened` true the label is "CRS Self Certification:Complete", without the hyphen that the
 * later one has.
 */
export const documentBrought = (document: KnownDocument, isOpened: boolean): SiteCatalystData =>
  documents[document][isOpened ? 1 : 0];

// For who has come from the phone's own pages

const phoneOpening = 'MobileApp|Lumora|Brokerage Account Opening';
/**
 * Page name for whatever happens once the account is open. `phoneOpening` serves the steps before
 * that.
 */
const phoneOpened = 'MobileApp|Lumora|Brokerage Account Set Up Success';

/**
 * `pageEvent` is made of page, category and action, and leaves out the label: `begun` gives
 * "MobileApp|Lumora|Brokerage Account Opening_e:transaction-start". `more` is spread last, so a
 * key in it would replace one set here.
 */
const onPhone = (
  pageName: string,
  [eventCategory, eventAction, eventLabel]: readonly [category: string, action: string, label: string],
  more?: object,
) => ({
  overwriteData: {
    pageName,
    pageEvent: `${pageName}_e:${eventCategory}-${eventAction}`,
    eventCategory,
    eventAction,
    eventLabel,
    ...more,
  },
});

/**
 * Goes with the two transaction tags, `begun` and `opened`. The interactions do without it.
 */
const phoneFlow = { pagecat: 'wesl account services', flow_name: 'eBrokerage' } as const;

/**
 * Holds finished tags next to functions. The functions are those whose text depends on what the
 * customer has answered or chosen.
 */
export const fromPhone = {
  begun: onPhone(phoneOpening, ['transaction', 'start', 'Account Opening'], phoneFlow),
  // The answer ends the label after a colon, exactly as the caller passes it.
  staff: (answer: string) =>
    onPhone(phoneOpening, [
      'interaction',
      'click',
      `Currently Employed Registered Broker Investment Advisor & Other Financial Institution:${answer}`,
    ]),
  // Takes titles that are already joined into one string, whereas `opened` takes a list and joins
  // it itself.
  products: (titles: string) => onPhone(phoneOpening, ['interaction', 'click', `${titles}:Next`]),
  // An empty list joins to an empty string, which is falsy, so "HK Securities" is sent. HK and US
  // give "HK|US".
  opened: (markets: readonly string[]) =>
    onPhone(phoneOpened, ['transaction', 'complete', 'Account Opening'], {
      ...phoneFlow,
      flow_step_num: markets.join('|') || 'HK Securities',
    }),
  trade: onPhone(phoneOpened, ['interaction', 'click', 'Account Set Up Success:Search & Trade']),
  /** The label begins with a tab. */
  leave: onPhone(phoneOpened, ['interaction', 'click', '\tAccount Set Up Success:Back to Dashboard']),
} as const;

// The review of his experience

/** Alone, before he opens the account, or before he applies for it on a form. */
export type ReviewKind = 'alone' | 'opening' | 'form';

/**
 * Shared by the review and form tags below through the shorthand `pagecat`, so a change here
 * reaches all of them.
 */
const pagecat = 'wesl account services';
/**
 * Stem of the pages for an application on a form, and of a review that stands alone. It has the
 * same text as `phoneOpening` but is kept apart from it.
 */
const onForm = 'MobileApp|Lumora|Brokerage Account Opening';
/** Singapore has its own name for it. */
const ownReview = (isSingapore: boolean) =>
  withCountryCode(`${onForm}|${isSingapore ? 'Customer Account Review' : 'Account Review'}`);
/**
 * Page of the review on the way to opening an account. `optionsTaken` and `reviewTapped` send it
 * as both page and action, so the two agree.
 */
const openingReview = withCountryCode(`${overview}|Account Review`);

/**
 * Fields common to the buttons of the form pages. The position is fixed here in two places, and
 * both must say the same: "AO PDF:Done" gives "AO PDF:Done|Button|Middle".
 */
const onFormButton = (cta_name: string) => ({
  site_name: 'Investment',
  cta_name,
  cta_type: 'Button',
  cta_position: 'Middle',
  cta_clicks: 'click',
  page_inter: `${cta_name}|Button|Middle`,
});

/**
 * The type shuts out "opening", whose page views are in `reviews` and lie under another path. Of
 * the two kinds left, "alone" gets "Standalone CAR" and "form" gets the name of the form flow.
 */
export const reviewShown = (kind: Exclude<ReviewKind, 'opening'>, isSingapore: boolean) =>
  pageView(ownReview(isSingapore), {
    pagecat,
    flow_step_num: 'Account Review',
    flow_name: kind === 'alone' ? 'Standalone CAR' : 'STO eBrokerage',
  });

/**
 * `satisfies` checks each entry as a tag but keeps the exact keys, so a misspelt
 * `reviews.something` fails to compile.
 */
export const reviews = {
  opening: {
    overwriteData: {
      pageName: `${overview}|Account Review`,
      site_name: 'Investment',
      site_section1: 'MobileApp|',
      site_section2: 'MobileApp|Lumora',
      site_section3: analysis,
      site_section4: overview,
      pagecat,
      flow_name: 'eBrokerage Account Opening',
      flow_step_num: 'Account Review',
      service_name: 'eBrokerage Account Opening',
      service_type: 'Account Services:eBrokerage Account Opening:Non-Financial',
      flow_step: 'step2',
    },
  },
  /** Where the market has its enhanced form. */
  openingEnhanced: pageView(openingReview, { pagecat, flow_step_num: 'STP', flow_name: 'STP eBrokerage' }),
  done: click(withCountryCode(`${onForm}|Application in Review`), 'Done', {
    pagecat,
    ...onFormButton('Brokerage Account Opening'),
  }),
} satisfies Readonly<Record<string, SiteCatalystData>>;

/**
 * In `forms` this is used both ways: `formOpened` is its result for a fixed label, while
 * `declarationOpened` is the function itself and waits for a label.
 */
const formsTapped = (label: string) =>
  click(withCountryCode(`${onForm}|STO Form Upload`), label, { pagecat, cta_clicks: 'click' });

/** The options of a question open. */
export const questionOpened = (question: string): SiteCatalystData => {
  // Serves as both the label and `cta_name`. "Market" gives "Market Chevron", as in
  // `forms.market`.
  const label = `${question} Chevron`;
  return click(withCountryCode(onForm), label, { cta_name: label, cta_clicks: 'click' });
};

/**
 * Shared by `submit`, `sent` and `done` in `forms`, so all three report the same page.
 */
const opened = withCountryCode(`${onForm}|Account Open Successfully`);
const account = 'eBrokerage Account Opening';

/** The application on a form, page by page. */
export const forms = {
  formRead: click(withCountryCode('MobileApp|Lumora|AO PDF'), 'Done', onFormButton('AO PDF:Done')),
  begun: milestone(withCountryCode(onForm), ['transaction', 'start', account], {
    pagecat,
    flow_step_num: 'Brokerage Account Opening',
    flow_name: 'STO eBrokerage',
  }),
  relationship: questionOpened('Select Relationship'),
  market: questionOpened('Market'),
  chosen: click(withCountryCode(onForm), 'Continue', onFormButton('Brokerage Account Opening')),
  upload: click(
    withCountryCode('MobileApp|Lumora|eBrokerage'),
    'Upload',
    onFormButton('Brokerage Account Opening'),
  ),
  formOpened: formsTapped('Account Opening Forms:Tooltip'),
  declarationOpened: formsTapped,
  /** The label begins with a tab. */
  submit: event(opened, ['transaction', 'complete', `\t${account}`], {
    ...onFormButton('Brokerage Account Opening|Account Open Successfully'),
  }),
  sent: milestone(opened, ['transaction', 'complete', account], {
    pagecat,
    flow_step_num: 'Account Open Successfully',
    flow_name: 'STO eBrokerage',
  }),
  done: click(opened, 'complete', { pagecat, ...onFormButton('Brokerage Account Opening') }),
};

/** That he sends his answers. Before he opens an account, three of the names have no underscore. */
export const reviewSent: Readonly<Record<ReviewKind, SiteCatalystData>> = {
  alone: pageView(withCountryCode('MobileApp|Lumora|Brokerage|Trade Now|CAR Successfully Submitted'), {
    pagecat,
    ...onFormButton('Brokerage Account Opening'),
  }),
  form: forms.chosen,
  opening: {
    overwriteData: {
      pageName: `${overview}|Account Review`,
      site_name: 'Investment',
      ctaname: 'Account Review:Submit Application',
      ctatype: 'Button',
      ctaposition: 'Footer',
      cta_clicks: 'click',
      page_inter: 'Account Review:Submit Application|Button|Footer',
    },
    action: `${overview}|Account Review`,
  },
};

/** What he has picked before he opens the account. Only of his highest qualification the label says it, too. */
export const optionsTaken = (titles: readonly string[], qualification?: string): SiteCatalystData => {
  // Titles A and B give "A|B:Select". This goes out in `form_field_list` in either case, so the
  // picks are reported even where the label doesn't name them.
  const taken = `${titles.join('|')}:Select`;
  // With the qualification Q the label becomes "Q:A|B:Select". An empty string counts as none and
  // leaves plain "Select".
  const label = qualification ? `${qualification}:${taken}` : 'Select';
  return event(openingReview, ['interaction', 'radio', label], {
    form_field_list: taken,
    action: openingReview,
  });
};

/** That the customer chooses something there. */
export const reviewTapped = (kind: ReviewKind, label: string, isSingapore: boolean) =>
  kind === 'opening'
    ? click(openingReview, label, { action: openingReview })
    : click(ownReview(isSingapore), label, { pagecat, cta_clicks: 'click' });
