/*
 * Makes help and privacy reachable without loading their pages. It registers the shells, the
 * record's members and the entry, while the page modules are imported only on demand.
 */
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import privacyShell from './privacy-shell.hbs';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-help';
const row = 'helppage';

const withPages = onDemand(() => import('./pages'));
const open = (): void => withPages(({ openHelp }) => openHelp());

const withPrivacy = onDemand(() => import('./privacy'));
const callPrivacyPage = (): void => withPrivacy(({ openPrivacy }) => openPrivacy());

addTemplates({ [page]: shell, 'kettro-privacyUtilities': privacyShell });
// Both names open the same page.
extendRecord({ privacy: { callPrivacyPage, callPrivacyHalvaroPwdPage: callPrivacyPage } });
addEntries({ helppage: open }, page);
// Anything but the text 'true' leaves out the menu row; the entry above stays.
if (KT.getIsHelpSectionDisplay() === 'true')
  addMenuItems({ url: row, group: 'information', label: texts.help, open, isForVisitors: true });
