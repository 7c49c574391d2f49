/*
 * Takes the groups of transfer texts out of one content file, each by its key, for the provider
 * and the form to take their wording from.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/payment.en.json';

const textsOf = textsIn('payment', content);

export const text = textsOf('transfer');
/** To somebody new. */
export const adhocText = textsOf('P2P_Adhoc_AmtEntry_200');
/** Abroad. */
export const abroadText = textsOf('CRB_SOF_Amount_200');
export const farthreadText = textsOf('CRB_Farthread_250');
/** What the rules name. */
export const ownAccountText = textsOf('Pnt_PT0_200_AmountEntry');
export const hereText = textsOf('Pnt_PT1_200_AmountEntry');
export const otherBankText = textsOf('Pnt_P2P_200_AmountEntry');
