/** Before something risky, customers prove that they know their password, whatever they signed on with. */
import { type FormReply, isRefused } from '#base/flow';
import type { Scope } from '#base/scope';
import { KT } from '#legacy/record/record';
import type { Secrets } from '#legacy/runtime/flow/form-flow';
import { openDialog } from '#legacy/runtime/page/dialogs';
import { bind, fieldValue, fillFields } from '#legacy/toolkit/elements';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { unblockUI } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import render from './templates/proof.hbs';
import { texts } from './texts';
import { cancelLabel } from './touch-id';

/**
 * One element serves all questions; its content is rendered anew each time it is asked.
 */
const dialog = document.createElement('dialog');
dialog.id = 'touchIdHrt';
dialog.className = 'bottom-sheet veiled popup';
dialog.setAttribute('aria-labelledby', 'hrtHeader');

/** The bank's question, as the step-up hands it over. */
export interface Question {
  readonly reply: FormReply;
  /** Ends when the question is over. */
  readonly scope: Scope;
  readonly prove: (proof: Secrets) => void;
  readonly giveUp: () => void;
}

/** Shows what the bank has against the last password, too. */
export function ask(question: Question, takesPassword: boolean): void {
  // Comes before the check of the scope, so the page is freed even when the question ended while
  // this module was loading.
  unblockUI();
  const { reply, scope } = question;
  if (scope.hasEnded) return;
  if (takesPassword) askForPassword(question, isRefused(reply) ? reply.errorMsg : '');
  else offerSignOn(question);
}

/**
 * Also called again by `sendPassword` when the field was empty, this time with the problem to
 * show.
 */
function askForPassword(question: Question, problem?: string): void {
  const { scope, giveUp } = question;
  // The handlers are tied to the end of this opening. Left on the shared dialog, they would pile
  // up, and one tap would send the password twice.
  openDialog(dialog, render({ problem, cancelLabel: cancelLabel() }), scope).onEnd(
    bind(dialog, {
      'tap #hrtSubmit': (_, event) => {
        event.preventDefault();
        sendPassword(question);
      },
      'tap #hrtCancel': giveUp,
      'cancel #touchIdHrt': giveUp,
    }),
  );
}

function sendPassword(question: Question): void {
  const password = fieldValue('hrtPassword');
  // Emptied before anything is sent, so the password doesn't stay in the page.
  fillFields({ hrtPassword: '' });
  // `prove` gets a function, not the secret: the password is sealed only when that function is
  // called.
  if (password) question.prove(async () => ({ password: await sealPassword(password) }));
  else askForPassword(question, KT.getUidErrorObj().error3.message);
}

/**
 * For a session in which the bank takes no password: the customer can only give up or sign on
 * anew.
 */
const offerSignOn = ({ scope, giveUp }: Question) =>
  showPopup({
    popupid: 'hrtSignOn',
    scope,
    content: texts.needsPasswordSession,
    leftLabel: KT.getCancelBtnLabel() ?? commonTexts.cancel,
    leftBtnFunc: () => cancelPopup(giveUp),
    rightLabel: texts.signOn,
    rightBtnFunc: () => cancelPopup(() => void goToSignonPage()),
  });
