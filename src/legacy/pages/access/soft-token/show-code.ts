import { safeMarkup } from '#base/markup';
import { showPopup } from '#legacy/runtime/page/popup';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { commonTexts } from '#legacy/runtime/texts';
import render from './templates/new-code.hbs';
import { emptyCodes } from './unlock-code';

/** Shows a code to the customer, who needs it somewhere else. */
export function showCode(code: string): void {
  const user = customerProfile()?.welcomeMessage?.userName;
  showPopup({
    popupid: 'generateOtpPopup',
    content: safeMarkup(render({ code, user }), 'content'),
    leftLabel: commonTexts.ok,
  });
  // The field is left by now: it wouldn't ask for another code.
  emptyCodes();
}
