import { textsIn } from '#lumora/builders';
import content from './texts/savings-plans.en.json';

export const text = textsIn('savings-plans', content)('savingsPlans');
