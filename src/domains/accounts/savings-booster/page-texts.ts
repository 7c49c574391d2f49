import { textsIn } from '#lumora/builders';
import content from './texts/hysa.en.json';

const inBooster = textsIn('hysa', content);

export const text = inBooster('hysaHistoricViewContents');
export const activityText = inBooster('activities');
