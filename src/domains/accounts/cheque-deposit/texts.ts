/*
 * Gathers the `postlogin` sections for the cheque deposit under short names, which its pages and
 * its provider share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const text = {
  terms: page('Mcd_TC'),
  faq: page('Mcd_FAQ'),
  reminder: page('Mcd_Reminder'),
  input: page('Mcd_InputPage'),
  pictures: page('Mcd_Pictures'),
  confirm: page('Mcd_Confirm'),
  history: page('Mcd_History'),
  notEligible: page('Mcd_Eligibility_Error'),
};
