import { textsIn } from '#lumora/builders';
import type shared from '../shared/texts/rewards.en.json';
import type content from './texts/paywithpoints.en.json';

const page = textsIn<typeof content>('paywithpoints');
export const travelText = page('travelWithPoints');
export const offerText = page('offer');
export const earnedText = textsIn<typeof shared>('rewards')('earned');
