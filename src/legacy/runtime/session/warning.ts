import { KT } from '../../record/record';
import { bind } from '../../toolkit/elements';
import { closeDialog, openDialog } from '../page/dialogs';
import { commonTexts } from '../texts';
import render from './warning.hbs';

interface Answers {
  readonly stay: () => void;
  readonly leave: () => void;
}

/** No popup like the others: one that waits for an answer stays below it, and is there again afterwards. */
const dialog = document.createElement('dialog');
dialog.id = 'sessionWarning';
dialog.className = 'bottom-sheet veiled popup';
dialog.tabIndex = -1;
dialog.setAttribute('aria-labelledby', 'sessionWarningText');

export const isWarning = (): boolean => dialog.open;

/** Asks whether the customer is still there, and shows the seconds that are left for an answer. */
export function warn(seconds: number, answers: Answers): void {
  if (!isWarning()) ask(answers);
  const [minutes, rest] = [Math.floor(seconds / 60), seconds % 60];
  dialog.querySelector('.session-clock')?.replaceChildren(`${minutes}:${String(rest).padStart(2, '0')}`);
}

export const endWarning = (): void => closeDialog(dialog);

function ask({ stay, leave }: Answers): void {
  const {
    header = commonTexts.stillThere,
    content,
    cancelLabel,
    okLabel = KT.KeepMeSignOnBtnLabel,
  } = KT.getSessionPopupValues() ?? {};
  const showing = openDialog(dialog, render({ header, content, leave: cancelLabel, stay: okLabel }));
  showing.onEnd(
    bind(dialog, {
      'click #sessionLeaveBtn': leave,
      'click #sessionStayBtn': stay,
      // Whoever presses the back button is still there.
      'cancel #sessionWarning': stay,
    }),
  );
  dialog.focus();
}
