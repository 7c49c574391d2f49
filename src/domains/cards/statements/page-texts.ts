import { textsIn } from '#lumora/builders';
import type content from './texts/card-statements.en.json';

const texts = textsIn<typeof content>('card-statements');
export const listText = texts('stmt100');
export const detailText = texts('stmt200');
export const remainingText = texts('dashboard105');
