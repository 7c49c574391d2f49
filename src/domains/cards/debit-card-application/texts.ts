/*
 * Hands out the English debit card texts in three groups: application, result and errors.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/debitcard.en.json';

const debitCard = textsIn('debitcard', content);

export const text = debitCard('Applydebitcard_page100');
export const resultText = debitCard('Applydebitcard_page200');
export const errorText = debitCard('Applydebitcard_page300');
