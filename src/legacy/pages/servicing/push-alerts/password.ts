/** Some changes count only once the customer has typed his password again. */
import type { FlowReply } from '#base/flow';
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { enteredIn } from '#legacy/runtime/steps/send';
import '#legacy/runtime/steps/terms';
import { displayalertDashboard } from './dashboard';
import { change, type Dashboard, returnToStep, road, showStep } from './flow';
import render from './password.hbs';
import { texts } from './texts';

/** By what the password confirms: where the bank takes it, and which step has asked for the change. */
const accessPoints = {
  alertStateChange: {
    taker: { pagename: 'pushalert', event: 'retypePwdAlertStateChange' },
    from: 'eligibleaccounts',
  },
  confirmManageAlerts: {
    taker: { pagename: 'manageConfirmationAlert', event: 'retypePwdConfirmManageAlerts' },
    from: 'manageAlertContent',
  },
} as const;

const passwordInput = { type: 'password', autocomplete: 'current-password', 'data-secret': 'pwd' };

interface Asked extends FlowReply {
  readonly accessPoint?: keyof typeof accessPoints;
}

const asked = road.keep((): { accessPoint?: Asked['accessPoint'] } => ({}));

const accessPoint = () => accessPoints[asked().accessPoint ?? 'alertStateChange'];

export function showPasswordReentry(reply: Asked): void {
  asked().accessPoint = reply.accessPoint;
  const terms = safeMarkup(KT.psn_tnc_content() || texts.terms, 'content');
  showStep('kettro-pwdreentry', render({ terms, passwordInput }));
}

export const leavePassword = (): void => returnToStep(accessPoint().from);

export const pwdReentrySubmit = (): void =>
  change(
    {
      ...accessPoint().taker,
      ...enteredIn('pwdReentryForm'),
      viewmode: 'page',
      screenName: 'ktro_psn_manageAlert',
    },
    (reply: Dashboard) => displayalertDashboard(reply, texts.isSaved),
  );
