import { textsIn } from '#lumora/builders';
import content from './texts/factFind.en.json';

export const text = textsIn('factFind', content)('factFindContent');
