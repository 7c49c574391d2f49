import { textsIn } from '#lumora/builders';
import content from './texts/accaao-sow.en.json';

export const wealthText = textsIn('accaao-sow', content)('Sowservicing');
