/*
 * Describes the two fields for a new password and judges what is typed there. The `check` names
 * lead to the table in `checks.ts`, where `password` tries the market's expressions first and
 * comes to `passwordProblem` only when all of them match.
 */
import { KT } from '../../record/record';
import { userId } from '../profile/profile';
import { commonTexts } from '../texts';

/**
 * `data-secret` has `enteredIn` seal the value instead of sending it among the plain fields.
 */
const input = { type: 'password', autocomplete: 'new-password', maxlength: 50, 'data-secret': 'pwd' };

export function newPasswordFields(prefix: string) {
  const { label = commonTexts.password, retypeLabel = commonTexts.passwordAgain } = KT.getRegPassword() ?? {};
  const first = `${prefix}NewPassword`;
  return [
    { id: first, label, check: 'password', help: KT.getRegPwdContent()?.content, input },
    {
      id: `${prefix}ConfirmPassword`,
      label: retypeLabel,
      check: 'repeated',
      input: { ...input, 'data-repeats': first, 'data-error': KT.getcommonRetypePasswordError() },
    },
  ];
}

/** What the app itself has against a new password that meets the market's rules. */
export function passwordProblem(password: string): string | undefined {
  const rules = KT.getSignonRules().uidRules;
  if (password.length < rules.passwordMinLength) return KT.getUidErrorObj().error7.message;
  if (!new RegExp(`^${rules.pwdvalidCharacters}*$`).test(password)) return commonTexts.passwordHasBlanks;
  if (!new RegExp(rules.pwdMustContainCharacters).test(password)) return commonTexts.passwordIsPlain;
  const own = userId().toLowerCase();
  // An empty user id has to be ruled out, since every string includes the empty one.
  const isGiven = rules.pwdContainsUserIdCheck === 'true' && own && password.toLowerCase().includes(own);
  return isGiven ? commonTexts.passwordHasUserId : undefined;
}
