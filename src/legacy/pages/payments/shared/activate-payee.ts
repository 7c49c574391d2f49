/** A new payee can be paid once the customer has activated him, for which the bank sends a code. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { FormFlow } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { paymentTexts } from './texts';

interface NewPayee {
  readonly payeeInstanceID: string;
  readonly payeeDesc: string;
}

type Take = (reply: FlowReply) => void;

/**
 * Asks the customer first. The flow has to take "activate", for which the bank has `activatePayees`. Where the market lets
 * him, he can activate all of his new payees at once.
 */
export function populatePym(flow: FormFlow, payee: NewPayee, done: Take): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeActivate);
  const activate = (all: 'Y' | 'N') => () => cancelPopup(() => void activatePayee(flow, payee, all, done));
  if (KT.MultiplePayeeActivate() === 'true')
    showPopup({
      popupid: 'activateAllPayeePopup',
      heading: KT.getAddEditActPayeeHeader(),
      content: KT.getAddEdit_ActPayeeContent() ?? '',
      leftLabel: KT.getAddEdit_ActPayeeYesBtn() ?? commonTexts.yes,
      leftBtnFunc: activate('Y'),
      rightLabel: KT.getNoTitle() ?? commonTexts.no,
    });
  else
    showPopup({
      popupid: 'activatePayeePopup',
      heading: paymentTexts.activatePayee,
      content: fillIn(paymentTexts.whyActivate, { payee: payee.payeeDesc }),
      leftLabel: commonTexts.cancel,
      rightLabel: paymentTexts.activate,
      rightBtnFunc: activate('N'),
    });
}

async function activatePayee(
  flow: FormFlow,
  { payeeInstanceID, payeeDesc }: NewPayee,
  activateAllPayees: 'Y' | 'N',
  done: Take,
): Promise<void> {
  const sending = flow.submit({
    event: 'activate',
    fields: { payeeInstanceID, payeeNickName: payeeDesc, activateAllPayees },
    viewmode: 'popup',
    screenName: 'ktro_pnt_activatePayee',
    whereToLook: paymentTexts.whereToLookPayee,
  });
  await follow(
    sending,
    (reply) => {
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.paymentAndTransferAddDraweeConfrm);
      done(reply);
    },
    ({ errorMsg }) =>
      showPopup({
        popupid: 'callFailurePopup',
        heading: KT.getPnt_AddEdit_ErrorPayeeHeader(),
        content: errorMsg || (KT.getPnt_AddEdit_ErrorPayeeContent() ?? ''),
        leftLabel: KT.getPnt_AddEdit_ErrorPayeeBtn() ?? KT.getOKLbl(),
      }),
  );
}
