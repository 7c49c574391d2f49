/** Ways from the details to what pays a purchase back in parts. */
import { KT } from '#legacy/record/record';
import { nativeCallForChildNewBrowser } from '#legacy/runtime/device/links';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import type { Posting } from './details';
import { openAccount } from './open-account';

export function payInInstalments({ cardId, tranDesc, tranAmt, trnPostDate }: Posting): void {
  const { accountId = '' } = openAccount().details?.account ?? {};
  withFamily('eppFlow', (eppFlow) => {
    KT.commonMethods.storeAD3EPPdata({ tranDesc, tranAmt: tranAmt.replace('-', ''), trnPostDate });
    eppFlow.configurePayment(accountId, cardId);
  });
}

/** The market's deals with shops stand on a site of their own. */
export function rewardRedeemPopUp(): void {
  const { NavigateFlintmerePopMsg, ContinueTxt, CancelBtn } = KT.getAccountDetailsContent() ?? {};
  showPopup({
    popupid: 'rewardredeempopup',
    content: NavigateFlintmerePopMsg?.message ?? '',
    leftLabel: ContinueTxt?.message ?? commonTexts.continue,
    leftBtnFunc: () => cancelPopup(() => nativeCallForChildNewBrowser('', KT.getZorvFlintmereLink() ?? '')),
    rightLabel: CancelBtn?.message ?? commonTexts.cancel,
    closeFunc: () => cancelPopup(),
  });
}
