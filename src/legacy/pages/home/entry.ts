import { KT } from '../../record/record';
import { home } from '../../runtime/navigation/home';
import { homeItem } from '../../runtime/navigation/menu';
import { page } from '../../runtime/navigation/page-globals';
import { listen } from '../../toolkit/elements';
import { addTemplates } from '../../toolkit/templates';
import shell from './shell.hbs';

addTemplates({ [home]: shell });

listen(document, 'pagebeforeshow', `#${home}`, () => (page.selectedMenu = homeItem.url));
listen(document, 'pageinit', `#${home}`, (shown) => void import('./home').then(({ fill }) => fill(shown)));
// By then the page behind an offer has been drawn.
listen(document, 'pageshow', `#${home}`, () => void KT.touchID?.accSummaryPopup?.());
