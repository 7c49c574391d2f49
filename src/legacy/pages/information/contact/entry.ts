import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { displayKanaForm, openOwnForm } from './contact-form';
import formShell from './form-shell.hbs';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /** Customers and visitors write to the bank. */
    kna: {
      /** `prevPage` is the id of the page that shows, which the form leads back to. */
      displayKanaForm: typeof displayKanaForm;
    };
  }
  interface ContactUs {
    /** A page that its customer returns to says how; else he finds himself where all roads end. */
    openContactUs(leave?: () => void): void;
  }
}

const page = 'kettro-contactUs';
const row = 'contactus';

const withPages = onDemand(() => import('./pages'));
const { openContactUs } = membersOnDemand(withPages, ['openContactUs']);
const open = (): void => openContactUs();

/** The menu is open. Its rows are all in sight, so it is enough to lead to the one. */
const xjzChildMenuOpen = (): void =>
  document.querySelector<HTMLElement>(`.kettro-navigationMenu [data-url='${row}']`)?.focus();

addTemplates({ [page]: shell, 'kettro-kanaform': formShell });
extendRecord({ contactus: { openContactUs, xjzChildMenuOpen }, kna: { displayKanaForm } });
addEntries({ contactus: open }, page);
addEntries({ kanaform: openOwnForm }, 'kettro-kanaform');
addMenuItems({
  url: row,
  group: 'information',
  label: texts.contactUs,
  open,
  isForVisitors: true,
});
