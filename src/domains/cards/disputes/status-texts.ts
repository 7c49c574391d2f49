/*
 * Binds the English texts to the keys under which the status pages and their provider ask for
 * them.
 */
import { textsIn } from '#lumora/builders';
import dispute from './texts/dispute.en.json';
import postlogin from './texts/postlogin.en.json';

const page = textsIn('postlogin', postlogin);

export const text = page('DisputeStatusDashboard_300');
export const informationText = page('Dispute_WESL_DisputeStatus_AdditionalInfo_320');
export const noteText = textsIn('dispute', dispute)('DisputeDashboardBottomNote_DC');
