import { textsIn } from '#lumora/builders';
import content from './texts/autopay.en.json';

const textsOf = textsIn('autopay', content);

export const text = textsOf('autopay');

/** What screen readers call the way out of each page. The market's rules may name other texts of the same section. */
export const spokenText = {
  add: textsOf('autopay', 'Lvq_AutoPaySetup_200'),
  sources: textsOf('autopay', 'Lvq_AutoPaySetup_SOf_210'),
  review: textsOf('autopay', 'lvq_AutoPaySetup_600'),
  banks: textsOf('autopay', 'Lvq_AutoPaySetup_Bank'),
  merchants: textsOf('autopay', 'Lvq_AutoPaySetup_Merchant'),
  calendar: textsOf('autopay', 'Lvq_AutoPaySetup_Calendar'),
};
