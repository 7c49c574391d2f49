import { textsOf } from '#core/controls/page-texts';
import content from './texts/rewards.en.json';

/** The texts that all ways to spend points share, for a component that is being made. */
export const loadTexts = textsOf('rewards', content);
