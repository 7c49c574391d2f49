import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const texts = textsIn<typeof content>('postlogin');

export const cardText = texts('bnplada-100');
export const purchaseText = texts('bnplepp-100');
