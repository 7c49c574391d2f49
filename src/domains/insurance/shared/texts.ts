import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const texts = textsIn<typeof content>('postlogin');

/** Of all insurance that is taken out on pages. */
export const coverText = texts('insuranceCover');
/** Of that for which customers enrol. */
export const enrolmentText = texts('insuranceEnrolment');
export const partnerText = texts('partnerCover');
