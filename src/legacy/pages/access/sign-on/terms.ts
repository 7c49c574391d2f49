/** New terms that a customer has to accept before the bank lets him in. */
import type { FormReply } from '#base/flow';
import { safeMarkup } from '#base/markup';
import { session } from '#base/session';
import { isForTerms } from '#base/sign-on-steps';
import { KT } from '#legacy/record/record';
import { goToSignonPage } from '#legacy/runtime/navigation/sign-off';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { texts } from './texts';

/** Not every market has them accepted at the sign-on. */
export const asksForTerms = ({ transID }: FormReply): boolean =>
  isForTerms(transID ?? '') && KT.getPreSignonRule('preSignonRule', 'siteTandCOption') === 1;

/** The bank has taken the password already: whoever declines has to sign on anew. */
export function askToAccept(accept: () => void): void {
  session.beginSignOn();
  showPopup({
    popupid: 'newTerms',
    heading: texts.termsHaveChanged,
    content: safeMarkup(texts.newTerms, 'content'),
    leftLabel: texts.declineTerms,
    leftBtnFunc: () => cancelPopup(() => void goToSignonPage()),
    rightLabel: texts.acceptTerms,
    rightBtnFunc: () => cancelPopup(accept),
  });
}
