import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-mtuSetUp';
const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages((pages) => pages.open());

addTemplates({ [page]: shell });
addEntries({ topUpMobile: open }, page);
addMenuItems({ url: 'MobileTopUp', group: 'payments', label: texts.topUp, open });
