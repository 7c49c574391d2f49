/*
 * Ties the policy screens to their texts, loaded by block name.
 */
import { textsOf } from '#core/controls/page-texts';
import content from './texts/insurance.en.json';

/**
 * Derived from the content, so a key missing there fails to compile.
 */
export type Texts = (typeof content)['PolicyDetails_100'];

export const loadTexts = textsOf('insurance', content);
