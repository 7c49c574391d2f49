import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

export const payOutText = textsIn<typeof content>('postlogin')('loanPayOut');
export const loanText = textsIn<typeof content>('postlogin')('loan');
