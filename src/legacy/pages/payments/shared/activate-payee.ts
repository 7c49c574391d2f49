/** A new payee can be paid once the customer has activated him, for which the bank sends a code. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { Fields } from '#legacy/runtime/calls/post';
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
 * The flow has to take "activate", for which the bank has `activatePayees`. Where the market lets the customer activate all
 * of his new payees at once, he is asked first.
 */
export function populatePym(flow: FormFlow<string>, payee: NewPayee, done: Take): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeActivate);
  const { payeeInstanceID, payeeDesc: payeeNickName } = payee;
  if (KT.MultiplePayeeActivate() !== 'true')
    return void activatePayee(flow, { payeeInstanceID, activateAllPayees: 'N' }, done);
  const all = { payeeInstanceID, payeeNickName, activateAllPayees: 'Y' };
  showPopup({
    popupid: 'activateAllPayeePopup',
    heading: KT.getAddEditActPayeeHeader(),
    content: KT.getAddEdit_ActPayeeContent() ?? '',
    leftLabel: KT.getAddEdit_ActPayeeYesBtn() ?? commonTexts.yes,
    leftBtnFunc: () => cancelPopup(() => void activatePayee(flow, all, done)),
    rightLabel: KT.getNoTitle() ?? commonTexts.no,
  });
}

async function activatePayee(flow: FormFlow<string>, fields: Fields, done: Take): Promise<void> {
  const sending = flow.submit({
    event: 'activate',
    fields,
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
