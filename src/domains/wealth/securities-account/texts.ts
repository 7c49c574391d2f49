import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import content from './texts/onboarding.en.json';
import screens from './texts/securities-account.en.json';

const texts = textsIn('onboarding', content);

export const text = texts('securitiesAccount');
export const documentsText = texts('securitiesDocuments');
export const experienceText = texts('experienceReview');

export type ScreenTexts = typeof screens;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('securities-account', screens);
