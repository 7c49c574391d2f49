import { textsIn } from '#lumora/builders';
import type content from './texts/cardwallet.en.json';

const wallet = textsIn<typeof content>('cardwallet');

export const cardsText = wallet('Cards');
export const speedBumpText = wallet('SpeedBump');
export const addedText = wallet('ApplePay_Page100');
