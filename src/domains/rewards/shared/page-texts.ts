import { textsIn } from '#lumora/builders';
import content from './texts/rewards.en.json';

/** What all ways to spend points have in common, for design-system pages. */
const texts = textsIn('rewards', content);
export const earnedText = texts('earned');
export const usesText = texts('uses');
export const moneyBackText = texts('moneyBack');
