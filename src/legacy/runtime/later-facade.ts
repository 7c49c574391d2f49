/** The names that nobody calls before the pages behind the sign-on are there. They come with these. */
import { addGlobals, extendRecord } from '../record/record';
import { GLOBAL_CONSTANTS } from './constants';
import { dateDropDown } from './fields/date-drop-down';
import { DateUtil, getFormattedDate } from './fields/dates';
import * as fields from './fields/fields';
import { carousel } from './page/carousel';
import { storeAD3EPPdata } from './page/instalments';
import { createScroller, iScrollRemove } from './page/scroller';

declare module '../record/added-later' {
  interface Common {
    commonIscrollKT: typeof createScroller;
    commonScrollAreaKT: typeof createScroller;
    commonScrollerKT: typeof createScroller;
  }
  interface CommonMethods {
    crdaScrollInit: typeof createScroller;
    storeAD3EPPdata: typeof storeAD3EPPdata;
  }
}

const globals = {
  ...fields.globals,
  DateUtil,
  GLOBAL_CONSTANTS,
  dateDropDown,
  getFormattedDate,
  iScrollRemove,
};
type Globals = typeof globals;

declare global {
  interface Window extends Globals {}
}

addGlobals(globals);
extendRecord(fields.record);
extendRecord({
  horizontalCarousel: carousel,
  horizontalTabCarousel: carousel,
  common: {
    commonIscrollKT: createScroller,
    commonScrollAreaKT: createScroller,
    commonScrollerKT: createScroller,
  },
  commonMethods: { crdaScrollInit: createScroller, storeAD3EPPdata },
});
