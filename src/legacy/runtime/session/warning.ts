import { safeMarkup } from '#base/markup';
import { KT } from '../../record/record';
import { cancelPopup, showPopup } from '../page/popup';

interface Answers {
  stay(): void;
  leave(): void;
}

const clock = () => document.querySelector('#commonPopup[open] .session-clock');

export const isWarning = (): boolean => clock() !== null;

/** Asks whether the customer is still there, and shows the seconds that are left for an answer. */
export function warn(seconds: number, answers: Answers): void {
  if (!isWarning()) ask(answers);
  const [minutes, rest] = [Math.floor(seconds / 60), seconds % 60];
  clock()?.replaceChildren(`${minutes}:${String(rest).padStart(2, '0')}`);
}

export function endWarning(): void {
  if (isWarning()) cancelPopup();
}

function ask({ stay, leave }: Answers): void {
  const texts = KT.getSessionPopupValues();
  showPopup({
    popupid: 'sessionWarning',
    heading: texts?.header,
    content: safeMarkup(`${texts?.content ?? ''}<p class="session-clock" role="timer"></p>`, 'content'),
    leftLabel: texts?.cancelLabel ?? '',
    rightLabel: texts?.okLabel ?? KT.KeepMeSignOnBtnLabel,
    leftBtnFunc: leave,
    rightBtnFunc: stay,
  });
}
