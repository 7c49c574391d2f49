import { textsIn } from '#lumora/builders';
import type content from './texts/rewards.en.json';

/** The same texts as those of `loadTexts`, for design-system pages. */
const texts = textsIn<typeof content>('rewards');
export const earnedText = texts('earned');
export const usesText = texts('uses');
export const moneyBackText = texts('moneyBack');
