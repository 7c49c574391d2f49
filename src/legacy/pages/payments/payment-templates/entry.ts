/*
 * Puts the payment templates within reach of the rest of the app while their own code stays
 * unloaded. The shell, the record field, the entry and the menu item are set up at once; the pages
 * module is imported when open runs. Remembered numbers are checked against the customer on load
 * and again at each profileChanged.
 */
import { lifeOfPage } from '#base/scope';
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { Sandbox } from '#legacy/runtime/page/hub';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { profileChanged } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import { forgetForeignNumbers } from './fines/remembered';
import { isOffered } from './settings';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** Numbers of the charges that the customer has paid in this session. */
    paidFinesTaxesList: readonly string[];
  }
}

const page = 'kettro-pntt';
const row = 'PNT_PaymentTemplates';

const withPages = onDemand(() => import('./pages'));
const open = () => withPages((pages) => void pages.open());

addTemplates({ [page]: shell });
// charges.ts calls includes on this list unchecked, so it has to start as an array.
extendRecord({ paidFinesTaxesList: [] });
addEntries({ [row]: open }, page);
// Asked once, on load. The entry above is added either way.
if (isOffered()) addMenuItems({ url: row, group: 'payments', label: texts.title, open });

// He may have signed on before this file came.
forgetForeignNumbers();
new Sandbox().startListening(lifeOfPage, { [profileChanged]: forgetForeignNumbers });
