import { KT } from '../../record/record';
import { commonTexts } from '../texts';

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
