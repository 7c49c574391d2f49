/*
 * Hands the JSON wording of the registration to one builder and exports five of its sections, one
 * constant each.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/registration.en.json';

const page = textsIn('registration', content);

export const text = page('Card_Details');
export const pinText = page('New_Pin');
export const activationText = page('Card_Activation');
export const userIdText = page('User_Id');
export const summaryText = page('Registration_Summary');
