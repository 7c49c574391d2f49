/*
 * Reads the wallet's texts from one content file and gives each group that the pages use a
 * constant of its own.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const text = texts('currencyWallet');

// What the market says on these pages stands under names of its own.
export const landingText = texts('nomaraEfxDetails', 'QXP3.0_LandingPage');
/**
 * The second argument picks a group within nomaraEfxDetails.
 */
export const topUpText = texts('nomaraEfxDetails', 'nomaraAutoTopupDetails');
export const marketingText = texts('nomaraEfxDetails', 'nomaraeForexMarketing');
export const addText = texts('nomaraEfxDetails', 'nomaraeAddCurrencyDetails');
export const selectText = texts('nomaraEfxDetails', 'nomaraeSelectCurrencyDetails');
export const notEndedText = texts('nomaraEfxDetails', 'nomaraCurrencyAddedError');
