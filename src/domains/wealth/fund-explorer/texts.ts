/*
 * Gathers the words for the fund pages from several sets of English texts. Each set is bound to
 * its name once, and the function that comes back picks a section by its keys. Pages, providers
 * and analytics labels then share these sections instead of reading the JSON themselves.
 */
import { textsIn } from '#lumora/builders';
import { fundDetailTexts } from '../fund-detail/public';
import { fundSearchTexts } from '../fund-search/public';
import { fundPageTexts } from '../shared/fund-page-texts';
import offer from '../shared/texts/mutualfundv2.en.json';
import landing from './texts/mutualfund.en.json';
import content from './texts/mutualfundv2.en.json';

export interface ListedQuestion {
  readonly title: string;
  /**
   * Holds the answer: the provider puts it here when it builds groups from answersText.
   */
  readonly Txt_Search_Frequently_Ques_Text: string;
}

export interface QuestionGroup {
  readonly title: { readonly value: string };
  readonly list: readonly ListedQuestion[];
}

/**
 * MutualFundBuy is merged one level down, since a plain spread would let one source replace the
 * other; where both have a key, the offer wins. The list is empty here, so the provider falls back
 * on answersText unless a market fills it.
 */
const own = textsIn('mutualfundv2', {
  ...content,
  MutualFundBuy: { ...content.MutualFundBuy, ...offer.MutualFundBuy },
  MutualFrequentlyAskedQuestions: {
    ...content.MutualFrequentlyAskedQuestions,
    /** Only markets have some. */
    list: [] as readonly { readonly list: readonly QuestionGroup[] }[],
  },
});

const looking = fundPageTexts(landing);

export const landingText = looking('MutualFund', 'eMF2_Landing_100');
export const rankedText = looking('MutualFund', 'eMF2_rankedFunds_200');
export const menuText = own('MutualFunds');
export const explorerText = own('MutualFundExpolorer');
/**
 * The same section as comparisonText: a changed text shows under both names.
 */
export const detailText = own('MutualFundDetails');
export const comparisonText = own('MutualFundDetails');
export const promotionText = own('MutualFundBuy');
export const questionsText = own('MutualFrequentlyAskedQuestions');

// Those that the screens for the same have, too.
const search = textsIn('mutual-fund-search', fundSearchTexts);
export const listText = search('mutual-fund-search', 'FundSearchLandingComponent');
export const sortingText = search('mutual-fund-search', 'FundSearchSortByComponent');
export const filterText = search('mutual-fund-search', 'FundSearchFilterComponent');
export const sectorText = search('mutual-fund-search', 'FundSearchSectorComponent');
export const compareText = search('mutual-fund-search', 'FundSearchCompareComponent');
/**
 * Its Categories and Questions feed the search and the subjects of FundQuestionsFdm.
 */
export const answersText = search('mutual-fund-search', 'FundSearchMutualFundComponent');

const funds = textsIn('mutualfund', fundDetailTexts);
export const fundsText = funds('MutualFund');
export const fundText = funds('MutualFund', 'portfolio_trade_350');
