/*
 * Registers the home page's shell at once, but loads the code that fills it only when that page is
 * initialised. Before the page shows, its row becomes the menu's selected one.
 */
import { home } from '../../runtime/navigation/home';
import { homeItem } from '../../runtime/navigation/menu';
import { page } from '../../runtime/navigation/page-globals';
import { onDemand } from '../../runtime/page/on-demand';
import { listen } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import shell from './shell.hbs';

const withPage = onDemand(() => import('./home'));

addTemplates({ [home]: shell });

listen(document, 'pagebeforeshow', `#${home}`, () => (page.selectedMenu = homeItem.url));
listen(document, 'pageinit', `#${home}`, (shown) => withPage(({ fill }) => fill(shown)));
