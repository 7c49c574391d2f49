/*
 * Registers the shell template, the TCLI entry, a menu item and a quick task as soon as it is
 * loaded, while the page's own code comes through onDemand when one of these routes calls open.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { isUsedCard } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-tcli';

const withPages = onDemand(() => import('./pages'));
const open = (cardId?: string): void => withPages((pages) => void pages.open(cardId));

addTemplates({ [page]: shell });
addEntries({ TCLI: ({ extra }) => open(extra?.['cardId'] as string | undefined) }, page);
addMenuItems({ url: 'TCLI', group: 'cards', label: texts.title, open });
addQuickTasks({
  label: texts.title,
  isFor: isUsedCard,
  // The account id is what pages.open compares with the cards of the bank's reply.
  open: ({ accountId }) => open(accountId),
});
