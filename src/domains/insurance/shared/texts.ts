import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

/** Of all insurance that is taken out on pages. */
export const coverText = texts('insuranceCover');
/** Of that for which customers enrol. */
export const enrolmentText = texts('insuranceEnrolment');
export const partnerText = texts('partnerCover');
