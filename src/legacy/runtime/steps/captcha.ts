/**
 * A field for the characters in a picture, by which the bank tells people from programs: `{{> captcha field}}`, with what
 * `captchaField` makes of the picture that a reply has brought.
 */
import type { EventOf, FormName, FormPage } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { addTemplates } from '../../toolkit/templates';
import { elementWithId } from '../../toolkit/elements';
import { clearField, fieldWithId } from '../fields/field';
import { showProblem } from '../fields/validation';
import { bankStep, type FormFlow } from '../flow/form-flow';
import { commonTexts } from '../texts';
import render from './captcha.hbs';
import { follow } from './send';

/** What replies bring: those that ask for the characters, and refusals of wrong ones. */
export interface CaptchaReply {
  /** A data address. */
  readonly captchaImage?: string;
}

export const captchaField = (id: string, { captchaImage: image }: CaptchaReply) => ({
  id,
  image,
  label: commonTexts.captcha,
  help: commonTexts.helpCaptcha,
  input: { autocomplete: 'off', autocapitalize: 'characters', spellcheck: 'false', maxlength: 8 },
});

/** Another picture, which wants to be copied anew. */
function showCaptcha(id: string, { captchaImage }: CaptchaReply): void {
  const [picture, field] = [elementWithId(`${id}Image`, HTMLImageElement), fieldWithId(id)];
  if (!picture || !field || !captchaImage) return;
  picture.src = captchaImage;
  clearField(field);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Says at the field that it was wrong. Nothing happens at refusals of something else. */
export function refuseCaptcha(id: string, refusal: CaptchaReply & FormReply): boolean {
  const field = fieldWithId(id);
  if (!field || !refusal.captchaImage) return false;
  showCaptcha(id, refusal);
  showProblem(field, refusal.errorMsg ?? '');
  return true;
}

/** Those that can give another picture. */
export type CaptchaScreen = {
  [Name in FormName]: 'newCaptcha' extends EventOf<Name> ? Name : never;
}[FormName];

/** For who can't read it. */
export const renewCaptcha = (id: string, flow: FormFlow<FormPage>, screen: CaptchaScreen): Promise<void> =>
  follow(flow.ask({ ...bankStep(screen, 'newCaptcha', {}), viewmode: 'popup' }), (reply) =>
    showCaptcha(id, reply),
  );

addTemplates({ captcha: render });
