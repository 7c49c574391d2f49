import { textsIn } from '#lumora/builders';
import type digitalCard from '../shared/texts/postlogin.en.json';
import type content from './texts/cardcontrols.en.json';

const controls = textsIn<typeof content>('cardcontrols');

export const cardText = controls('Card');
export const lockText = controls('Lock');
export const overseasText = controls('Overseas');
export const tokensText = controls('Tokens');
export const merchantsText = controls('Merchants');
export const digitalCardText = textsIn<typeof digitalCard>('postlogin')('flashDcDigitalCard');
