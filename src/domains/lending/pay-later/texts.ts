import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

export const cardText = texts('bnplada-100');
export const purchaseText = texts('bnplepp-100');
