import { textsIn } from '#lumora/builders';
import account from './texts/bnpl.en.json';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

export const cardText = texts('bnplada-100');
export const purchaseText = texts('bnplepp-100');
/** Of the card's account, and of the one that repays it. */
export const accountText = textsIn('bnpl', account)('bnpl-bsb-detail');
