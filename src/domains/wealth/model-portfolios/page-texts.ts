import { textsIn } from '#lumora/builders';
import type { Texts } from './texts';

// Those that the screens for the same have, too.
const texts = textsIn<Texts>('model-portfolios');

export const relationshipText = texts('eMFPortfolio_200');
export const resultText = texts('mfpContent170');
export const portfolioText = texts('mfpContent300');
