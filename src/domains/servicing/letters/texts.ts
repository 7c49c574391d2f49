/*
 * Picks the three text groups of the letters pages from one JSON file.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/letters.en.json';

const textOf = textsIn('letters', content);

export const listText = textOf('Letters_List');
export const detailsText = textOf('Letter_Validation_Details');
export const errorText = textOf('Letters_Error');
