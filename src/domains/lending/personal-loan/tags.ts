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
} as const;

export const tapped = (road: LoanRoad, page: keyof typeof pages, button: string): SiteCatalystData =>
  cta(`${above[road]}|${pages[page]}`, [button, 'Button', 'Middle']);

export const yesOrNoTapped = (road: LoanRoad, answer: boolean | undefined): SiteCatalystData =>
  tapped(road, 'details', answer ? 'Yes' : 'No');

export const started = (road: LoanRoad): SiteCatalystData => pageView(`${above[road]}|Get Started`);

export const completed = (road: LoanRoad): SiteCatalystData =>
  milestone(`${above[road]}|Confirmation`, ['application', 'complete', 'Personal Loan']);
