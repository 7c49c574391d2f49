/*
 * Picks the two groups of texts that pages and providers share.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const depositText = texts('deposits');
export const paperText = texts('paperStatements');
