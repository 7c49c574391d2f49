import { textsOf } from '#core/controls/page-texts';
import type visibility from './texts/postlogin.en.json';
import type content from './texts/wealthanalysis.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf<Texts>('wealthanalysis');

/** The tags that a customer needs to see what is not for everybody. */
export const loadVisibility = textsOf<typeof visibility>('postlogin');
