export { linesOf } from './addresses/lines';
export { addressIn } from './readers';
export { loadNames, type Texts as ContactTexts } from './texts';
export { default as contactTexts } from './texts/postlogin.en.json';
export type { Address } from './records';

/** Where the customer sees how the bank reaches him; for the phone under "CONTACTDETAILS". */
export const contactDetailsPage = 'demographic-update/demo-update-100';
