/*
 * Binds the keys of one English text file to constants, so that pages take their words from here
 * and not by raw key. Each constant stands for one group under 'MutualFundPortfolio', and pages.ts
 * reads single entries from it, such as relationshipText.Hdr_Page.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/mutualfundportfolio.en.json';

// Those that the screens for the same have, too.
const texts = textsIn('mutualfundportfolio', content);

export const relationshipText = texts('MutualFundPortfolio', 'eMFP_trade_200');
export const obstacleText = texts('MutualFundPortfolio', 'suitability');
export const resultText = texts('MutualFundPortfolio', 'eMFP_trade_170');
export const portfolioText = texts('MutualFundPortfolio', 'eMFPortfolioTrade_220_krq');
export const introText = texts('MutualFundPortfolio', 'eMFP_trade_210');
export const detailsText = texts('MutualFundPortfolio', 'eMutualFundPortfolio300');
export const tradeText = texts('MutualFundPortfolio', 'eMFPorfolioTrade_300_krq');
export const recapText = texts('MutualFundPortfolio', 'eMFPortfolioTrade_600');
export const openingText = texts('MutualFundPortfolio', 'eMFAccountOpening_200');
export const openedText = texts('MutualFundPortfolio', 'eMFAccountOpening_220');
