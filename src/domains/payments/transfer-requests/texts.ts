import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const requestText = textsIn<typeof content>('postlogin')('me2meRequest');
export const consentText = textsIn<typeof content>('postlogin')('me2meConsent');
