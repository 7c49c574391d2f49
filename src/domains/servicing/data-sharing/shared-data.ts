import { details, fixed } from '#lumora/builders';
import { text } from './texts';

/** What any consent is about. */
export const sharedData = details(
  fixed([
    { title: text.accountconsentDetails, note: text.consentDetailsInf },
    { title: text.transactionDetails, note: text.consentTransactionDetailsInf },
    { title: text.savedPayees, note: text.consentSavedPayeeDetailsInf },
    { title: text.debitTransaction, note: text.consentDebitInf },
    { title: text.nameDetails, note: text.nameDetailsInf },
  ]),
);
