/** What analytics hear of the reports on a customer's portfolios. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { withCountryCode } from '#lumora/builders';

const overview = 'MobileApp|Lumora|Wealth Analysis:Overview';
const list = `${overview}|Fernhollow Reports`;

/**
 * Builds what is sent for one tap. The page name with its country code serves both as evarPageName
 * and as the action, while page_inter joins the name, the type and the position, as in "Important
 * Notice:Okay|Button|Footer".
 */
const tapped = (page: string, name: string, position: 'Middle' | 'Footer'): SiteCatalystData => {
  const pageName = withCountryCode(page);
  return {
    overwriteData: {
      evarPageName: pageName,
      site_name: 'Investment',
      cta_name: name,
      cta_type: 'Button',
      cta_position: position,
      cta_clicks: 'Click',
      page_inter: `${name}|Button|${position}`,
    },
    action: pageName,
  };
};

/** The bank's analytics know these names with blanks at which no line breaks. */
const unbroken = (words: string): string => words.replaceAll(' ', '\u00a0');

/**
 * For names that need the unbroken blanks; those passed to tapped directly keep plain ones. The
 * two look alike but are different strings, so moving an entry of clicks from one to the other
 * changes the name under which it is sent.
 */
const unbrokenTap = (page: string, name: string, position: 'Middle' | 'Footer' = 'Footer') =>
  tapped(unbroken(page), unbroken(name), position);

/** On the pages that lead to the reports. */
export const clicksOnReports = {
  analysis: unbrokenTap(overview, 'Wealth Analysis:Overview:Fernhollow Report', 'Middle'),
  portfolio: unbrokenTap(
    'MobileApp|Lumora|Portfolio Analysis',
    'Portfolio Analysis:Fernhollow Report',
    'Middle',
  ),
} as const;

export const clicks = {
  proceed: unbrokenTap(`${overview}|Before You Proceed`, 'Before You Proceed:Okay,proceed'),
  report: tapped(list, 'Fernhollow Reports:PDF Clicked', 'Middle'),
  newReport: tapped(list, 'Fernhollow Reports:Generate New Report', 'Footer'),
  noticeRead: tapped(`${list}|Important Notice`, 'Important Notice:Okay', 'Footer'),
  noticeLeft: tapped(`${list}|Important Notice`, 'Important Notice:Cancel', 'Footer'),
  generate: unbrokenTap(`${list}|Generate New Report`, 'Generate New Report:Generate Report'),
  cancel: unbrokenTap(`${list}|Generate New Report`, 'Generate New Report:Cancel'),
} as const;

/**
 * Unlike the other taps, this one sends its own site_name, which wins because it comes after the
 * spread. Its action is the same text as page_inter instead of the page name.
 */
export function requestedClick(label: string): SiteCatalystData {
  const { overwriteData } = tapped(
    `${list}|Report Set Up Success`,
    `Report Set Up Success:${label}`,
    'Footer',
  );
  return {
    overwriteData: { ...overwriteData, site_name: 'Investments' },
    action: `Report Set Up Success:${label}|Button|Footer`,
  };
}
