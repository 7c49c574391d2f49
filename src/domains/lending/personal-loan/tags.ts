/** What the bank's analytics hear of the roads to a personal loan. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, milestone, pageView } from '#lumora/builders';

export type LoanRoad = 'uplxsell' | 'upltopup';

const above = {
  uplxsell: 'MobileApp|Lumora|Loans|Personal Loan',
  upltopup: 'MobileApp|Lumora|Loans|Personal Loan Top Up',
} as const;

const pages = {
  details: 'Personal Details',
  amount: 'Loan Amount',
  review: 'Review and Confirm',
  income: 'Proof of Income',
  error: 'Error',
  proceedError: 'Unable to Proceed',
} as const;

export type TaggedPage = keyof typeof pages;

export const tapped = (road: LoanRoad, page: TaggedPage, button: string): SiteCatalystData =>
  cta(`${above[road]}|${pages[page]}`, [button, 'Button', 'Middle']);

/** The page, and what is done there, as the market's rules name them. */
const places = {
  details: ['page170', 'action'],
  amount: ['page200', 'action1'],
  review: ['page600', 'action1'],
  income: ['page610', 'action'],
  error: ['page900-error', 'action'],
  /** The bank itself has said no. */
  proceedError: ['page900-error', 'action'],
} as const;

/** By page and by what is done there: whether the analytics want to hear of it. */
export interface TagSwitches {
  readonly [page: string]: Readonly<Record<string, unknown>> | undefined;
  /** What they hear instead where the bank itself has said no. */
  readonly page900error?: { readonly action1?: SiteCatalystData['overwriteData'] };
}

/** Nothing where the market's rules don't ask for it. */
export function newLoanTapped(
  switches: TagSwitches | undefined,
  page: TaggedPage,
  button: string,
): SiteCatalystData | undefined {
  const [place, action] = places[page];
  if (!switches?.[place]?.[action]) return undefined;
  const usual = tapped('uplxsell', page, button);
  const own = page === 'proceedError' ? switches.page900error?.action1 : undefined;
  return { ...usual, overwriteData: own ?? usual.overwriteData };
}

export const started = (road: LoanRoad): SiteCatalystData => pageView(`${above[road]}|Get Started`);

export const completed = (road: LoanRoad): SiteCatalystData =>
  milestone(`${above[road]}|Confirmation`, ['application', 'complete', 'Personal Loan']);
