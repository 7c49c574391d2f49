/*
 * Binds the `pfmsetting` content and exposes two of its sections as texts.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/pfmsetting.en.json';

const textOf = textsIn('pfmsetting', content);

export const text = textOf('pfmSetting');
export const categoriesText = textOf('pfmCategoryListSearch');
