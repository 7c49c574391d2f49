/*
 * Gives the questionnaire's texts and their type from the same JSON key.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/factFind.en.json';

export type FactFindTexts = (typeof content)['factFindContent'];

export const text = textsIn('factFind', content)('factFindContent');
