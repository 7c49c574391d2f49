/** Balances that show without a sign-on. The token that opens them is the phone's. */
import { isDebt } from '#base/account-states';
import { bridge } from '#bridge/bridge';
import type { Scope } from '#base/scope';
import { perSession, session } from '#base/session';
import { isSet } from '#base/told';
import { KT } from '#legacy/record/record';
import type { StepFields, StepReply } from '#bank/calls';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { commonLogger } from '#legacy/runtime/log/log';
import { blockPage, unblockUI } from '#legacy/runtime/page/loader';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { accountView } from '#legacy/runtime/profile/account-list';
import { appModes, setAppMode } from '#legacy/runtime/session/mode';
import render from './balances.hbs';
import { fillDevice } from './device';
import { enrolledUser } from './enrolled';
import { forgetBalances } from './forget';

/** Milliseconds that the phone may take. */
const patience = 20_000;

const phone = perSession((): { wait?: Scope } => ({}));

/** Asks the phone for the token. The answer goes to `setPushTindrelParams`. */
export function showBalances(news = ''): void {
  blockPage();
  road.state.news = news;
  phone().wait?.end();
  phone().wait = session.scope.child();
  phone().wait?.after(patience, leave);
  try {
    if (!bridge.getPushTindrelParams) throw new Error('There is no phone');
    bridge.getPushTindrelParams();
  } catch (error) {
    const { internalError, pushAndTindrelDetailsError } = siteCatalyst;
    SiteCatalystAPI.addToSiteCatalystErrorTracking(
      internalError,
      `${pushAndTindrelDetailsError}${String(error)}`,
    );
    commonLogger(error);
    setPushTindrelParams('', '', '', 'tdToken', '', '', '');
  }
}

/** What the phone keeps: first the push alert that came last, then the token, the device and the customer. */
export function setPushTindrelParams(
  _alertType: string,
  _alertId: string,
  _alertValue: string,
  tdToken: string,
  networkId: string,
  deviceId: string,
  deviceStartTime: string,
  tdUserId = '',
  isEnrolled?: string | boolean,
): void {
  phone().wait?.end();
  // A late answer takes nobody out of his session.
  if (session.state === 'customer') return;
  // Whose balances they are is for this call alone: the next customer's enrolment sends the form, too.
  const device = { networkId, deviceId, deviceStartTime };
  fillDevice(device);
  if (isSet(isEnrolled)) void fetchBalances({ ...device, tdUserId, tdToken });
  else leave();
}

/** The bank's code for a token that it takes no more: the balances have moved to another phone, say. */
const noToken = 'NO_TOKEN';

/** The balances stay in the document no longer than they show: somebody else may sign on next. */
const road = new Road(['kettro-balances'], () => ({ news: '' }));

const screen = 'tindrelSignon/ktro_tindrel_signon';

async function fetchBalances(device: StepFields<typeof screen, ''>): Promise<void> {
  const flow = new FormFlow('tindrelSignon', road.scope);
  const outcome = await flow.ask({ ...bankStep(screen, '', device), viewmode: 'page' });
  // Else the phone would offer them again and again, and tell the customer that they are on.
  if (outcome.kind === 'refused' && outcome.why.errorCode === noToken) forgetBalances();
  if (outcome.kind === 'done') show(outcome.reply);
  else tellWhyNot(outcome.kind === 'refused' ? outcome.why.errorMsg : '');
}

/** Empty: he has been told already. */
function tellWhyNot(reason?: string): void {
  leave();
  if (reason !== '') showAjaxErrorPopup('', reason);
}

function leave(): void {
  unblockUI();
  setAppMode(appModes.beforeSignOn);
  KT.presignon.presignonFlowNavigation();
}

function show({ accountClusters = [] }: StepReply<typeof screen, ''>): void {
  setAppMode(appModes.balanceView);
  showPage('kettro-balances');
  const page = elementWithId('kettro-balances', HTMLElement);
  const all = accountClusters.flatMap(({ objAccountInfoTab = [] }) => objAccountInfoTab);
  const accounts = all.filter((one) => !isDebt(one)).map(accountView);
  const debts = all.filter(isDebt).map(accountView);
  if (page) showMarkup(page, render({ accounts, debts, news: road.state.news }));
}

/** The phone knows who wants to sign on. */
export function signOn(): void {
  KT.signon.userId = enrolledUser();
  KT.util.tindrelSignonNavigation(undefined);
}
