/*
 * Binds one content file to its name once, then picks four texts, two of them from the same
 * 'rewardsApwp'.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const page = textsIn('postlogin', content);
export const pointsText = page('rewardsCurrency');
export const historyText = page('RedemptionHistory_100');
export const alwaysPayText = page('rewardsApwp');
export const endText = page('rewardsApwp', 'alwaysPayWithPoints.autoDeenrollConfirmNavigation');
