import { home, HomeIconClick } from '../../runtime/navigation/home';
import { addMenuItems } from '../../runtime/navigation/menu';
import { page } from '../../runtime/navigation/page-globals';
import { listen } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import shell from './shell.hbs';

const menuItem = { url: 'accountSummary', label: 'Your accounts', open: HomeIconClick };

addTemplates({ [home]: shell });
addMenuItems(menuItem);

listen(document, 'pagebeforeshow', `#${home}`, () => (page.selectedMenu = menuItem.url));
listen(document, 'pageinit', `#${home}`, (shown) => void import('./home').then(({ fill }) => fill(shown)));
