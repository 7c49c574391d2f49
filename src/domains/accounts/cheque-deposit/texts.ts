import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const page = textsIn<typeof content>('postlogin');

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
