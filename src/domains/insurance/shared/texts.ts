import { textsIn } from '#lumora/builders';
import healthPlan from './texts/insurance.en.json';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

/** Of all insurance that is taken out on pages. */
export const coverText = texts('insuranceCover');
/** Of that for which customers enrol. */
export const enrolmentText = texts('insuranceEnrolment');
export const partnerText = texts('partnerCover');

/** Of the talk about the health plan, and of the ways to it. */
export const adviceText = textsIn('insurance', healthPlan)('insuranceContent', 'get_insurance_advice');
