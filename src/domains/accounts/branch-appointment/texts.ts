import { textsIn } from '#lumora/builders';
import type content from './texts/branchappointment.en.json';

export const text = textsIn<typeof content>('branchappointment')('BranchAppointment');
