import { textsIn } from '#lumora/builders';
import type careContent from '../shared/texts/vc-status.en.json';
import type content from './texts/postlogin.en.json';

const textsOf = textsIn<typeof content>('postlogin');

export const orderText = textsOf('fundTrade');
export const accountText = textsOf('fundTradeAccount');
export const reviewText = textsOf('fundTradeReview');
/** Of the notice for whoever may need special care. */
export const careText = textsIn<typeof careContent>('vc-status')('VcValidation');
