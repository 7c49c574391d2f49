import { textsIn } from '#lumora/builders';
import wealthContent from './texts/krqaccountopening.en.json';
import content from './texts/qjvaccountopening.en.json';

const page = textsIn('qjvaccountopening', content);

export const text = page('QjvAccountOpening');
export const questionText = page('QjvAccountOpening', 'cannabisQuestion');
/** For customers of the digital wealth segment. */
export const wealthOfferText = textsIn('krqaccountopening', wealthContent)('KRQAccountOpening', 'OfferPage');
