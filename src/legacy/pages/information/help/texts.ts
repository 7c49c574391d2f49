/*
 * Offers the help texts under one name, based on the English ones.
 */
import { textsOf } from '#legacy/toolkit/texts';
import english from './texts.json';

export const texts = textsOf('help', english);
