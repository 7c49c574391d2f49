import { textsIn } from '#lumora/builders';
import wealthContent from './texts/krqaccountopening.en.json';
import content from './texts/qjvaccountopening.en.json';

export const text = textsIn('qjvaccountopening', content)('QjvAccountOpening');
/** For customers of the digital wealth segment. */
export const wealthOfferText = textsIn('krqaccountopening', wealthContent)('KRQAccountOpening');
