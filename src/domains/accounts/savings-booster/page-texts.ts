import { textsIn } from '#lumora/builders';
import type { Texts } from './texts';

const inBooster = textsIn<Texts>('hysa');

export const text = inBooster('historicalView');
export const activityText = inBooster('activities');
