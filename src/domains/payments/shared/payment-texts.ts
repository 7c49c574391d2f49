import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const paymentText = textsIn<typeof content>('postlogin')('payFromAccount');
