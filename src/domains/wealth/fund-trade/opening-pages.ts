import {
  call,
  consent,
  enter,
  errorSheet,
  formPage,
  heading,
  onlyIf,
  open,
  pickerSheet,
  close,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { account, check, investor, payerless, preprocessed, start } from './steps';
import { accountOpened } from './tags';
import { accountText as text } from './texts';

/** In the middle of an order, for whoever lacks the account that it needs. */
export const openAccount = formPage({
  title: text.Txt_MutualFunds_OpenAccount_SubTitle,
  tag: account.getMFFundBuyAccountOpeningSiteCatalyst,
  entry: call(account.beginOpening, {
    begun: enter,
    none: open('lvq-pg-mf-buy-account-none'),
    lost: start,
    error: open('lvq-pg-mf-buy-unavailable'),
  }),
  intro: text.Txt_MutualFunds_OpenAccount_Text,
  fields: [
    heading(text.Hdr_Links),
    ways(account.linkRows, tell(account.chooseLink, { then: open('lvq-pg-mf-buy-account-link') })),
    way(text.Lbl_AccountTerms, tell(account.openAccountTerms), { icon: 'c-document' }),
    consent(account.accountConsent, tell(account.agreeToAccount)),
  ],
  submit: [
    text.Btn_MutualFunds_OpenAccount,
    tagged(
      accountOpened,
      call(account.openAccount, {
        opened: replace('lvq-pg-mf-buy-account-opened'),
        refused: open('lvq-pg-mf-buy-account-failed'),
        unknown: start,
      }),
    ),
    { enabled: account.hasAgreed },
  ],
});

export const linkedAccounts = pickerSheet({
  title: text.Hdr_Links,
  tag: account.getMFFundBuyAccountOpeningOthersCurrienciesSiteCatalyst,
  entry: onlyIf(account.isLinking, start),
  options: account.linkOptions,
  onPick: tell(account.linkAccount, { then: close() }),
});

export const noLocalAccount = unavailablePage({
  title: text.Hdr_NoLocalAccount,
  message: account.noLocalAccountText,
});

export const notOpened = errorSheet({ title: text.Hdr_NotOpened });

/** He has opened it, and can't order yet. */
export const untaken = errorSheet({ title: text.Hdr_Untaken });

/**
 * Only the new account says who can pay for what it buys. Each way back from here leads on to the review: whoever goes back
 * from that finds his order, and not this page.
 */
export const opened = resultPage({
  title: text.Hdr_Opened,
  standsIn: 'midway',
  entry: onlyIf(account.isOpened, start),
  message: text.Txt_Opened,
  done: [
    text.Btn_GoOn,
    call(investor.findPayers, { found: call(check.preprocess, preprocessed), ...payerless }),
  ],
  also: [
    text.Btn_MutualFunds_Back,
    call(investor.findPayers, { found: open('lvq-pg-mf-buy'), ...payerless }),
  ],
});
