/*
 * Binds the English texts for cards to named sections, each exported for the code that shows it.
 * Binding goes in two steps, first a name with its JSON content, then a section of it.
 */
import { textsIn } from '#lumora/builders';
import linkage from './texts/acctlinkage.en.json';
import cards from './texts/managecards.en.json';
import postlogin from './texts/postlogin.en.json';
import supplementary from './texts/supplementarycard.en.json';

/**
 * The first step is kept here because several sections come from the same content; files with one
 * section do both steps at once.
 */
const cardsIn = textsIn('managecards', cards);
const linkageIn = textsIn('acctlinkage', linkage);

export const cardsText = cardsIn('ManageCards_Page100');
export const accountsText = cardsIn('ManageCards_Page200');
export const debitCardText = cardsIn('ManageCards_Page300');
export const atmCardText = cardsIn('ManageCards_Page400');
export const stateText = cardsIn('ManageCards_Page600');
/** Of what the bank can't list. */
export const statusText = textsIn('postlogin', postlogin)('transaction_status');
export const supplementaryText = textsIn('supplementarycard', supplementary)('Supplementarycard_Page100');

export const linkageText = linkageIn('AcctLinkage_Page200');
export const linkedText = linkageIn('AcctLinkage_Page300');
export const linkageErrorText = linkageIn('AcctLinkage_Page400');
