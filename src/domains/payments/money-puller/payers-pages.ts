/*
 * Declares the pages on which payers are listed, registered and deleted. A page names provider
 * methods for its content and maps the result a call returns, such as "PAYERS" or "refused", to
 * where the customer goes next, so these keys must match what MoneyPullerPayersFdm returns. From
 * the list the way leads to a pull, to bank setup, review and result, or through the manage page
 * to deletion and its result. Pages that need earlier data check for it on entry and otherwise
 * send the customer to the list, which loads afresh.
 */
import {
  asSheet,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  fixed,
  formPage,
  heading,
  leave,
  menuPage,
  more,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  stay,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { back, closes, text } from './texts';

const payers = provider('MoneyPullerPayers');
/**
 * Needed here just to start a pull by proxy from the list.
 */
const pull = provider('MoneyPuller');
/**
 * The list is where failed entry checks, finished results and calls with an unknown outcome lead.
 */
const start = open('lvq-pg-moneypuller-100');
const refused = open('lvq-pg-moneypuller-failed');
/**
 * Holds when the bank did send a list and it was empty. If it sent none, the "not listed"
 * paragraph shows instead, so the two messages don't appear together.
 */
const isNone = { when: payers.hasNoPayers };

/**
 * Shared by the list and the manage page. On "MORE" the customer stays, since the provider has
 * added the new entries to the list on show.
 */
const furtherPayers = more(
  text.list.Btn_MoneyPuller_More,
  call(payers.loadMorePayers, { MORE: stay, error: open('lvq-pg-moneypuller-unavailable') }),
  { when: payers.hasMorePayers, look: 'secondary' },
);

/**
 * A tap on a payer first stores it through payerClick and then opens the amount page, which
 * depends on that choice. The way to the manage page shows only if there are payers to delete.
 */
export const payerList = menuPage({
  title: text.list.Hdr_MoneyPuller,
  header: back,
  entry: call(payers.getPayerList, { PAYERS: enter, error: open('lvq-pg-moneypuller-unavailable') }),
  rows: [
    way(text.list.Lbl_MoneyPuller_100_NewPayer, open('lvq-pg-moneypuller-bank-setup'), { icon: 'c-plus' }),
    heading(text.list.Txt_MoneyPuller_100_Payers, { when: payers.hasPayers }),
    ways(payers.payerList, tell(payers.payerClick, { then: open('lvq-pg-moneypuller-200') })),
    furtherPayers,
    heading(text.list.Txt_MoneyPuller_100_NoPayersAvailable, isNone),
    paragraph(text.list.Txt_MoneyPuller_100_MessageText1, isNone),
    paragraph(text.list.Txt_MoneyPuller_100_NotListed, { when: payers.areUntold }),
    heading(text.list.Hdr_MoneyPuller_More),
    way(
      text.amount.Hdr_MoneyPuller_Proxy,
      tell(pull.startProxy, { then: open('lvq-pg-moneypuller-proxy') }),
      {
        icon: 'c-mobile',
      },
    ),
    way(text.list.Hdr_MoneyPuller_Requests, open('lvq-pg-moneypuller-requests'), { icon: 'c-notification' }),
    way(text.list.Hdr_MoneyPuller_Manage, open('lvq-pg-moneypuller-manage'), {
      icon: 'c-delete',
      when: payers.hasPayers,
    }),
    way(text.intro.Hdr_MoneyPullerIntro, open('lvq-pg-moneypuller-intro'), { icon: 'c-help' }),
  ],
  onBack: leave,
});

/**
 * Retry needs no call of its own: it opens the list, whose entry asks the bank again.
 */
export const unavailable = unavailablePage({
  title: text.list.Txt_MoneyPuller_100_UnableToLoad,
  iconLabel: text.aria.Txt_MoneyPuller_iconFailed,
  start,
  also: [text.list.Link_MoneyPuller_100_Retry, start],
});

export const intro = asSheet(
  page({
    title: text.intro.Hdr_MoneyPullerIntro,
    header: closes,
    blocks: [
      details(
        fixed([
          {
            imageIcon: 'c-bank',
            title: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP1,
            note: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp1,
          },
          {
            imageIcon: 'c-clock',
            title: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP2,
            note: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp2,
          },
          {
            imageIcon: 'c-shield',
            title: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP3,
            note: text.intro.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp3,
          },
        ]),
      ),
    ],
  }),
);

/**
 * Next makes no call; it opens the review, and the registration goes out when that is confirmed.
 * The same canRegister enables the button here and guards the review's entry.
 */
export const bankSetup = formPage({
  title: text.list.Lbl_MoneyPuller_100_NewPayer,
  header: back,
  entry: call(payers.bankSetup, { BANKS: enter, error: open('lvq-pg-moneypuller-no-banks') }),
  intro: text.bank.Txt_MoneyPuller_BankSetup,
  fields: [
    choice(text.bank.Lbl_MoneyPuller_Bank, payers.selectedBank, open('lvq-pg-moneypuller-120')),
    field(
      text.manage.Txt_MoneyPullerManage_600_AccountNumber,
      payers.accountNumberField,
      tell(payers.enterAccountNumber),
      { kind: 'numeric-only' },
    ),
  ],
  submit: [text.amount.Btn_Next, open('lvq-pg-moneypuller-register'), { enabled: payers.canRegister }],
});

/**
 * Opening bank setup runs its entry call, so this is also how the banks are asked for again.
 */
const toBanks = open('lvq-pg-moneypuller-bank-setup');

export const noBanks = unavailablePage({
  title: text.bank.Txt_MoneyPuller_120_UnableToLoad,
  iconLabel: text.aria.Txt_MoneyPuller_iconFailed,
  start: toBanks,
  also: [text.bank.Lbl_MoneyPuller_120_Retry, toBanks],
});

/**
 * The options come from the banks that bankSetup has stored, hence the check on entry. A pick is
 * stored before the sheet closes, and the form then shows it through selectedBank.
 */
export const bankList = pickerSheet({
  title: text.bank.Lbl_MoneyPuller_Bank,
  header: closes,
  entry: onlyIf(payers.hasBanks, start),
  options: payers.bankList,
  onPick: tell(payers.optionListEmitter, { then: close() }),
  search: {},
});

/**
 * Success replaces the review with the result, while a refusal opens the error sheet. When the
 * outcome is unknown the customer goes back to the list, which loads anew and can show whether the
 * payer is there.
 */
export const register = reviewPage({
  title: text.recap.Txt_MoneyPuller_600_RequestFrom,
  header: back,
  entry: onlyIf(payers.canRegister, start),
  intro: text.recap.Txt_MoneyPuller_600_Agree,
  details: payers.formatAccountReg,
  confirm: [
    text.recap.Btn_MoneyPuller_600_Confirm,
    call(payers.register, {
      MPRegisterSucess: replace('lvq-pg-moneypuller-registered'),
      refused,
      unknown: start,
    }),
  ],
});

/**
 * Its details are the lines that register stored as "done"; without them the entry check leads
 * back to the list.
 */
export const registered = resultPage({
  title: text.result.Txt_MoneyPuller_700_PayerRegistered,
  iconLabel: text.aria.Txt_MoneyPuller_iconSuccess,
  entry: onlyIf(payers.isDone, start),
  message: text.result.Txt_MoneyPuller_700_PayerRegisteredMessage,
  details: payers.result,
  done: [text.result.Btn_Done, start],
});

/**
 * Works on the payer stored by payerClick, so it must run after a tap. Kept apart because the
 * retry on the error sheet runs it again.
 */
const showInstruction = call(payers.getInstructionData, {
  INSTRUCTION: open('lvq-pg-moneypuller-delete'),
  error: open('lvq-pg-moneypuller-no-instruction'),
});

/**
 * Shows the same rows as the first page, but here a tap fetches the payer's instruction instead of
 * starting a pull. It doesn't load the list itself and relies on the one already there.
 */
export const manage = menuPage({
  title: text.list.Txt_MoneyPuller_100_SelectToDelReg,
  header: back,
  entry: onlyIf(payers.isBegun, start),
  rows: [ways(payers.payerList, tell(payers.payerClick, { then: showInstruction })), furtherPayers],
});

/**
 * Retry closes this sheet before it asks again, so a second failure doesn't stack another sheet on
 * the first. The chosen payer is still stored by then.
 */
export const noInstruction = errorSheet({
  title: text.manage.Txt_MYMoneyPullerManage_600_UnableToLoad,
  iconLabel: text.aria.Txt_MoneyPuller_iconFailed,
  entry: onlyIf(payers.hasPayer, start),
  also: [text.manage.Txt_MYMoneyPullerManage_600_Retry, close(1, showInstruction)],
});

/**
 * The details come from the payer as getInstructionData has just updated it. A refusal replaces
 * this sheet with the error sheet, where the register page opens it on top.
 */
export const remove = confirmSheet({
  title: text.manage.Hdr_MoneyPuller_Delete,
  header: closes,
  entry: onlyIf(payers.hasPayer, start),
  intro: text.manage.Txt_MoneyPuller_Delete,
  details: payers.instruction,
  confirm: [
    text.manage.Btn_MoneyPuller_Delete,
    call(payers.deletePayer, {
      MPDeleteSucess: open('lvq-pg-moneypuller-deleted'),
      refused: replace('lvq-pg-moneypuller-failed'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
});

/**
 * Uses the same "done" lines as the registration result; deletePayer fills them from the payer it
 * deleted.
 */
export const removed = resultPage({
  title: text.result.Txt_MoneyPuller_700_PayerDeleted,
  iconLabel: text.aria.Txt_MoneyPuller_iconSuccess,
  entry: onlyIf(payers.isDone, start),
  message: text.result.Txt_MoneyPuller_700_PayerDeleteMessage,
  details: payers.result,
  done: [text.result.Btn_Done, start],
});

/**
 * Opened after a refused registration or deletion, and by the recap page for a refused pull. Its
 * tag reads the error that refuse stored just before.
 */
export const failed = errorSheet({
  title: text.result.Hdr_Failed,
  iconLabel: text.aria.Txt_MoneyPuller_iconFailed,
  tag: payers.errorTag,
});
