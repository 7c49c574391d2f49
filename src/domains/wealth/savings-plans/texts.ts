import { textsIn } from '#lumora/builders';
import type content from './texts/savings-plans.en.json';

export const text = textsIn<typeof content>('savings-plans')('savingsPlans');
