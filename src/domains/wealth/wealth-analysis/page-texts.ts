import { textsIn } from '#lumora/builders';
import content from './texts/wealthanalysis.en.json';
import visibility from './texts/postlogin.en.json';

// Those that the screens for the same have, too.
const texts = textsIn('wealthanalysis', content);

export const mainText = texts('wealthanalysis_main');
export const contactText = texts('managerContact');
export const trendText = texts('trend');
export const returnsText = texts('returns');
export const allocationText = texts('allocation');
export const portfolioText = texts('wealthanalysis_500');
export const modelText = texts('modelPortfolio');

/** The tags that a customer needs to see what is not for everybody. */
export const visibilityText = textsIn('postlogin', visibility)('ZJQVVisibility');
