/*
 * Splits one JSON file of English texts into a constant for each block, so that a page can import
 * just its own. The reader is bound to the content once; the second argument then picks the block
 * within MutualFund.
 */
import { fundPageTexts } from '../shared/fund-page-texts';
import content from './texts/mutualfund.en.json';

const own = fundPageTexts(content);

export const dashboardText = own('MutualFund', 'lvq-pg-MutualFund-300');
export const creationText = own('MutualFund', 'lvq-pg-MutualFund-100');
export const listPageText = own('MutualFund', 'lvq-pg-MutualFund-400');
export const removalText = own('MutualFund', 'lvq-pg-MutualFund-450');
export const deletionText = own('MutualFund', 'lvq-pg-MutualFund-350');
export const additionText = own('MutualFund', 'lvq-pg-MutualFund-200');
export const bookmarkText = own('MutualFund', 'lvq-pg-MutualFund-500');
export const fullText = own('MutualFund', 'lvq-pg-MutualFund-090');
export const tradedText = own('MutualFund', 'eMF2_LastTraded_100');
