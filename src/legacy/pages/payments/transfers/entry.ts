import type { FlowReply } from '#base/flow';
import { extendRecord } from '#legacy/record/record';
import { addEntries } from '#legacy/runtime/links/entries';
import { addMenuItems } from '#legacy/runtime/navigation/menu';
import { addQuickTasks } from '#legacy/runtime/navigation/quick-tasks';
import { onDemand } from '#legacy/runtime/page/on-demand';
import { updateCProfile } from '#legacy/runtime/profile/profile';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { addTemplates } from '#legacy/toolkit/templates';
import { menuRows } from '../shared/menu-rows';
import shell from './shell.hbs';
import { texts } from './texts';

declare module '#legacy/record/added-later' {
  interface Pnt {
    /** Opens a payment, to this payee and from this account if they are named. The payees' pages lead here. */
    setupPnt(payeeInstanceID?: string, accountId?: string): void;
    /** The container has paid, and has the customer's new balances. */
    pntAsAdaWithoutRefreshCall(reply?: Partial<FlowReply>): void;
  }
}

const page = 'kettro-pnt';

const withPages = onDemand(() => import('./pages'));
const open = (beginning: { accountId?: string; payeeInstanceID?: string } = {}): void =>
  withPages((pages) => void pages.open(beginning));

const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

addTemplates({ [page]: shell });
extendRecord({
  pnt: {
    callPnt: () => open(),
    setupPnt: (payeeInstanceID, accountId) => open({ payeeInstanceID, accountId }),
    pntAsAdaWithoutRefreshCall(reply) {
      if (isSignedOn() && reply?.['accountClusters'])
        updateCProfile({ status: 'success', errorCode: '0000', ...reply }, 'payment in the container');
    },
  },
});
addEntries(
  {
    PaymentAndTransfer: ({ extra }) =>
      open({ accountId: text(extra?.['accountId']), payeeInstanceID: text(extra?.['payeeInstanceID']) }),
  },
  page,
);
addMenuItems({ url: menuRows.setUp, group: 'payments', label: texts.payOrTransfer, open: () => open() });
addQuickTasks({
  label: texts.payOrTransfer,
  isFor: ({ productType = '' }) => ['CHECKING', 'SAVINGS'].includes(productType),
  open: ({ accountId }) => open({ accountId }),
});
