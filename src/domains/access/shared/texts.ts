import { textsIn } from '#lumora/builders';
import type content from './texts/signon.en.json';

const page = textsIn<typeof content>('signon');

export const proofText = page('Card_Proof');
export const passwordText = page('New_Password');
