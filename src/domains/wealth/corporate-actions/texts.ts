import { textsIn } from '#lumora/builders';
import content from './texts/corporateaction.en.json';

const textsOf = textsIn('corporateaction', content);

export const listText = textsOf('BondCorporateAction_200');
/** Of an entitlement and the reply to it, and of the choice between shares and bonds. */
export const text = textsOf('BondCorporateAction_300');
export const errorText = textsOf('BondCorporateAction_Error');
