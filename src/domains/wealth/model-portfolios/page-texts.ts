import { textsIn } from '#lumora/builders';
import content from './texts/model-portfolios.en.json';

// Those that the screens for the same have, too.
const texts = textsIn('model-portfolios', content);

export const relationshipText = texts('eMFP_trade_200');
export const resultText = texts('eMFPortfolioTrade_170_krq');
export const portfolioText = texts('eMFPortfolioTrade_220_krq');
