/*
 * Builds the analytics tags for the risk profile and what surrounds it: page views, taps and the
 * two age warnings. The fixed views and the two needs-analysis taps go through addTags as the
 * module loads. The other tags are made from them or by click, which gives a tap its common shape
 * and returns the tag together with its label. The age functions start from the same parts and
 * replace or add what differs by warning code.
 */
import type { Tag } from '#core/analytics/analytics-engine';
import { addTags } from '#core/analytics/app-constants';

const place = 'MobileApp|R47|KRQ|Investment|Risk Profile';
/**
 * Both values end in a bar with nothing after it, whereas page names put their own last part
 * behind the bar.
 */
const sections = { site_section4: 'MobileApp|R47|KRQ|Investments|', site_section5: `${place}|` };
/**
 * Spread first in the risk profile views, so that each view can add to it or override a field.
 */
const renewal = {
  ...sections,
  site_name: 'Investment Risk Profile',
  flow_name: 'KRQ IRP',
  service_name: 'Investment',
  service_type: 'Investment:IRP:Financial',
};
const agePlace = 'MobileApp|R47 Core|KRQ|Investment Profile';
/**
 * Serves twice: as the fifth section of the age drawer, and as the stem of the sixth section in
 * ageView.
 */
const ageSection = `${agePlace}|Review and Confirm`;

export const views = addTags({
  'investemnt-profiling-100-krq': {
    pageName: 'MobileApp|R47|KRQ|Investment Profile',
    site_name: 'Investment',
    flow_name: 'Knowledge and Experience',
    flow_step_num: 'Investment Profile',
  },
  'risk-profile-ques-krq': {
    ...renewal,
    pageName: `${place}|Talk about money`,
    flow_step_num: 'Talk about money',
    self_serv: 'start',
  },
  'risk-profile-600-krq': {
    ...renewal,
    pageName: `${place}|Review and Confirm`,
    flow_step_num: 'Review and Confirm',
    flow_step: 'step8',
  },
  'risk-profile-600-krq-btmsheet': {
    ...sections,
    site_name: 'Investment',
    flow_name: 'Knowledge and Experience',
    drawer_direction: 'Bottom',
  },
  riskProfile600AgeDrawerKRQ: {
    pageName: agePlace,
    site_name: 'Investment',
    site_section4: agePlace,
    site_section5: ageSection,
    flow_name: 'Investment Profile',
  },
});

/** Of a sheet over the review. */
export const sheetView = (
  sheet: 'Are you sure' | 'Befor you proceed',
  flow_step_num: string = sheet,
): Tag => ({
  ...views['risk-profile-600-krq-btmsheet'],
  pageName: `${place}|${sheet}`,
  flow_step_num,
});

/**
 * The label repeats a text that the tag also holds: page_inter from click, eventLabel from
 * ageClick.
 */
type Click = readonly [Tag, label: string];

function click(
  evarPageName: string,
  site_name: string,
  cta_name: string,
  cta_type: 'Button' | 'Link',
  cta_position: 'Header' | 'Middle' | 'Footer',
): Click {
  // One colon at the end is cut here only, while cta_name keeps it: 'Befor you proceed:Proceed:'
  // gives 'Befor you proceed:Proceed|Button|Footer'.
  const page_inter = `${cta_name.replace(/:$/, '')}|${cta_type}|${cta_position}`;
  const cta = { cta_name, cta_type, cta_position, cta_clicks: 'click' };
  return [{ evarPageName, site_name, ...cta, page_inter }, page_inter];
}

const settings = 'MobileApp|R47|KRQ|Investment|Settings|Investment Profile';

/**
 * Takes the tag alone and drops the label, since addTags is given tags by name.
 */
const needsClick = (choice: string): Tag =>
  click(settings, 'Investment', `Financial Needs Analysis:${choice}`, 'Button', 'Footer')[0];

export const needsTags = addTags({
  riskProfileFNAUpdate: needsClick('Update Now'),
  riskProfileFNACancel: needsClick('Update Later'),
});

export const clicks = {
  // 'Risk Profile' gives the label 'Investment Profile:Update:Risk Profile|Link|Header'.
  update: (section: 'Risk Profile' | 'Knowledge and Experience') =>
    click(settings, 'Investment', `Investment Profile:Update:${section}`, 'Link', 'Header'),
  question: (label: string) =>
    click(
      `${place}|Review and Confirm`,
      'Investment Risk Profile',
      `Review and Confirm:Update:${label}`,
      'Button',
      'Middle',
    ),
  proceed: click(
    `${place}|Befor you proceed`,
    'Investment Risk Profile',
    'Befor you proceed:Proceed:',
    'Button',
    'Footer',
  ),
  productsBack: click(`${place}|Product Knowledge`, 'Investment', 'Product Knowledge:Back', 'Link', 'Header'),
  productsNext: click(
    'MobileApp|Lumora|Castavel|Financial Readiness|Challenges|Knowledge n Experience',
    'Credit Card',
    'Knowledge n Experience:Next',
    'Button',
    'Footer',
  ),
};

/** By the code of the warning. */
const ageSheets: Readonly<Record<string, string>> = {
  2: 'Age Threshold Disclaimer',
  3: 'Age Range Disclaimer',
};

/**
 * Code '2' gives a page name ending in 'Investment Profile|Age Threshold Disclaimer', and a sixth
 * section with 'Review and Confirm' before that name. A code outside the table gives an empty
 * name.
 */
export function ageView(code: string): Tag {
  const name = ageSheets[code] ?? '';
  const pageName = `${agePlace}|${name}`;
  return {
    ...views.riskProfile600AgeDrawerKRQ,
    pageName,
    pageEvent: pageName,
    site_section6: `${ageSection}|${name}`,
    flow_step_num: name,
  };
}

export function ageClick(code: string, control: 'Proceed' | 'Cancel'): Click {
  const name = ageSheets[code] ?? '';
  const evarPageName = `${agePlace}|${name}`;
  const eventLabel = `KRQ:${name}:${control}`;
  const [tag] = click(evarPageName, 'Investment', eventLabel, 'Button', 'Footer');
  const pageEvent = `${evarPageName}_e:interaction-click`;
  // The label returned is eventLabel, not the page_inter from click, which stays in the tag. For
  // code '3' and 'Cancel' it is 'KRQ:Age Range Disclaimer:Cancel', without '|Button|Footer'.
  return [{ ...tag, pageEvent, eventCategory: 'interaction', eventAction: 'click', eventLabel }, eventLabel];
}
