/*
 * Puts draweeMgmt on the record with its open member, and imports the pages behind it on demand,
 * so that only the shell comes with this entry.
 */
import { extendRecord } from '#legacy/record/record';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    draweeMgmt: DraweeMgmt;
  }
  interface DraweeMgmt {
    /** The customer's accounts at other banks. */
    open(): void;
  }
}

addTemplates({ 'kettro-drawee-mgmt': shell });
extendRecord({
  draweeMgmt: membersOnDemand(
    onDemand(() => import('./pages')),
    ['open'],
  ),
});
