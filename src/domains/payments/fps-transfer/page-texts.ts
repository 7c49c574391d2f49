/*
 * Binds the fpspayment content once and hands out its sections under separate names, one for the
 * pages and the others for the screens, so each user takes only the texts it needs.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/fpspayment.en.json';

const textsOf = textsIn('fpspayment', content);

export const text = textsOf('Proxy_Payment_All');
/** Those of the screens. */
export const payeeText = textsOf('fpsContact100');
export const amountText = textsOf('FPS_AmountEntry_200');
export const bankText = textsOf('FPS_ReceivingBank_360');
export const reviewText = textsOf('FPS_PaymentReview_600');
export const resultText = textsOf('FPS_PaymentConfirmation_700');
export const errorText = textsOf('errContent');
