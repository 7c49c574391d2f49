import { textsIn } from '#lumora/builders';
import type shared from '../shared/texts/rewards.en.json';
import type content from './texts/postlogin.en.json';

export const text = textsIn<typeof content>('postlogin')('marketplace');
export const earnedText = textsIn<typeof shared>('rewards')('earned');
