import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const payOutText = textsIn('postlogin', content)('loanPayOut');
export const loanText = textsIn('postlogin', content)('loan');
