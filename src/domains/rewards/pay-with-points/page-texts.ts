import { textsIn } from '#lumora/builders';
import shared from '../shared/texts/rewards.en.json';
import content from './texts/paywithpoints.en.json';

const page = textsIn('paywithpoints', content);
export const travelText = page('travelWithPoints');
export const offerText = page('offer');
export const earnedText = textsIn('rewards', shared)('earned');
