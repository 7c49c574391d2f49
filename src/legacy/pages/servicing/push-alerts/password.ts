/** Some changes count only once the customer has typed his password again. */
import type { FlowReply } from '#base/flow';
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { enteredIn } from '#legacy/runtime/steps/send';
import '#legacy/runtime/steps/terms';
import { displayalertDashboard } from './dashboard';
import { change, road, showStep } from './flow';
import render from './password.hbs';
import { texts } from './texts';

/** Where the bank takes the password, by what it confirms. */
const takers = {
  alertStateChange: { pagename: 'pushalert', event: 'retypePwdAlertStateChange' },
  confirmManageAlerts: { pagename: 'manageConfirmationAlert', event: 'retypePwdConfirmManageAlerts' },
} as const;

const passwordInput = { type: 'password', autocomplete: 'current-password', 'data-secret': 'pwd' };

interface Asked extends FlowReply {
  readonly accessPoint?: keyof typeof takers;
}

const asked = road.keep((): { accessPoint?: Asked['accessPoint'] } => ({}));

export function showPasswordReentry({ accessPoint }: Asked): void {
  asked().accessPoint = accessPoint;
  const terms = safeMarkup(KT.psn_tnc_content() || texts.terms, 'content');
  showStep('kettro-pwdreentry', render({ terms, passwordInput }));
}

export function pwdReentrySubmit(): void {
  const { accessPoint = 'alertStateChange' } = asked();
  change(
    {
      ...takers[accessPoint],
      ...enteredIn('pwdReentryForm'),
      viewmode: 'page',
      screenName: 'ktro_psn_manageAlert',
      expects: 'pushDashboard',
    },
    displayalertDashboard,
  );
}
