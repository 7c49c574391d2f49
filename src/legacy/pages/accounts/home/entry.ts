import { addEntries } from '#legacy/runtime/links/entries';
import { home, HomeIconClick } from '#legacy/runtime/navigation/home';
import { homeItem } from '#legacy/runtime/navigation/menu';
import { drawOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { listen } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

const withPage = onDemand(() => import('./home'));

addTemplates({ [home]: shell });
addEntries({ ACCOUNTSUMMARY: HomeIconClick }, home);

listen(document, 'pagebeforeshow', `#${home}`, () => (window.selectedMenu = homeItem.url));
listen(
  document,
  'pageinit',
  `#${home}`,
  drawOnDemand(withPage, ({ fill }, shown) => fill(shown)),
);
