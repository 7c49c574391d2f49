/*
 * Registers the shell, the link entry and the menu item of the PIN reset page, while the code of
 * the page itself is imported on demand.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-pinReset';

const withPages = onDemand(() => import('./pages'));
const open = (cardId?: unknown): void =>
  withPages(({ initPinResetOption }) => void initPinResetOption(cardId));

addTemplates({ [page]: shell });
addEntries({ ResetAtmPin: ({ extra }) => open(extra?.['cardId']) }, page);
// Wrapped, so that nothing the menu might pass can be taken for a card id.
addMenuItems({ url: 'ResetAtmPin', group: 'cards', label: texts.title, open: () => open() });
