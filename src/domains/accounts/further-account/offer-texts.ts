/*
 * Binds the offer content to typed texts for the pages and `AccountOffersFdm`.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/acqoffer.en.json';

const textsOf = textsIn('acqoffer', content);

export const text = textsOf('accountOffer');
/** An entry for each segment. */
export const landingText = textsOf('Landingpage');
export const appOfferText = textsOf('Appofferpage');
