import { textsIn } from '#lumora/builders';
import content from './texts/model-portfolios.en.json';

// Those that the screens for the same have, too.
const texts = textsIn('model-portfolios', content);

export const relationshipText = texts('eMFPortfolio_200');
export const resultText = texts('mfpContent170');
export const portfolioText = texts('mfpContent300');
