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
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const payers = provider('MoneyPullerPayers');
const pull = provider('MoneyPuller');
const start = open('lvq-pg-moneypuller-100');
const refused = open('lvq-pg-moneypuller-failed');
const isNone = { when: payers.hasNoPayers };

export const payerList = menuPage({
  title: text.Hdr_MoneyPuller,
  entry: call(payers.getPayerList, { PAYERS: enter, error: open('lvq-pg-moneypuller-unavailable') }),
  rows: [
    way(text.Lbl_MoneyPuller_100_NewPayer, open('lvq-pg-moneypuller-bank-setup'), { icon: 'c-plus' }),
    heading(text.Txt_MoneyPuller_100_Payers, { when: payers.hasPayers }),
    ways(payers.payerList, tell(payers.payerClick, { then: open('lvq-pg-moneypuller-200') })),
    heading(text.Txt_MoneyPuller_100_NoPayersAvailable, isNone),
    paragraph(text.Txt_MoneyPuller_100_MessageText1, isNone),
    heading(text.Hdr_MoneyPuller_More),
    way(text.Hdr_MoneyPuller_Proxy, tell(pull.startProxy, { then: open('lvq-pg-moneypuller-proxy') }), {
      icon: 'c-mobile',
    }),
    way(text.Hdr_MoneyPuller_Requests, open('lvq-pg-moneypuller-requests'), { icon: 'c-notification' }),
    way(text.Hdr_MoneyPuller_Manage, open('lvq-pg-moneypuller-manage'), {
      icon: 'c-delete',
      when: payers.hasPayers,
    }),
    way(text.Hdr_MoneyPullerIntro, open('lvq-pg-moneypuller-intro'), { icon: 'c-help' }),
  ],
  onBack: leave,
});

export const unavailable = unavailablePage({
  title: text.Txt_MoneyPuller_100_UnableToLoad,
  start,
});

export const intro = asSheet(
  page({
    title: text.Hdr_MoneyPullerIntro,
    blocks: [
      details(
        fixed([
          {
            imageIcon: 'c-bank',
            title: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP1,
            note: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp1,
          },
          {
            imageIcon: 'c-clock',
            title: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP2,
            note: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp2,
          },
          {
            imageIcon: 'c-shield',
            title: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP3,
            note: text.Txt_MoneyPullerIntro_100_MoneyPullerUSP1WriteUp3,
          },
        ]),
      ),
    ],
  }),
);

export const bankSetup = formPage({
  title: text.Lbl_MoneyPuller_100_NewPayer,
  entry: call(payers.bankSetup, { BANKS: enter, error: open('lvq-pg-moneypuller-unavailable') }),
  intro: text.Txt_MoneyPuller_BankSetup,
  fields: [
    choice(text.Lbl_MoneyPuller_Bank, payers.selectedBank, open('lvq-pg-moneypuller-120')),
    field(
      text.Txt_MoneyPullerManage_600_AccountNumber,
      payers.accountNumberField,
      tell(payers.enterAccountNumber),
      { kind: 'numeric-only', maxLength: 20 },
    ),
  ],
  submit: [text.Btn_Next, open('lvq-pg-moneypuller-register'), { enabled: payers.canRegister }],
});

export const bankList = pickerSheet({
  title: text.Lbl_MoneyPuller_Bank,
  entry: onlyIf(payers.hasBanks, start),
  options: payers.bankList,
  onPick: tell(payers.optionListEmitter, { then: close() }),
  search: {},
});

export const register = reviewPage({
  title: text.Txt_MoneyPuller_600_RequestFrom,
  entry: onlyIf(payers.canRegister, start),
  intro: text.Txt_MoneyPuller_600_Agree,
  details: payers.formatAccountReg,
  confirm: [
    text.Btn_MoneyPuller_600_Confirm,
    call(payers.register, {
      MPRegisterSucess: replace('lvq-pg-moneypuller-registered'),
      refused,
      unknown: start,
    }),
  ],
});

export const registered = resultPage({
  title: text.Txt_MoneyPuller_700_PayerRegistered,
  entry: onlyIf(payers.isDone, start),
  message: text.Txt_MoneyPuller_700_PayerRegisteredMessage,
  details: payers.result,
  done: [text.Btn_Done, start],
});

export const manage = menuPage({
  title: text.Txt_MoneyPuller_100_SelectToDelReg,
  entry: onlyIf(payers.isBegun, start),
  rows: [ways(payers.payerList, tell(payers.payerClick, { then: open('lvq-pg-moneypuller-delete') }))],
});

export const remove = confirmSheet({
  title: text.Hdr_MoneyPuller_Delete,
  entry: onlyIf(payers.hasPayer, start),
  intro: text.Txt_MoneyPuller_Delete,
  details: payers.getInstructionData,
  confirm: [
    text.Btn_MoneyPuller_Delete,
    call(payers.deletePayer, {
      MPDeleteSucess: open('lvq-pg-moneypuller-deleted'),
      refused: replace('lvq-pg-moneypuller-failed'),
      unknown: start,
    }),
    { look: 'negative' },
  ],
});

export const removed = resultPage({
  title: text.Txt_MoneyPuller_700_PayerDeleted,
  entry: onlyIf(payers.isDone, start),
  message: text.Txt_MoneyPuller_700_PayerDeleteMessage,
  details: payers.result,
  done: [text.Btn_Done, start],
});

export const failed = errorSheet({ title: text.Hdr_Failed, tag: payers.errorTag });
