/*
 * Makes the travel notice page reachable by entry, menu item and quick task, and loads its code on
 * demand. Only the quick task names a card, by its accountNumber.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { blockPage } from '#legacy/runtime/page/loader';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { isUsedCard } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-travelNT';

const withPages = onDemand(() => import('./pages'));

function open(cardMaskedNo?: string): void {
  // Comes before withPages, so that the page is already blocked while the code is being loaded.
  blockPage();
  withPages((pages) => void pages.open(cardMaskedNo));
}

addTemplates({ [page]: shell });
addEntries({ TRAVELNOTICE: () => open() }, page);
addMenuItems({ url: 'travelNotice', group: 'cards', label: texts.travelNotices, open: () => open() });
addQuickTasks({
  label: texts.travelNotices,
  isFor: isUsedCard,
  open: ({ accountNumber }) => open(accountNumber),
});
