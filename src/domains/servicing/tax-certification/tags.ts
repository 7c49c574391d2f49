/** What analytics hear of the form. */
import { click, milestone, pageView, withCountryCode } from '#lumora/builders';

/**
 * This name and `pagecat` are also the keys under which the values are sent, so renaming either
 * changes the data.
 */
const flow_name = 'CRS Self Certification';
const pagecat = 'wesl account services';
const purpose = 'MobileApp|Lumora|Purpose of Filling CRS Form';

/**
 * Each path starts with `purpose`, which is a page itself, so a change to it moves them all.
 */
const pages = {
  purpose,
  verify: `${purpose}|Verify Details`,
  updateAddress: `${purpose}|Verify Details|Update Address`,
  countryOfBirth: `${purpose}|Verify Details|Country of Birth Overlay`,
  declaration: `${purpose}|Tax Declaration`,
  residences: `${purpose}|Taxation Details`,
  explanation: `${purpose}|Reasonable Explanation`,
  skip: `${purpose}|Reasonable Explanation|Skip RE Form`,
  acknowledgement: `${purpose}|Declarations & Acknowledgement`,
  done: `${purpose}|CRS Self Certification Submitted`,
} as const;

type Page = keyof typeof pages;

/**
 * The path with the country code serves twice, as the name of the view and as `action` in its
 * data.
 */
export function viewOf(page: Page) {
  const action = withCountryCode(pages[page]);
  return pageView(action, { pagecat, flow_name, action });
}

/** Of the pages on which the form starts and is completed. */
export function serviceOf(page: Page, what: 'start' | 'complete') {
  const action = withCountryCode(pages[page]);
  return milestone(action, ['service', what, flow_name], { pagecat, flow_name, action });
}

/**
 * Unlike a view, a click sends neither `pagecat` nor `flow_name`.
 */
export function clickOn(page: Page, label: string) {
  const action = withCountryCode(pages[page]);
  return click(action, label, { action });
}
