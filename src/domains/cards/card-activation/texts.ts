import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const postlogin = textsIn<typeof content>('postlogin');

export const text = postlogin('Card_Activation');
export const atmCardText = postlogin('Atm_Card_Activation');
