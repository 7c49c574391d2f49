/*
 * Makes the instalment plans reachable before their pages are loaded. The two ways in, viewing
 * plans and setting one up, are members of eppFlow that load the pages on demand; entries, menu
 * and quick tasks call them, and the record carries eppFlow for other code.
 */
import { extendRecord, KT } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { isUsedCard, isCard } from '#legacy/runtime/profile/profile';
import { addTemplates } from '#legacy/toolkit/templates';
import shell from './shell.hbs';
import { texts } from './texts';

const page = 'kettro-eppLaunch';

const withPages = onDemand(() => import('./pages'));
const eppFlow = {
  ...membersOnDemand(withPages, ['viewEqualPayment', 'configurePayment']),
  eppConstant: { storeEppADAdata: {} },
  // Works on the object in the record, looked up at the time of the call, and puts a new empty
  // store in place of the old.
  refreshEppObject: () => void Object.assign(KT.eppFlow.eppConstant, { storeEppADAdata: {} }),
};

addTemplates({ [page]: shell });
extendRecord({ eppFlow });

// All cards of the customer.
const [view, configure] = [() => eppFlow.viewEqualPayment(''), () => eppFlow.configurePayment('')];
addEntries({ EPPINQ: view, EPP: configure }, page);
addMenuItems({ url: 'eppselect', group: 'cards', label: texts.plans, open: view });

addQuickTasks(
  { label: texts.plans, isFor: isCard, open: ({ accountId = '' }) => eppFlow.viewEqualPayment(accountId) },
  {
    label: texts.payInInstalments,
    isFor: isUsedCard,
    // An account without an id becomes the empty text, which stands for all cards.
    open: ({ accountId = '' }) => eppFlow.configurePayment(accountId),
  },
);
