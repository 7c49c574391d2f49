import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const text = texts('payCard');

// What the market says on these pages stands under names of its own.
export const infoText = texts('PnT_P2C_150_Info');
export const amountText = texts('PnT_P2C_200_AmountEntry');
export const recurringText = texts('PnT_P2C_330_Recurring');
export const reviewText = texts('PnT_P2C_600_Review');
export const spokenText = texts('PayLoan_Aria');
