import { textsIn } from '#lumora/builders';
import type content from './texts/pfmsetting.en.json';

const textOf = textsIn<typeof content>('pfmsetting');

export const text = textOf('pfmSetting');
export const categoriesText = textOf('pfmCategoryListSearch');
