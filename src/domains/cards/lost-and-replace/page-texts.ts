/*
 * Splits the English texts into one group for each `Reportlostcard` key, from which the pages take
 * their titles, labels and messages.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/reportlost.en.json';

const texts = textsIn('reportlost', content);

export const reportText = texts('Reportlostcard-100');
export const choiceText = texts('Reportlostcard-200');
export const addressText = texts('Reportlostcard-300');
export const replaceText = texts('Reportlostcard-400');
export const orderedText = texts('Reportlostcard-500');
export const unableText = texts('Reportlostcard-101');
export const deniedText = texts('Reportlostcard-102');
