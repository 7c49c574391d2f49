import { textsOf } from '#core/controls/page-texts';
import { datePicker } from './texts/mutualfund.en.json';

/** What the calendars of wealth screens say, for a component that is being made. */
export const loadCalendarTexts = textsOf('mutualfund', { datePicker });
