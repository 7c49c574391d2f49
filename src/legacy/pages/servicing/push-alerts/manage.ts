/** Alerts that the customer only has to switch on or off, all at once. */
import type { StepReply } from '#bank/calls';
import { isSet, listedOrNone } from '#base/told';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { needing } from '#legacy/runtime/steps/show-steps';
import { alertTypeIn } from './alert';
import { displayalertDashboard } from './dashboard';
import { asking, heed, road, showStep } from './flow';
import render from './manage.hbs';
import { showPasswordReentry } from './password';

const screen = 'manageAlert/ktro_psn_manageAlert';

type Told = StepReply<typeof screen, 'manageAlerts'>['alertTypes'];

const switchesIn = (alertTypes: Told) =>
  listedOrNone('type', alertTypes).map((one) => ({
    ...alertTypeIn(one),
    isSubscribed: isSet(one.isSubscribed),
    isUnknown: one.isSubscribed === undefined,
  }));

const switches = () => [...document.querySelectorAll<HTMLInputElement>('#manageAlertContent input')];

export const callManageAlertScreen = (): void =>
  void heed(
    needing(road.state.flow.ask({ ...bankStep(screen, 'manageAlerts', {}), ...asking }), 'alertTypes'),
    ({ alertTypes }) => {
      showStep('manageAlertContent', render({ alertTypes: switchesIn(alertTypes) }));
      // On or off? Only the bank knows, until the customer decides.
      switches().forEach((one) => (one.indeterminate = 'isUnknown' in one.dataset));
    },
  );

/** What the customer hasn't touched stays as it is, whatever the bank has told of it. */
export function saveManagedAlerts(): void {
  const changed = switches().filter(
    (one) => !one.indeterminate && (one.checked !== one.defaultChecked || 'isUnknown' in one.dataset),
  );
  if (changed.length === 0) return displayalertDashboard();
  const codes = (isOn: boolean) =>
    changed
      .filter(({ checked }) => checked === isOn)
      .map(({ value }) => value)
      .join();
  const step = bankStep(screen, 'confirmManageAlerts', { switchOn: codes(true), switchOff: codes(false) });
  void heed(road.state.flow.ask({ ...step, ...asking }), (reply) =>
    showPasswordReentry(reply, 'confirmManageAlerts'),
  );
}

/** Shows what an alert is about, or hides it. One explanation is open at a time. */
export function toggleToolTip(icon: HTMLElement): void {
  const line = icon.closest('.alertdiv');
  const wasOpen = icon.ariaExpanded === 'true';
  for (const one of document.querySelectorAll<HTMLElement>('#manageAlertContent .alertdiv')) {
    const isOpen = one === line && !wasOpen;
    one.querySelector('.helpIconImage')?.setAttribute('aria-expanded', String(isOpen));
    one.querySelector('.commonHelpMsg')?.toggleAttribute('hidden', !isOpen);
  }
}
