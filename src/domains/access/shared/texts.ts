import { textsIn } from '#lumora/builders';
import content from './texts/signon.en.json';

const page = textsIn('signon', content);

export const proofText = page('Card_Proof');
export const passwordText = page('New_Password');
