/*
 * Submits a password step whose secrets are sealed under their field names.
 */
import { sealAll } from '#legacy/runtime/crypto/secret';
import type { FlowOutcome, FormFlow } from '#legacy/runtime/flow/form-flow';
import { texts } from './texts';

export const sendPasswords = (
  flow: FormFlow<string>,
  screen: 'changePassword' | 'resetPassword',
  passwords: Readonly<Record<string, string>>,
): Promise<FlowOutcome> =>
  flow.submit({
    event: 'submit',
    // A function, so submit decides when sealing starts; { newPassword: 'x' } gives
    // ['newPassword', 'x', 'pwd'].
    secrets: () => sealAll(Object.entries(passwords).map(([field, text]) => [field, text, 'pwd'])),
    screenName: `ktro_password_${screen}`,
    whereToLook: texts.whereToLook,
  });
