/** Alerts that the customer only has to switch on or off, all at once. */
import type { StepReply } from '#bank/calls';
import { having } from '#base/told';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { alertTypeIn } from './alert';
import { asking, heed, road, showStep } from './flow';
import render from './manage.hbs';
import { showPasswordReentry } from './password';

const screen = 'manageAlert/ktro_psn_manageAlert';

type Told = StepReply<typeof screen, 'manageAlerts'>['alertTypes'];

const switchesIn = (alertTypes: Told) =>
  having('type', alertTypes).map((one) => ({ ...alertTypeIn(one), isSubscribed: one.isSubscribed }));

export const callManageAlertScreen = (): void =>
  void heed(road.state.flow.ask({ ...bankStep(screen, 'manageAlerts', {}), ...asking }), ({ alertTypes }) =>
    showStep('manageAlertContent', render({ alertTypes: switchesIn(alertTypes) })),
  );

export function saveManagedAlerts(): void {
  const wanted = document.querySelectorAll<HTMLInputElement>('#manageAlertContent input:checked');
  const alertTypes = Array.from(wanted, ({ value }) => value).join();
  const step = bankStep(screen, 'confirmManageAlerts', { alertTypes });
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
