/*
 * Builds the analytics tags of the questionnaire, as milestones for steps and clicks and as page
 * views for pages. The page names extend one prefix, so the country code is applied once, there.
 */
import { milestone, pageView, withCountryCode } from '#lumora/builders';

const flow_name = 'Fact Find Questionnaire';
const questionnaire = withCountryCode(`MobileApp|Lumora|Insurance|${flow_name}`);
const otherPolicies = `${questionnaire}|Other Insurance Policies`;
const saved = `${questionnaire}|Profile Successfully Saved`;

/**
 * Start and completion share flow_name, which ties the two ends of the flow together.
 */
export const landing = milestone(questionnaire, ['service', 'start', flow_name], { flow_name });
export const submitted = milestone(saved, ['service', 'complete', flow_name], { flow_name });
export const renewal = pageView(`${questionnaire}|Renew Profile With Existing Details`, { flow_name });
/**
 * `button` goes into the tag as it is passed.
 */
export const addPolicy = (button: string) => milestone(otherPolicies, ['interaction', 'click', button]);

/** Of the sections that are counted. */
export const sections: Readonly<Record<string, ReturnType<typeof pageView>>> = {
  policies: pageView(otherPolicies, { flow_name }),
  income: pageView(`${questionnaire}|Annual Income & Expenses`, { flow_name }),
};
