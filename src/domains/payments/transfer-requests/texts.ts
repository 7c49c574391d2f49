import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const requestText = textsIn('postlogin', content)('me2meRequest');
export const consentText = textsIn('postlogin', content)('me2meConsent');
