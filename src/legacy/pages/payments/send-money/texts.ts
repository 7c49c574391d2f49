import { textsOf } from '#legacy/toolkit/texts';
import english from './texts.json';

/** The market has some of these in a record of its own, where many are empty. */
const ofMarket = Object.entries(window.popMnyContent?.popContent ?? {}).filter(([, text]) => text);

export const texts = textsOf('send-money', { ...english, ...Object.fromEntries(ofMarket) });
