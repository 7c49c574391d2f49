/*
 * Lays out the card's main page and the pages and sheets that branch off from it, for a missing
 * card, failures and a replacement. On entry the main page asks the provider which state the card
 * is in, and either stays or opens another page by the name of the answer. The pages keep no data
 * of their own: what one step leaves for the next is held in BnplManage.
 */
import {
  block,
  call,
  confirmSheet,
  details,
  enter,
  errorSheet,
  heading,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  richText,
  unavailablePage,
  way,
} from '#lumora/builders';
import { cardText as text } from './texts';

const manage = provider('BnplManage');
/**
 * Opening the main page runs its entry check again, so a flow that ends here shows the card as the
 * bank then has it.
 */
const start = open('lvq-pg-bnpl-card');

export const card = menuPage({
  title: text.Hdr_PayLater,
  secured: true,
  entry: call(manage.checkBnplManage, {
    BnplActive: enter,
    BnplNonActive: open('lvq-pg-bnpl-setup'),
    NoBnpl: open('lvq-pg-bnpl-no-card'),
    error: open('lvq-pg-bnpl-unavailable'),
  }),
  // It also comes at the end of the set-up, to which no way leads back.
  onBack: leave,
  rows: [
    details(manage.cardRows, { destroy: manage.hideCard }),
    // One button for both, so that it keeps the focus.
    block('v2-button', {
      from: into('text', manage.cardButton),
      set: { buttonVariation: 'secondary-block' },
      on: {
        buttonClicked: call(manage.showButtonClick, { error: open('lvq-pg-bnpl-details-failed') }),
      },
    }),
    heading(text.Hdr_Money),
    details(manage.moneyRows),
    way(text.Lbl_Purchases, open('lvq-pg-bnpl-purchases'), { icon: 'c-shopping' }),
    way(text.Lbl_ChangeAccount, open('lvq-pg-bnpl-account'), { icon: 'c-bank' }),
    way(text.Lbl_VerifyAccount, open('lvq-pg-bnpl-verify'), { icon: 'c-key', when: manage.isToBeVerified }),
    way(
      text.Lbl_AddToWallet,
      call(manage.addToWallet, { added: start, error: open('lvq-pg-bnpl-wallet-failed') }),
      { icon: 'c-wallet', when: manage.isWalletOpen },
    ),
    way(text.Lbl_ReplaceCard, open('lvq-pg-bnpl-replace'), { icon: 'c-card' }),
  ],
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  blocks: [richText(manage.callLine)],
  start,
});

export const detailsFailed = errorSheet({ title: text.Hdr_DetailsFailed, message: text.Txt_DetailsFailed });

export const walletFailed = errorSheet({ title: text.Hdr_WalletFailed, message: text.Txt_WalletFailed });

/**
 * Blocking needs the id of a loaded account, so without one the entry leads to the main page. An
 * unknown outcome leads there too, where the account is loaded again.
 */
export const replaceCard = confirmSheet({
  title: text.Hdr_ReplaceCard,
  entry: onlyIf(manage.hasAccount, start),
  intro: text.Txt_ReplaceCard,
  confirm: [
    text.Btn_ReplaceCard,
    call(manage.blockCard, {
      replaced: open('lvq-pg-bnpl-replaced'),
      refused: replace('lvq-pg-bnpl-replace-failed'),
      unknown: start,
    }),
  ],
});

/**
 * The entry lets a visit through only after a replacement, so that nobody reads of a success that
 * didn't happen.
 */
export const replaced = resultPage({
  title: text.Hdr_Replaced,
  entry: onlyIf(manage.isReplaced, start),
  message: text.Txt_Replaced,
  details: manage.newCardRows,
  done: [text.Btn_Done, start],
});

export const replaceFailed = errorSheet({
  title: text.Hdr_ReplaceFailed,
  message: text.Txt_ReplaceFailed,
  blocks: [richText(manage.callLine)],
});
