import { textsIn } from '#lumora/builders';
import type content from './texts/reportlost.en.json';

export const text = textsIn<typeof content>('reportlost')('suppcard-100');
