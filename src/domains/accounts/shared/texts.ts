import { textsIn } from '#lumora/builders';
import type content from './texts/accaao-sow.en.json';

export const wealthText = textsIn<typeof content>('accaao-sow')('Sowservicing');
