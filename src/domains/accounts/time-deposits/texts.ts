/*
 * Cuts the texts of time deposits out of the one postlogin content file, a constant for each
 * section, so that pages import a section and not the whole content. The file is bound once in
 * inPostlogin, and its result is then called with the key of a section.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const inPostlogin = textsIn('postlogin', content);

/** What no page of the market's has. */
export const text = inPostlogin('timeDeposits');
export const offerText = inPostlogin('timeDepositOffers');
export const reviewText = inPostlogin('timeDepositReview');
export const manageText = inPostlogin('managedTimeDeposits');

/**
 * From here on the sections belong to pages. The keys are strings that have to agree with the
 * content file to the letter, so a key is changed in both places or in neither.
 */
export const introText = inPostlogin('Time_Deposit_Offers_Introduction');
export const planText = inPostlogin('Timedeposit_Page100');
export const currencyText = inPostlogin('Timedeposit_Page200');
export const recapText = inPostlogin('Timedeposit_Page300');
export const renewalText = inPostlogin('Timedeposit_Page400');
export const resultText = inPostlogin('Timedeposit_Page500');
export const accountText = inPostlogin('Timedeposit_Page600');
export const informationText = inPostlogin('Timedeposit_Page700');
export const messageText = inPostlogin('Timedeposit_Page800');
export const debitCurrencyText = inPostlogin('Timedeposit_Page900');
export const debitText = inPostlogin('Timedeposit_DebitFrom');
export const choiceText = inPostlogin('AcctLinkage_Page300');
export const offersText = inPostlogin('Specialoffer_page100');
export const detailText = inPostlogin('Time_Deposit_Offers_Detials');
export const appliedText = inPostlogin('Time_Deposit_Offers_Error_List');
export const termsText = inPostlogin('Managedeposit_Page100');
export const instructionText = inPostlogin('Managedeposit_Page200');
export const listText = inPostlogin('Managedeposit_Page300');
export const tenorText = inPostlogin('Managedeposit_Page400');
