/** Some changes count only once the customer has typed his password again. */
import type { StepReply } from '#bank/calls';
import { safeMarkup } from '#base/markup';
import { lookUp } from '#base/words';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { enteredIn } from '#legacy/runtime/steps/send';
import '#legacy/runtime/steps/terms';
import { displayalertDashboard } from './dashboard';
import { heed, renewed, returnToStep, road, showStep } from './flow';
import render from './password.hbs';
import { texts } from './texts';

/** By what the password confirms: where the bank takes it, and which step has asked for the change. */
const accessPoints = {
  alertStateChange: {
    taker: bankStep('pushalert/ktro_psn_manageAlert', 'retypePwdAlertStateChange', {}),
    from: 'eligibleaccounts',
  },
  confirmManageAlerts: {
    taker: bankStep('manageConfirmationAlert/ktro_psn_manageAlert', 'retypePwdConfirmManageAlerts', {}),
    from: 'manageAlertContent',
  },
} as const;

const passwordInput = { type: 'password', autocomplete: 'current-password', 'data-secret': 'pwd' };

type Asked = StepReply<'pushalert/ktro_psn_setUpAlert', 'alertStateChange'>;

type AccessPoint = (typeof accessPoints)[keyof typeof accessPoints];

const asked = road.keep((): { accessPoint: AccessPoint } => ({ accessPoint: accessPoints.alertStateChange }));

/** The bank may say by its `accessPoint` that it is about something else than what was asked. */
export function showPasswordReentry(reply: Asked, usual: keyof typeof accessPoints): void {
  asked().accessPoint = lookUp(accessPoints, reply.accessPoint, accessPoints[usual]);
  const terms = safeMarkup(KT.psn_tnc_content() || texts.terms, 'content');
  showStep('kettro-pwdreentry', render({ terms, passwordInput }));
}

export const leavePassword = (): void => returnToStep(asked().accessPoint.from);

export function pwdReentrySubmit(): void {
  const { secrets } = enteredIn('pwdReentryForm');
  const step = {
    ...asked().accessPoint.taker,
    secrets,
    viewmode: 'page',
    whereToLook: texts.whereToLook,
  } as const;
  void heed(road.state.flow.submit(step), (reply) =>
    renewed(reply, (now) => displayalertDashboard(now, texts.isSaved)),
  );
}
