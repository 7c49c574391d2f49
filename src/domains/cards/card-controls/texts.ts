import { textsIn } from '#lumora/builders';
import type content from './texts/cardcontrols.en.json';

const controls = textsIn<typeof content>('cardcontrols');

export const cardText = controls('Card');
export const lockText = controls('Lock');
export const overseasText = controls('Overseas');
export const tokensText = controls('Tokens');
export const merchantsText = controls('Merchants');
