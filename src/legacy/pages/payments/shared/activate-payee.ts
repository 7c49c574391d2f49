/** A new payee can be paid once the customer has activated him, for which the bank sends a code. */
import type { StepFields } from '#bank/calls';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { FlowOutcome } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import type { Payee } from './payee';

type Activation = StepFields<'payeeMgmt/ktro_pmt_payeemgmtInterdiction', 'activate'>;

interface Activating<Reply> {
  /** By the flow in which the customer is. */
  readonly send: (activation: Activation) => Promise<FlowOutcome<Reply>>;
  readonly done: (reply: Reply, activation: Activation) => void;
  /** The words of these pages for the question whether all shall be activated. */
  readonly words?: Readonly<Record<'heading' | 'content' | 'leftLabel' | 'rightLabel', string>>;
}

const commonWords = () => ({
  heading: KT.getAddEditActPayeeHeader(),
  content: KT.getAddEdit_ActPayeeContent() ?? '',
  leftLabel: KT.getAddEdit_ActPayeeYesBtn() ?? commonTexts.yes,
  rightLabel: KT.getNoTitle() ?? commonTexts.no,
});

/** Where the market lets the customer activate all of his new payees at once, he is asked first. */
export function populatePym<Reply>(payee: Payee, activating: Activating<Reply>): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.payeeActivate);
  const { payeeInstanceID, payeeDesc: payeeNickName } = payee;
  if (KT.MultiplePayeeActivate() !== 'true')
    return void activatePayee({ payeeInstanceID, activateAllPayees: 'N' }, activating);
  const all = { payeeInstanceID, payeeNickName, activateAllPayees: 'Y' } as const;
  showPopup({
    popupid: 'activateAllPayeePopup',
    ...(activating.words ?? commonWords()),
    leftBtnFunc: () => cancelPopup(() => void activatePayee(all, activating)),
  });
}

const activatePayee = <Reply>(activation: Activation, { send, done }: Activating<Reply>): Promise<void> =>
  follow(
    send(activation),
    (reply) => {
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.paymentAndTransferAddDraweeConfrm);
      done(reply, activation);
    },
    ({ errorMsg }) =>
      showPopup({
        popupid: 'callFailurePopup',
        heading: KT.getPnt_AddEdit_ErrorPayeeHeader(),
        content: errorMsg || (KT.getPnt_AddEdit_ErrorPayeeContent() ?? ''),
        leftLabel: KT.getPnt_AddEdit_ErrorPayeeBtn() ?? KT.getOKLbl(),
      }),
  );
