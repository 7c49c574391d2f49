/** Alerts that the customer only has to switch on or off, all at once. */
import type { FlowReply } from '#base/flow';
import type { AlertType } from './alert';
import { ask, showStep } from './flow';
import render from './manage.hbs';
import { showPasswordReentry } from './password';

interface Offer extends FlowReply {
  readonly alertTypes?: readonly (AlertType & { readonly isSubscribed: boolean })[];
}

const page = { pagename: 'manageAlert', screenName: 'ktro_psn_manageAlert' } as const;

export const callManageAlertScreen = (): void =>
  ask({ ...page, event: 'manageAlerts' }, ({ alertTypes }: Offer) =>
    showStep('manageAlertContent', render({ alertTypes })),
  );

export function saveManagedAlerts(): void {
  const wanted = document.querySelectorAll<HTMLInputElement>('#manageAlertContent input:checked');
  const fields = { alertTypes: Array.from(wanted, ({ value }) => value).join() };
  return ask({ ...page, event: 'confirmManageAlerts', fields }, showPasswordReentry);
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
