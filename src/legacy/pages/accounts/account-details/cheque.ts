/** The picture of a cheque that was paid. The bank shows it to those who prove who they are. */
import { showAjaxErrorPopup } from '#legacy/runtime/page/network';
import { closeDialog, openDialog } from '#legacy/runtime/page/dialogs';
import { transactionAmount } from '#legacy/runtime/profile/transaction-list';
import { bind } from '#legacy/toolkit/elements';
import render from './cheque.hbs';
import type { Posting } from './details';
import { askOfAccount } from './open-account';

export async function showChequeImage(transaction: Posting): Promise<void> {
  const outcome = await askOfAccount(
    { event: 'getCheckImage', screenName: 'ktro_ada_chequeImage', expects: 'chequeImage' },
    { refNo: transaction.refNo },
  );
  if (outcome.kind === 'refused' && outcome.why.errorMsg) showAjaxErrorPopup('', outcome.why.errorMsg);
  if (outcome.kind === 'done')
    show({
      ...transaction,
      amount: transactionAmount(transaction),
      image: outcome.reply['chequeImage'],
    });
}

function show(view: object): void {
  const dialog = document.createElement('dialog');
  dialog.className = 'bottom-sheet veiled cheque';
  openDialog(dialog, render(view));
  bind(dialog, {
    'tap [data-close]': () => closeDialog(dialog),
    'tap [data-zoom]': (button) =>
      button.setAttribute('aria-pressed', String(dialog.classList.toggle('enlarged'))),
  });
}
