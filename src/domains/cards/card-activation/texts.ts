import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const postlogin = textsIn('postlogin', content);

export const text = postlogin('Card_Activation');
export const atmCardText = postlogin('Atm_Card_Activation');
