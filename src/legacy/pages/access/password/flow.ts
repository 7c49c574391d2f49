import { sealPassword } from '#legacy/runtime/crypto/secret';
import type { FlowOutcome, FormFlow } from '#legacy/runtime/flow/form-flow';
import { texts } from './texts';

export const sendPasswords = (
  flow: FormFlow,
  screen: 'changePassword' | 'resetPassword',
  passwords: Readonly<Record<string, string>>,
): Promise<FlowOutcome> =>
  flow.submit({
    event: 'submit',
    async secrets() {
      const sealed = Object.entries(passwords).map(
        async ([name, text]) => [name, await sealPassword(text)] as const,
      );
      return Object.fromEntries(await Promise.all(sealed));
    },
    screenName: `ktro_password_${screen}`,
    expects: 'passwordChanged',
    whereToLook: texts.whereToLook,
  });
