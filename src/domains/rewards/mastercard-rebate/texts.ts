/*
 * Only the type of the text file is imported: keys are checked, but no words are bundled from
 * here.
 */
import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const texts = textsIn<typeof content>('postlogin');
export const text = texts('mastercardRebate');
export const tagging = texts('MastercardTagging');
