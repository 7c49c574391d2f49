import { textsOf } from '#core/controls/page-texts';
import type content from './texts/rewards.en.json';

/** The texts that all ways to spend points share, for a component that is being made. */
export const loadTexts = textsOf<typeof content>('rewards');
