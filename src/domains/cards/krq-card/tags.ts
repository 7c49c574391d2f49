/** What the bank's analytics hear of the application for the card of digital wealth. */
export type PageRecord = Readonly<Record<string, string>>;

const card = 'MobileApp|Lumora|KRQ Credit Card';

const siteCatalystPages = {
  LANDING: `${card}|Landing`,
  TC: `${card}|Key Fact Statement and TnC`,
  SUMMARY: `${card}|Summary and Declaration`,
  SUCCESS: `${card}|Confirmation`,
} as const;

const form = { form_name: 'Lumora KRQ Credit Card Form', product_name: 'Zorv Krq Card' };
const bottom = { drawer_direction: 'bottom' };

/** What each step adds to the record of those before. */
export const steps = {
  landing: {
    ...form,
    ...bottom,
    pageName: siteCatalystPages.LANDING,
    application_step: 'start',
    flow_step_num: 'Landing Screen',
  },
  terms: {
    ...form,
    ...bottom,
    pageName: siteCatalystPages.TC,
    flow_step_num: 'Key Fact Statement and TnC',
    flow_step: 'step2',
  },
  summary: {
    ...form,
    ...bottom,
    pageName: siteCatalystPages.SUMMARY,
    flow_step_num: 'Summary and Declaration',
    flow_step: 'step3',
  },
  success: {
    ...form,
    pageName: siteCatalystPages.SUCCESS,
    flow_step_num: 'Confirmation',
    application_step: 'complete',
  },
} as const satisfies Readonly<Record<string, PageRecord>>;
