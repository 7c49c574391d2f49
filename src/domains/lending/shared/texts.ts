import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

export const payOutText = textsIn('postlogin', content)('loanPayOut');
/** The agreement that the customer reads before he borrows. */
export const agreementText = textsIn('postlogin', content)('uvro-booking-840');
/** What the phone says around a document with the key facts of a loan. */
export const pdfText = textsIn('postlogin', content)('uvro-booking-830');
export const loanText = textsIn('postlogin', content)('loan');
