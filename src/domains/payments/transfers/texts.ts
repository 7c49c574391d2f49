import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const landingText = textsIn<typeof content>('postlogin')('paymentLanding');
export const text = textsIn<typeof content>('postlogin')('transfer');
