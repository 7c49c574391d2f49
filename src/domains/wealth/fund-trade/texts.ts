import { textsIn } from '#lumora/builders';
import offer from '../shared/texts/mutualfundv2.en.json';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/mutualfundv2.en.json';

const textsOf = textsIn('mutualfundv2', {
  ...content,
  MutualFundBuy: { ...content.MutualFundBuy, ...offer.MutualFundBuy },
});

export const orderText = textsOf('MutualFundBuy');
export const accountText = textsOf('MutualFunds');
export const reviewText = textsOf('MFReviewConfirm');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
