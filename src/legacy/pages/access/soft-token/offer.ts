import type { FormReply } from '#base/flow';
import { lifeOfPage } from '#base/scope';
import { perSession } from '#base/session';
import { local } from '#base/storage';
import { isSameUser } from '#base/user-id';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { Sandbox } from '#legacy/runtime/page/hub';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { userId } from '#legacy/runtime/profile/profile';
import { commonTexts } from '#legacy/runtime/texts';
import { hasRested } from '../shared/declined';
import { entryTexts } from './entry-texts';
import { offersDigipass } from './facts';

/** The flow that has let the customer in, here and not in the container. */
export const signOnFlow = perSession((): { reply?: FormReply } => ({}));

new Sandbox().startListening(lifeOfPage, {
  signedOn: (reply: FormReply) => void (signOnFlow().reply = reply),
});

/** When a customer of this phone would rather not. */
const declinedKey = 'digipassOfferDeclined';

const isOffered = () =>
  KT.getIsDigiPassSupported().showMarketingAtSignon === 'true' &&
  offersDigipass() &&
  isThick() &&
  signOnFlow().reply !== undefined &&
  KT.DigiPass.dpActive !== 'Y' &&
  hasRested(local.getItem(declinedKey));

/** Offers a DIGIPASS to who has just signed on. Answers whether he was left alone. */
export function offerAtSignOn(begin: (hasFinger: boolean) => void): boolean {
  if (!isOffered()) return true;
  const decline = () => {
    local.setItem(declinedKey, String(Date.now()));
    cancelPopup();
  };
  const hasFinger = isSameUser(KT.touchID.existingTouchIDEnabledUser, userId());
  showPopup({
    popupid: hasFinger ? 'digipassMarketingTouchId' : 'digipassMarketing',
    heading: entryTexts.digipass,
    content: hasFinger ? entryTexts.digipassBesideFinger : entryTexts.digipassOffer,
    leftLabel: KT.NoBtnLabel() ?? commonTexts.no,
    leftBtnFunc: decline,
    rightLabel: entryTexts.setUpDigipass,
    rightBtnFunc: () => cancelPopup(() => begin(hasFinger)),
    // He may think about it until the next time.
    closeFunc: () => cancelPopup(),
  });
  return false;
}
