/*
 * Makes the search for branches and cash machines reachable from the record, the entries and the
 * menu, for visitors too. The page module is imported only on demand.
 */
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    location: {
      /** With true, the places near the customer show at once. Another page that leads here says how to get back. */
      loadLocationPage(isNearby?: boolean, leave?: () => void): void;
    };
  }
}

const page = 'kettro-location';
const row = 'locationUtilities';

const withPages = onDemand(() => import('./pages'));
const location = membersOnDemand(withPages, ['loadLocationPage']);
/**
 * Calls without arguments, so that nothing the menu or an entry may pass is taken for isNearby or
 * leave.
 */
const open = (): void => location.loadLocationPage();

addTemplates({ [page]: shell });
extendRecord({ location });
addEntries({ locationUtilities: open }, page);
addMenuItems({ url: row, group: 'information', label: texts.locations, open, isForVisitors: true });
