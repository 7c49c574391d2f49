/** The page that all others lead back to: the customer's alerts, and what comes to his phone besides. */
import { KT } from '#legacy/record/record';
import { fieldValue } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { summaryOf } from './alert';
import renderAlerts from './alerts.hbs';
import renderDashboard from './dashboard.hbs';
import renderEdit from './edit-alerts.hbs';
import { type Dashboard, road, showStep } from './flow';

addTemplates({ 'push-alerts': renderAlerts });

/** Milliseconds in which a swipe may still end in a tap. */
const endOfSwipe = 50;

const swipe = road.keep(() => ({ removeModeDisable: false }));

/** Of a field for the phone's name. */
export const nameInput = (value = '') => ({ value, maxlength: 30, autocomplete: 'off' });

const alertRows = ({ alerts }: Dashboard) => alerts.map((alert) => ({ ...alert, summary: summaryOf(alert) }));

/** Shows how things stand now. */
export function displayalertDashboard(reply: Dashboard = road.state.resultData, news?: string): void {
  road.state.resultData = reply;
  const view = {
    ...reply,
    news,
    alerts: alertRows(reply),
    isOff: reply.pushBtnStatus === 'N',
    isOfferUnknown: reply.okToPushNotification === undefined,
    canManage: KT.getManageAlerts()?.manageAlertRules?.isManageAlertsApplicable === 'true',
  };
  showStep('eligibleaccounts', renderDashboard(view), 'reverse');
}

/** Lets the customer rename his phone, and delete alerts without a swipe. */
export function editDashboardAlert(): void {
  hideDelete();
  drawAlertsToEdit(road.state.resultData.nickname);
}

/** Shows the alerts that are left once one has gone. He may have begun to type the phone's name. */
export function showAlertsToEdit(reply: Dashboard, news?: string): void {
  road.state.resultData = reply;
  drawAlertsToEdit(fieldValue('deviceNickname') || reply.nickname, news);
}

function drawAlertsToEdit(nickname?: string, news?: string): void {
  const view = { news, alerts: alertRows(road.state.resultData), nameInput: nameInput(nickname) };
  showStep('pnsSetupContainer', renderEdit(view));
}

const revealed = '#eligibleaccounts .subAlertLeftDelete:not([hidden])';

const hideDelete = () => document.querySelector(revealed)?.setAttribute('hidden', '');

/** A finger that strokes an alert brings up the button that deletes it, in place of the last one. */
export function revealDelete(row: HTMLElement): void {
  if (row.querySelector(':disabled')) return;
  hideDelete();
  row.querySelector('.subAlertLeftDelete')?.removeAttribute('hidden');
  swipe().removeModeDisable = true;
  road.scope.after(endOfSwipe, () => (swipe().removeModeDisable = false));
}

/** Whether a tap is to open an alert. It may be the end of a swipe, or put the button away again. */
export function isMeantToOpen(): boolean {
  const isRevealed = document.querySelector(revealed) !== null;
  if (!swipe().removeModeDisable) hideDelete();
  return !isRevealed;
}
