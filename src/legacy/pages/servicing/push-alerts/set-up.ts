/** A new alert: what the customer decides for it, step by step. */
import { listedOrNone } from '#base/told';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, type Refusal } from '#legacy/runtime/flow/form-flow';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { _renderRadio, type Choice } from '#legacy/runtime/steps/choices';
import { notPossibleHere, showRefusal } from '#legacy/runtime/steps/send';
import { elementWithId } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import { showAccounts, takeAccounts } from './accounts';
import {
  type Alert,
  type AlertStep,
  alertTypeIn,
  amountInput,
  dayOptions,
  factsOf,
  newAlert,
  stepBeside,
} from './alert';
import renderAmount from './amount.hbs';
import { showCheques, takeCheques } from './cheques';
import renderChoice from './choice.hbs';
import renderConfirmation from './confirmation.hbs';
import { showEdit } from './edit';
import { asking, heed, road, showStep } from './flow';
import { callBackend } from './send-alert';
import { texts } from './texts';
import renderTypes from './types.hbs';

/** The bank may want to know first who asks. */
export function setUpAlert(): void {
  const step = bankStep('pushalert/ktro_psn_setUpAlert', 'setUpAlert', {});
  void heed(road.state.flow.ask({ ...step, ...asking }), ({ alertTypes }) => {
    const types = listedOrNone('type', alertTypes).map(alertTypeIn);
    if (types.length === 0) return showRefusal(notPossibleHere());
    road.state.alertTypes = types;
    showTypes();
  });
}

const showTypes = (direction?: Direction) =>
  showStep('alertTypesDisplay', renderTypes({ alertTypes: road.state.alertTypes }), direction);

export function chooseType({ dataset }: HTMLElement): void {
  const chosen = road.state.alertTypes.find(({ type }) => type === dataset['type']);
  if (!chosen) return;
  road.state.selectedAlertInfo = newAlert(chosen);
  go('alertTypesDisplay');
}

interface StepOfAlert {
  /** Draws it with what the customer has decided already. */
  readonly show: (alert: Alert, direction: Direction) => void;
  /** Takes what he decides, where that isn't done as he taps. */
  readonly take?: (alert: Alert) => void;
}

const steps: Readonly<Record<AlertStep, StepOfAlert>> = {
  alertTypesDisplay: { show: (_, direction) => showTypes(direction) },
  'kettro-psnccaccounts': { show: showAccounts, take: takeAccounts },
  'kettro-frequencyScreen': {
    show: (alert, direction) =>
      showChoice('kettro-frequencyScreen', texts.howOften, alert.frequencies, alert, direction),
  },
  'kettro-noOfDaysScreen': {
    show: (alert, direction) =>
      showChoice('kettro-noOfDaysScreen', texts.when, dayOptions(alert), alert, direction),
  },
  'kettro-amountInputScreen': {
    show({ help, currency, thresholdAmt }, direction) {
      const view = { explanation: help, currency, amountInput: amountInput() };
      showStep('kettro-amountInputScreen', renderAmount(view), direction);
      if (thresholdAmt) fillAmount('amount-field', thresholdAmt);
    },
    take: (alert) => (alert.thresholdAmt = amountIn('amount-field')),
  },
  'kettro-psncheckcleared': { show: showCheques, take: takeCheques },
  'kettro-psnconfirmation': {
    show: (alert, direction) =>
      showStep('kettro-psnconfirmation', renderConfirmation({ ...alert, facts: factsOf(alert) }), direction),
  },
};

/** One of a few: how often, or how many days before. */
function showChoice(
  step: AlertStep,
  title: string,
  options: readonly Choice[],
  alert: Alert,
  direction: Direction,
): void {
  const [list, button] = [`${step}-list`, `${step}-submit`];
  showStep(step, renderChoice({ step, title, list, button }), direction);
  const take = (item: HTMLElement) => {
    alert.frequency = item.querySelector('input')?.value ?? '';
    elementWithId(button, HTMLButtonElement)?.removeAttribute('disabled');
  };
  _renderRadio(list, options, take, 1 + options.findIndex(({ value }) => value === alert.frequency));
}

/** From a step to the next one that the alert needs, or back. An alert that is there already has but one step. */
export function go(from: AlertStep, direction: Direction = 'forward'): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  if (direction === 'forward') steps[from].take?.(alert);
  if (alert.alertId) return showEdit('reverse');
  if (from === 'kettro-frequencyScreen' && direction === 'forward' && alert.type === 'CCBalanceExceeds')
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.pnBalExceedAlertStep3);
  const next = stepBeside(from, alert, direction);
  if (next) steps[next].show(alert, direction);
}

/** Of the step that the button stands in. */
export const stepOf = (button: HTMLElement): AlertStep => button.closest('.step')?.id as AlertStep;

export function confirmAlert(): void {
  const { selectedAlertInfo: alert } = road.state;
  if (!alert) return;
  const done = () => {
    SiteCatalystAPI.pushType = alert.type;
    SiteCatalystAPI.addToSiteCatalyst(siteCatalyst[alert.type]);
  };
  callBackend({ mode: 'add', alert, news: texts.isSetUp, done, refuse });
}

const refuse = (why: Refusal) =>
  why.transID === 'duplicateAlert' ? showAjaxErrorPopup('', texts.isThere) : showRefusal(why);
