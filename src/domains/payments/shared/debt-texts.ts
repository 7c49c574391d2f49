import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const debtText = textsIn<typeof content>('postlogin')('payDebt');
