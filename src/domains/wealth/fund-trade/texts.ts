import { textsIn } from '#lumora/builders';
import { fundPageTexts } from '../shared/fund-page-texts';
import shared from '../shared/texts/mutualfundv2.en.json';
import common from './texts/mutualfund.en.json';
import content from './texts/mutualfundv2.en.json';

const textsOf = textsIn('mutualfundv2', {
  ...content,
  MutualFundBuy: { ...content.MutualFundBuy, ...shared.MutualFundBuy },
  MutualFunds: { ...content.MutualFunds, ...shared.MutualFunds },
});

export const orderText = textsOf('MutualFundBuy');
export const accountText = textsOf('MutualFunds');
export const reviewText = textsOf('MFReviewConfirm');

const asElsewhere = fundPageTexts(common);
/** Of what leads on to the funds that he has traded. */
export const trackText = asElsewhere('MutualFund', 'eMF2_LastTraded_100');
/** Of what would put too much into one place. */
export const concentrationText = asElsewhere('CoffrelKrq', 'mf-trade-550-krq');
/** Why an order doesn't suit him. */
export const misfitText = asElsewhere('MutualFundKrq', 'eMF-trade-300-krq');
