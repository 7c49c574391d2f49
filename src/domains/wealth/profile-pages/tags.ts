/** What analytics hear of an investor's profiles. */
import { cta, click, dataLayer, milestone, pageView, withCountryCode } from '#lumora/builders';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { FlowKind } from './records';
import { codes } from './sections';

/**
 * It ends with a bar, so whatever is appended becomes the next level of the page name: with the
 * flow 'irp', started hands 'MobileApp|Lumora|Investments|Investment Risk Profile' to
 * withCountryCode.
 */
const investments = 'MobileApp|Lumora|Investments|';
/**
 * Keyed by the kinds of flow, so that a flow picks its name by plain indexing. The update names
 * are a copy of this table with kne replaced, which means that a change to irp here reaches both.
 */
const flowNames = { irp: 'Investment Risk Profile', kne: 'Knowledge Assessment Profile' } as const;
/** Who changes a profile is counted under a name with two blanks. */
const updateNames = { ...flowNames, kne: 'Knowledge  Assessment Profile' } as const;

/**
 * The name of the flow goes out three times: at the end of the page name, as the last of the three
 * parts of the milestone, and as flow_name. All come from one lookup, so they can't drift apart.
 */
export const started = (flow: FlowKind) => {
  const flow_name = flowNames[flow];
  return milestone(withCountryCode(investments + flow_name), ['service', 'start', flow_name], { flow_name });
};

/**
 * An update changes the name for kne alone, since irp reads the same in both tables. The name
 * picked goes into the page name and into flow_name alike: view('kne', 'Select Product', true) has
 * the two blanks in both places.
 */
export const view = (flow: FlowKind, page: string, isUpdate = false) => {
  const flow_name = (isUpdate ? updateNames : flowNames)[flow];
  return pageView(withCountryCode(`${investments}${flow_name}|${page}`), { flow_name });
};

/**
 * The keys in brackets are the codes of questions, taken from the sections module, so a code
 * changed there is followed here. A section without an entry is not counted, so a new one stays
 * silent until it gets a line here.
 */
const sections: Readonly<Record<string, string>> = {
  residence: 'Residential Status',
  education: 'Education Background',
  work: 'Employment Status',
  income: 'Source of Income',
  savings: 'Cash Savings and Loans',
  investments: 'Investments Cards & Financial Assets',
  property: 'Real Estate & Loans',
  currencies: 'Select Currencies',
  [codes.objective]: 'Which Statements Describes Investment Objectives',
  [codes.duration]: 'Select Year to Achieve Financial Goals',
  [codes.netWorth]: 'Select Percentage For Liquid Net Worth',
  [codes.expenditure]: 'Select Percentage of Money Invested',
  [codes.risk]: 'Statement Describes Amount of Risk Fluctuation',
  products: 'Select Product',
  [codes.knowledge]: 'Investment K&E',
};

/** Those that are counted. */
export const sectionView = (
  flow: FlowKind,
  section: string,
  { isUpdate, isElaborate }: { readonly isUpdate: boolean; readonly isElaborate: boolean },
) => {
  // It matters only for the products section during an update. In every other case isElaborate has
  // no effect on what is counted.
  const knowledge = isElaborate ? 'Elaborate On Knowledge' : 'Product Knowledge';
  // For 'products', an update yields 'Elaborate On Knowledge' or 'Product Knowledge', while a
  // first profile yields 'Select Product' from the table. The table's type promises a string for
  // any key, but an unlisted section gives undefined, which the next line depends on.
  const page = section === 'products' && isUpdate ? knowledge : sections[section];
  return page === undefined ? undefined : view(flow, page, isUpdate);
};

/**
 * Built once, when the module loads, and not at each use. It therefore has to stand below view and
 * the tables that view reads, as a const can't be used before its own line has run.
 */
export const lowerRating = view('irp', 'Select Lower Rating');

/** Its page has two blanks in the name of the flow. */
export const insufficient = pageView(
  withCountryCode(`${investments}Knowledge  Assessment Profile|Did Not Provide Sufficient Information`),
  { flow_name: flowNames.kne },
);

export const volume = (flow: FlowKind, eventLabel: string, isUpdate: boolean) => {
  // Only irp depends on isUpdate here: it is written in lower case for an update and as in
  // flowNames otherwise. The name for kne is the same lower-case wording in both cases.
  const irp = isUpdate ? 'investment risk profile' : flowNames.irp;
  const name = { irp, kne: 'knowledge and experience' }[flow];
  const pageName = withCountryCode(`${investments}${name}|Elaborate On Knowledge`);
  // During an update the spread of false adds nothing, so action is missing altogether instead of
  // being there as undefined. For a first profile it repeats the page name.
  return click(pageName, eventLabel, { pageName, ...(!isUpdate && { action: pageName }) });
};

/** Counted with the insurance needs of the settings. */
export function needsChosen(needs: string, button: string): SiteCatalystData {
  // For needs 'A,B' and button 'Next' this gives 'Select Insurance Needs:A,B:Next', which is sent
  // as cta_name and again at the head of page_inter, followed by '|Button|Footer'.
  const name = `Select Insurance Needs:${needs}:${button}`;
  return {
    overwriteData: {
      evarPageName: withCountryCode('MobileApp|Lumora|Profile & Settings|Insurance|Select Insurance Needs'),
      site_name: 'Investment',
      cta_name: name,
      cta_type: 'Button',
      cta_position: 'Footer',
      cta_clicks: 'Click',
      page_inter: `${name}|Button|Footer`,
    },
  };
}

export const failure = (flow: FlowKind, title: string, message: string) => {
  // The page name is the same for either flow, so flow_name is what tells them apart. The event
  // name below is built from this one and carries the country code along.
  const pageName = withCountryCode(`${investments}${flowNames.irp}|Unable to Proceed`);
  return pageView(pageName, {
    pageEvent: `${pageName}_e:error-Unable to Proceed`,
    flow_name: flowNames[flow],
    eventCategory: 'error',
    eventAction: title,
    eventlabel: message,
    error_type: title,
    error_message: message,
    error_code: '',
  });
};

const onDesktop = { pageCategory: 'post-login service page' };

/** The scripts of the desktop site listen for it themselves, too. */
export function startOnDesktop(language: string): SiteCatalystData {
  // One object serves both the event and the return value, so a listener that changes the detail
  // changes what the caller gets, too.
  const overwriteData = {
    pageName: 'ae:post-login:lumora:before we start',
    language,
    ...onDesktop,
    eventCategory: 'service',
    eventAction: 'start',
    eventLabel: 'start profiling',
  };
  // Listeners run before dispatchEvent returns, hence before the caller has the data. The event
  // doesn't bubble by default, so an ordinary listener has to sit on the body itself.
  document.body.dispatchEvent(new CustomEvent('adobeEvent', { detail: overwriteData }));
  return { overwriteData };
}

/**
 * Both defaults step in for arguments that are undefined, so customerType and cCSID are then still
 * part of the user, beside the fixed fields.
 */
export const objectivesOnDesktop = (customerType = '', cCSID = '') =>
  dataLayer(
    'ae:post-login:lumora:investment risk profile:questionnaire:investment objectives',
    {
      ...onDesktop,
      user: {
        customerType,
        loginStatus: 'customer',
        audienceManagerID: '',
        cCSID,
        adobeID: '',
        authState: '',
      },
    },
    {
      selfService: {
        serviceName: 'investment services',
        subServiceName: 'investment services:investment risk profile',
        serviceType: 'investment',
        selfServCompDetail: '',
      },
    },
  );

/** What follows is told of buttons, by names of their own. */
const tap = (eVarPageName: string, cta_name: string, more?: SiteCatalystData['overwriteData']) => ({
  overwriteData: {
    eVarPageName,
    site_name: 'Insurance',
    cta_name,
    cta_type: 'Button',
    cta_position: 'Footer',
    cta_clicks: 'Click',
    page_inter: `${cta_name}|Button|Footer`,
    ...more,
  },
});

/**
 * Shared by the name of the button and the action, so that the two agree: both page_inter and
 * action come out as 'Financial Goals:Done|Button|Footer'.
 */
const goals = 'Financial Goals:Done';
/**
 * The answer travels as form_fields inside overwriteData, where tap spreads it last, while action
 * stands beside overwriteData and not in it.
 */
export const goalsDone = (answer: string): SiteCatalystData => ({
  ...tap('MobileApp|Lumora|Investment Risk Profile Review|Risk Capacity|Financial Goals', goals, {
    form_fields: `Financial Goals:${answer}`,
  }),
  action: `${goals}|Button|Footer`,
});

export const bothProfilesRead = tap(
  'MobileApp|Lumora|Investment and insurance profile',
  'Investment and insurance profile:Ok got it',
);

export const needsDone = tap(
  'MobileApp|Lumora|Financial Needs Analysis Detail',
  'Financial Needs Analysis Detail:Ok got it',
);

/**
 * Serves as the page name and as the action for both answers to the invitation; only the name of
 * the button differs between them.
 */
const protection = 'MobileApp|Lumora|Current Investment Risk Profile|Update Protection Needs';
const onInvitation = (name: string) =>
  cta(protection, [`Update Protection Needs:${name}`, 'Button', 'Footer'], {
    site_name: 'Investment',
    cta_clicks: 'Click',
    action: protection,
  });

/**
 * Its button is counted as 'Update Protection Needs:Yes, update now'. Like the one below, it is a
 * finished value, not a function to call.
 */
export const protectNow = onInvitation('Yes, update now');
export const protectLater = onInvitation('No maybe later');
