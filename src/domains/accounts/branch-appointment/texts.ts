/*
 * Makes the texts of the branch appointment available under their keys.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/branchappointment.en.json';

export const text = textsIn('branchappointment', content)('BranchAppointment');
