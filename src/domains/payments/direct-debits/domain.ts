import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cleandata, eddaRoad } from './road';

const settingUp = eddaRoad.step(({ request }) => !request.isSpent);
/** The bank doesn't repeat the reference of every instruction that is edited. */
const reviewing = eddaRoad.step(
  ({ request, entries, edited }) => (edited ?? entries.refNumber) && !request.isSpent,
);
const opened = eddaRoad.step(({ opened }) => opened);
/** The history may still hold the outcome of an earlier try. One that the customer has left has none. */
const answered = eddaRoad.step(({ request: { outcome } }) =>
  ['done', 'refused'].includes(outcome?.kind ?? ''),
);

/** Customers let others collect money from their accounts, and take that right back. */
export const directDebits = defineDomain({
  name: 'direct-debits',
  routes: [
    {
      path: 'fps-edda/edda-dashbrd-100',
      data: { link: 'LUMORA_DIRECTDEBITS' },
      canActivate: [signedOn, eddaRoad.step(), cleandata],
      loadComponent: () => import('./screens/dashboard').then((screen) => screen.Dashboard),
    },
    {
      path: 'fps-edda/edda-banksetup-200',
      canActivate: [signedOn, settingUp],
      loadComponent: () => import('./screens/bank-details').then((screen) => screen.BankDetails),
    },
    {
      path: 'fps-edda/edda-merchantlist-310',
      canActivate: [signedOn, settingUp],
      loadComponent: () => import('./screens/choose-merchant').then((screen) => screen.ChooseMerchant),
    },
    {
      path: 'fps-edda/edda-fps-setup-300',
      canActivate: [signedOn, eddaRoad.step(({ request, merchant }) => merchant && !request.isSpent)],
      loadComponent: () => import('./screens/merchant-reference').then((screen) => screen.MerchantReference),
    },
    {
      path: 'fps-edda/edda-recapedit-600',
      canActivate: [signedOn, reviewing],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewInstruction),
    },
    {
      path: 'fps-edda/edda-confirmation-700',
      canActivate: [signedOn, answered],
      loadComponent: () => import('./screens/outcome').then((screen) => screen.InstructionOutcome),
    },
    {
      path: 'fps-edda/edda-view-detail-error-110',
      canActivate: [signedOn, eddaRoad.step(({ request }) => request.outcome?.kind === 'refused')],
      loadComponent: () => import('./screens/edit-failed').then((screen) => screen.EditFailed),
    },
    {
      path: 'fps-edda/edda-viewdetail-110',
      canActivate: [signedOn, opened],
      loadComponent: () => import('./screens/detail').then((screen) => screen.InstructionDetail),
    },
    {
      path: 'fps-edda/edda-suspend-detail-110',
      canActivate: [signedOn, opened],
      loadComponent: () => import('./screens/suspended').then((screen) => screen.SuspendedInstruction),
    },
    {
      path: 'fps-edda/edda-reviewconfirm-710',
      canActivate: [signedOn, eddaRoad.step(({ message }) => message)],
      loadComponent: () => import('./screens/message').then((screen) => screen.InstructionMessage),
    },
  ],
});
