import { textsIn } from '#lumora/builders';
import type content from './texts/debitcard.en.json';

const debitCard = textsIn<typeof content>('debitcard');

export const text = debitCard('Applydebitcard_page100');
export const resultText = debitCard('Applydebitcard_page200');
export const errorText = debitCard('Applydebitcard_page300');
