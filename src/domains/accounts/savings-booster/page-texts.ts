import { textsIn } from '#lumora/builders';
import content from './texts/hysa.en.json';

const inBooster = textsIn('hysa', content);

export const text = inBooster('hysaHistoricViewContents');
/** The market has some words of the history for its pages alone. */
export const historyText = inBooster('historicalView');
export const activityText = inBooster('activities');
