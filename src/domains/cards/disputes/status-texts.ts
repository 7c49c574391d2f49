import { textsIn } from '#lumora/builders';
import type dispute from './texts/dispute.en.json';
import type postlogin from './texts/postlogin.en.json';

const page = textsIn<typeof postlogin>('postlogin');

export const text = page('DisputeStatusDashboard_300');
export const informationText = page('Dispute_WESL_DisputeStatus_AdditionalInfo_320');
export const noteText = textsIn<typeof dispute>('dispute')('DisputeDashboardBottomNote_DC');
