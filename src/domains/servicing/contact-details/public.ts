export { linesOf } from './addresses/lines';
export { loadNames } from './texts';
export type { Address } from './records';

/** Where the customer sees how the bank reaches him; for the phone under "CONTACTDETAILS". */
export const contactDetailsPage = 'demographic-update/demo-update-100';
