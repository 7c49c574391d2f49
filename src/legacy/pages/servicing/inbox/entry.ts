/*
 * Registers the shell, the entry and the menu item under 'information' at load; the inbox itself
 * sits behind a dynamic import, and entry and menu item both open it through the same function.
 */
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-notifications';
const row = 'Notifications';

const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages(({ initNotificationInboxCall }) => initNotificationInboxCall());

addTemplates({ [page]: shell });
addEntries({ Notifications: open }, page);
addMenuItems({ url: row, group: 'information', label: texts.inbox, open });
