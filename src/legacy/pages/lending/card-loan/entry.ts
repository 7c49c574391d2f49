/*
 * Makes the loan reachable before its pages are loaded. The entry, the menu item and the quick
 * task all lead to open, which fetches the pages on demand and hands on the card, if one is named.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { isActiveCard } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-uvro';

const withPages = onDemand(() => import('./pages'));
const open = (cardId?: string): void => withPages((pages) => void pages.open(cardId));

addTemplates({ [page]: shell });
// The wrapper passes nothing on, so this way in never names a card.
addEntries({ UVRO: () => open() }, page);
addMenuItems({ url: 'uvro', group: 'cards', label: texts.loanOnCard, open });
addQuickTasks({
  label: texts.loanOnCard,
  isFor: isActiveCard,
  open: ({ accountId }) => open(accountId),
});
