/** The families that no first screen needs. They come with the sign-on, or when something asks for one of them. */
import { addGlobals } from '../record/record';
import { dateDropDown } from '../runtime/fields/date-drop-down';
import { DateUtil, getFormattedDate } from '../runtime/fields/dates';

import.meta.glob(['./*/*/entry.ts', '!./access/*/entry.ts', '!./accounts/home/entry.ts'], { eager: true });

/** Only these families show dates, so the library for them comes no sooner. */
const dates = { DateUtil, dateDropDown, getFormattedDate };
type Dates = typeof dates;

declare global {
  interface Window extends Dates {}
}

addGlobals(dates);
