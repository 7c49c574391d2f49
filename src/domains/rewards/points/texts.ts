import { textsIn } from '#lumora/builders';
import type content from './texts/postlogin.en.json';

const page = textsIn<typeof content>('postlogin');
export const pointsText = page('rewardsCurrency');
export const historyText = page('RedemptionHistory_100');
export const alwaysPayText = page('rewardsApwp');
