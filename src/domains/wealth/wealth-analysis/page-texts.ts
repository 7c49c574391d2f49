import { textsIn } from '#lumora/builders';
import content from './texts/wealthanalysis.en.json';
import visibility from './texts/postlogin.en.json';

// Those that the screens for the same have, too.
const texts = textsIn('wealthanalysis', content);

export const mainText = texts('wealthanalysis', 'wealthanalysis_main');
export const errorText = texts('wealthanalysis', 'api_service_Err');
export const overviewText = texts('wealthanalysis', 'wealthanalysis_200');
export const glossaryText = texts('wealthanalysis', 'wealthanalysis_230');
export const investmentText = texts('wealthanalysis', 'wealthanalysis_300');
export const portfolioText = texts('wealthanalysis', 'wealthanalysis_500');
export const modelText = texts('wealthanalysis', 'contents200');

/** The tags that a customer needs to see what is not for everybody. */
export const visibilityText = textsIn('postlogin', visibility)('ZJQVVisibility');
