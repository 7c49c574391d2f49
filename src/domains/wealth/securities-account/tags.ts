/** What the bank's analytics hear of securities accounts. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { click, cta, milestone, pageView, withCountryCode } from '#lumora/builders';
import type { PendingDocument } from './securities-accounts';

const opening = 'MobileApp|Lumora|Securities Account';

const tapped = (
  page: string,
  [name, type, place]: readonly [name: string, type: string, place: string],
  form_fields: string,
): SiteCatalystData => {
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

export const marketsTaken = (markets: string) =>
  tapped(
    'Open Your Account',
    ['Open Your Account:Next', 'Link', 'Middle'],
    `Select Securities Market:${markets}`,
  );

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

export const investorShown = (isWealth: boolean) =>
  formShown('More Details', 'More Details', 'step3', isWealth);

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

const overview = 'MobileApp|Lumora|Wealth Analysis:Overview|Brokerage Account Opening';

export const marketsAdded = (markets: string) =>
  cta(withCountryCode(`${overview}|Additional Markets`), [
    `Additional Markets:${markets}:Select`,
    'Button',
    'Footer',
  ]);

const tap = (page: string, label: string, action = label) => click(`${overview}|${page}`, label, { action });

/** Of the pages on which the road ends. */
export const endings = {
  trade: tap('Account Open Successfully', 'Go to Brokerage'),
  leave: tap('Account Open Successfully', 'Back to Dashboard'),
  leaveWaiting: tap('Application in Review', 'Back to Dashboard'),
};

const documents: Readonly<Record<PendingDocument, SiteCatalystData>> = {
  PASSPORT: tap('Pending Document Overlay', 'Passport Upload:Complete', 'Passport Upload'),
  W8BEN: tap('Pending Document Overlay', 'US Tax Declaration:Complete', 'US Tax Declaration'),
  CRS: tap('Pending Document Overlay', 'CRS Self-Certification:Complete', 'CRS Self-Certification'),
};

export const documentBrought = (document: PendingDocument) => documents[document];

const review = withCountryCode('MobileApp|Lumora|Brokerage Account Opening|Account Review');

const reviewShown = (pageName: string, flow_name: string) =>
  pageView(pageName, { pagecat: 'wesl account services', flow_step_num: 'Account Review', flow_name });

/** The questions about his experience: by themselves, or before he opens the account. */
export const reviews = {
  alone: reviewShown(review, 'Standalone CAR'),
  before: reviewShown(`${overview}|Account Review`, 'eBrokerage Account Opening'),
  submit: cta(`${overview}|Account Review`, ['Account Review:Submit Application', 'Button', 'Footer']),
  sent: milestone(
    withCountryCode('MobileApp|Lumora|Brokerage|Trade Now|CAR Successfully Submitted'),
    ['transaction', 'complete', 'Customer Account Review'],
    { pagecat: 'wesl account services', flow_name: 'Standalone CAR' },
  ),
  done: click(withCountryCode('MobileApp|Lumora|Brokerage Account Opening|Application in Review'), 'Done'),
};

/** That the customer chooses something there. */
export const reviewTapped = (label: string) => click(review, label, { pagecat: 'wesl account services' });
