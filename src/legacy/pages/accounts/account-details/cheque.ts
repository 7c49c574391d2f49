/** The picture of a cheque that was paid. The bank shows it to those who prove who they are. */
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { openSheet } from '#legacy/runtime/page/sheets';
import { transactionAmount } from '#legacy/runtime/profile/transaction-list';
import { bind } from '#legacy/toolkit/elements';
import { fillIn } from '#base/text';
import render from './cheque.hbs';
import type { Posting } from './details';
import { askOfAccount, openAccount } from './open-account';
import { texts } from './texts';

interface Cheque extends Posting {
  readonly amount: string;
  readonly image?: string;
}

export async function showChequeImage(transaction: Posting): Promise<void> {
  const fields = { ...openAccount().which, refNo: transaction.refNo };
  const outcome = await askOfAccount(
    bankStep('accountDetails/ktro_ada_chequeImage', 'getCheckImage', fields),
  );
  if (outcome.kind === 'refused' && outcome.why.errorMsg) showAjaxErrorPopup('', outcome.why.errorMsg);
  if (outcome.kind === 'done')
    show({
      ...transaction,
      amount: transactionAmount(transaction),
      image: outcome.reply.chequeImage,
    });
}

function show(cheque: Cheque): void {
  const sheet = openSheet(fillIn(texts.chequeNumber, { number: cheque.chequeNumber }), render(cheque));
  bind(sheet, {
    'tap [data-zoom]': (button) => {
      button.ariaPressed = String(sheet.querySelector('.cheque-image')?.classList.toggle('enlarged'));
    },
  });
}
