/** The first script of every entry page. It has to be readable for any web view, however old. */
import { fillGaps } from './gaps';
import { askForUpdate, isTooOld } from './too-old';

if (isTooOld()) askForUpdate();
else fillGaps();
