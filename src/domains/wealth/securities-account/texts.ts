import { textsIn } from '#lumora/builders';
import type content from './texts/onboarding.en.json';

export const text = textsIn<typeof content>('onboarding')('securitiesAccount');
