import { textsIn } from '#lumora/builders';
import careContent from '../shared/texts/vc-status.en.json';
import content from './texts/ebellquay.en.json';

const textsOf = textsIn('ebellquay', content);

/** With the names of currencies, times and risks, which all pages show. */
export const centreText = textsOf('eBellquay-100');
export const setUpText = textsOf('eBQ_600');
export const concentrationText = textsOf('eBQ_Concentration');
export const reviewText = textsOf('eBellquay-300');
export const relationshipText = textsOf('eBellquay-400');
export const holdingsText = textsOf('eBellquay-500');
export const infoText = textsOf('eBellquay-700');
/** Of the notice for whoever may need special care. */
export const careText = textsIn('vc-status', careContent)('VcValidation');
