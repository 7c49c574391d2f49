import { textsIn } from '#lumora/builders';
import type wealthContent from './texts/krqaccountopening.en.json';
import type content from './texts/qjvaccountopening.en.json';

export const text = textsIn<typeof content>('qjvaccountopening')('QjvAccountOpening');
/** For customers of the digital wealth segment. */
export const wealthOfferText = textsIn<typeof wealthContent>('krqaccountopening')('KRQAccountOpening');
