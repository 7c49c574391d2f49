/*
 * Binds the English texts to their content once and exports them in groups, which the pages and
 * the provider import separately.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/edda.en.json';

const edda = textsIn('edda', content);

export const setUpText = edda('edda', 'EddaSetup_200');
export const errorText = edda('edda', 'EddaSetup_205');
export const manageText = edda('edda', 'EddaManage_200');
export const mostText = edda('edda', 'maximumAmount');
export const fromText = edda('edda', 'debitFrom');
export const resultText = edda('edda', 'setupResult');
export const deletionText = edda('edda', 'deleteResult');
