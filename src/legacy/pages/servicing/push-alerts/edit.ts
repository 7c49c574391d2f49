/** An alert that the customer has already: he changes or deletes it. */
import { listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import type { Direction } from '#legacy/toolkit/transitions';
import { showAccounts } from './accounts';
import {
  type Alert,
  alertTypeIn,
  amountInput,
  choiceFor,
  dayOptions,
  factsOf,
  isAboutCheques,
  watchesNothing,
} from './alert';
import { isMeantToOpen, showAlertsToEdit } from './dashboard';
import renderEdit from './edit.hbs';
import { asking, heed, road, showStep } from './flow';
import { askFirst } from './popups';
import { callBackend } from './send-alert';
import { texts } from './texts';

const editPage = 'kettro-alertEditAccount';

const alertOf = (element: HTMLElement): Alert | undefined => {
  const row = element.closest<HTMLElement>('[data-alert-id]');
  return road.state.resultData.alerts.find(({ alertId }) => alertId === row?.dataset['alertId']);
};

export function openAlert(row: HTMLElement): void {
  const alert = alertOf(row);
  if (!alert || !isMeantToOpen()) return;
  // What the customer doesn't save has never been.
  road.state.selectedAlertInfo = { ...alert };
  showEdit();
}

export function showEdit(direction?: Direction): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  const facts = factsOf(alert);
  const view = {
    alert,
    cheques: isAboutCheques(alert) && facts.slice(-1),
    // An alert for which there is nothing to decide is there or not.
    saveButton: facts.length > 0 && 'saveBAOrCCAlert',
    amountInput: amountInput(),
  };
  showStep(editPage, renderEdit(view), direction);
  const take = (value: string) => (alert.frequency = value);
  const offer = { chosen: alert.frequency, take };
  offerOptions('freqApp', { title: texts.howOften, options: alert.frequencies, ...offer });
  offerOptions('daysApp', { title: texts.when, options: dayOptions(alert), ...offer });
  if (alert.thresholdAmt) fillAmount('amount-edit-field', alert.thresholdAmt);
  enableDisableContinueBtn(editPage, 'saveBAOrCCAlert');
}

/** What the customer has changed on the page itself. */
function takeAmount(alert: Alert): Alert {
  if (alert.isAmountApplicable) alert.thresholdAmt = amountIn('amount-edit-field');
  return alert;
}

/** Lets the customer choose anew which accounts the alert watches. */
export function addAccounts(): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  takeAmount(alert);
  const step = bankStep('pushalert/ktro_psn_addAccountAlert', 'addAccounts', { alertType: alert.type });
  void heed(road.state.flow.ask({ ...step, ...asking }), ({ alertTypes }) => {
    const offered = listedOrNone('type', alertTypes).find(({ type }) => type === alert.type) ?? {};
    alert.accounts = choiceFor(alert, alertTypeIn(offered).accounts);
    showAccounts(alert, 'forward');
  });
}

export function saveBAOrCCAlert(): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  // Where the bank hasn't told which accounts it watches, it would watch none from now on.
  if (watchesNothing(alert)) addAccounts();
  else callBackend({ mode: 'save', alert: takeAmount(alert), news: texts.isSaved });
}

export function deleteAlert(): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  const go = () => callBackend({ mode: 'delete', alert, news: texts.isDeleted });
  if (isAboutCheques(alert)) askFirst('pushAlertBlock', KT.getdeleteAlertPopupContent(), go);
  else go();
}

/** From the list of alerts. Whoever edits the list may want to delete more of them. */
export function removeAlert(control: HTMLElement): void {
  const alert = alertOf(control);
  const show = control.closest('#pnsSetupContainer') ? showAlertsToEdit : undefined;
  if (alert) callBackend({ mode: 'delete', alert, news: texts.isDeleted, deleteType: 'swipeDelete', show });
}
