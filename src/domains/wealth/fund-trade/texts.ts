import { textsIn } from '#lumora/builders';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/postlogin.en.json';

const textsOf = textsIn('postlogin', content);

export const orderText = textsOf('fundTrade');
export const accountText = textsOf('fundTradeAccount');
export const reviewText = textsOf('fundTradeReview');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
