import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import pageContent from './texts/stockservice.en.json';
import content from './texts/ebrokerage.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf('ebrokerage', content);

export const text = textsIn('stockservice', pageContent)('WatchLists');
