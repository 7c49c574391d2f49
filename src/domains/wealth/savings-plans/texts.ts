import { textsIn } from '#lumora/builders';
import content from './texts/mutualfundv2.en.json';

export const text = textsIn('mutualfundv2', content)('RSP');
