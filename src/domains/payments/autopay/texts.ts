import { textsIn } from '#lumora/builders';
import content from './texts/autopay.en.json';

export const text = textsIn('autopay', content)('autopay');
