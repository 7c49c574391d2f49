import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-otd';

const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages(({ openDashBoard }) => openDashBoard());

addTemplates({ [page]: shell });
addEntries({ OTD: open }, page);
addMenuItems({ url: 'otd', group: 'accounts', label: texts.timeDeposits, open });
