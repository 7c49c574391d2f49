import { textsIn } from '#lumora/builders';
import manageContent from './texts/managePayNow.en.json';
import content from './texts/paynow.en.json';

const registration = textsIn('paynow', content);
const manage = textsIn('managePayNow', manageContent);

/** How a number is linked, and why it isn't. */
export const linkText = registration('JrSA_PayNowRegistration_action_200');
export const spokenText = registration('JrSA_PayNowRegistration_Accessibility');
export const errorText = registration('JrSA_PayNowRegistration_Confirmation_700');
/** For whoever has linked none. */
export const firstText = manage('lvq_pg_managePayNow_100');
export const text = manage('lvq_pg_managePayNow_200');
