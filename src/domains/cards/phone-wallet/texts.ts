import { textsIn } from '#lumora/builders';
import content from './texts/cardwallet.en.json';

const wallet = textsIn('cardwallet', content);

export const cardsText = wallet('Cards');
export const speedBumpText = wallet('SpeedBump');
export const addedText = wallet('ApplePay_Page100');
