/*
 * Gives the pages their wording: general texts from one JSON file, and those of three single
 * screens from another.
 */
import { textsIn } from '#lumora/builders';
import headings from './texts/lvq-pcli.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('pcliPages');

const page = textsIn('lvq-pcli', headings);

export const limitText = page('pcli-110');
export const workText = page('pcli-200');
export const documentTypeText = page('pcli-305');
