import { textsIn } from '#lumora/builders';
import digitalCard from '../shared/texts/postlogin.en.json';
import content from './texts/cardcontrols.en.json';

const controls = textsIn('cardcontrols', content);

export const cardText = controls('Card');
export const lockText = controls('Lock');
export const overseasText = controls('Overseas');
export const tokensText = controls('Tokens');
export const merchantsText = controls('Merchants');
export const digitalCardText = textsIn('postlogin', digitalCard)('flashDcDigitalCard');
