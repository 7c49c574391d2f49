import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import type pageContent from './texts/postlogin.en.json';
import type content from './texts/stock-watchlists.en.json';

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = textsOf<Texts>('stock-watchlists');

export const text = textsIn<typeof pageContent>('postlogin')('stockWatchlists');
