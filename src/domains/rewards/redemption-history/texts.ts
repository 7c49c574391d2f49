import { textsOf } from '#core/controls/page-texts';
import content from './texts/redemptionhistory.en.json';

/** The texts of the history, for a component that is being made. */
export const loadTexts = () => textsOf('redemptionhistory', content)('RedemptionHistory_100');
