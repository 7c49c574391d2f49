import { textsIn } from '#lumora/builders';
import content from './texts/accaao-sow.en.json';

const texts = textsIn('accaao-sow', content);

export const wealthText = texts('Sowservicing');
/** Stands beside the fields, where the market has a form of its own. */
export const wealthFormText = texts('Sowservicing', 'sowFields');
