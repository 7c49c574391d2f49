import { textsIn } from '#lumora/builders';
import content from './texts/iads.en.json';

const iads = textsIn('iads', content);

export const text = iads('iadsConsentStatus');
export const linkText = iads('linkBank');
export const renewedText = iads('renewConsentSuccessDrawer');
/** The banks that customers can link, where a rule switches each on. */
export const banksText = iads('iadsList');
