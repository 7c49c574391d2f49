import { textsIn } from '#lumora/builders';
import content from './texts/iads.en.json';

const iads = textsIn('iads', content);

export const text = iads('iadsConsentStatus');
export const linkText = iads('linkBank');
