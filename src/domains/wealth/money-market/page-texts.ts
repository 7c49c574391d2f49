/*
 * Binds two bundled JSON files of English texts to the sections that the pages need. Pages and
 * providers import the same constants, so a title and the result below it draw on one source.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/mutual-fund-search-krq.en.json';
import intro from './texts/postlogin.en.json';

/**
 * Holds the file's name and content, so that each use names just the section.
 */
const own = textsIn('mutual-fund-search-krq', content);

export const introText = textsIn('postlogin', intro)('lvq-investmentselectordashboard-100');
export const searchText = own('mutual-fund-search-krq', 'FundSearchCoffrelSearch200Component');
export const settlementText = own('mutual-fund-search-krq', 'FundSearchCoffrelSearch120Component');
export const profileText = own('mutual-fund-search-krq', 'StandAloneNoRPContent');
export const cashText = own('mutual-fund-search-krq', 'idealCashInvestmentCalculator_100');
export const howMuchText = own('mutual-fund-search-krq', 'howMuchToInvestCalculator_100');
export const purchaseText = own('mutual-fund-search-krq', 'largePurchaseCalculator_100');
export const emergencyText = own('mutual-fund-search-krq', 'emergencyFundCalculator_100');
