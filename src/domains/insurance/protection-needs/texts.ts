import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';
import sgfna from './texts/sgfna.en.json';

export const text = textsIn('postlogin', content)('protectionNeeds');

const texts = textsIn('sgfna', sgfna);

/** Of the sheets in which he chooses, and of their buttons wherever they stand. */
export const sheetText = texts('sgfnaContent', 'insuranceNeeds');
export const failureText = texts('sgfnaContent', 'speakWithUs');
