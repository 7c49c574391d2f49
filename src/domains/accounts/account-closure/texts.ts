import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);

export const text = page('accountClosure');
export const reasonsText = page('AcctClosure_Listofreason_250');
