import {
  accordion,
  back,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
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
  section,
  sheet,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { bankClick, landingClick, selectAccountView } from './tags';
import { text } from './texts';

const closure = provider('AccountClosure');
const start = open('lvq-pg-accountclosure-accounts');
const midway = onlyIf(closure.hasAccount, start);
const row = 'v2-label-icon-group';

const goOn = {
  form: open('lvq-pg-accountclosure-closeaccountform'),
  branch: open('lvq-pg-accountclosure-branches'),
};

export const accounts = menuPage({
  title: text.Hdr_SelectAccount,
  tag: selectAccountView,
  entry: call(closure.loadAccounts, {
    ...goOn,
    found: enter,
    none: open('lvq-pg-accountclosure-none'),
    error: open('lvq-pg-accountclosure-unavailable'),
  }),
  intro: text.Txt_SelectAccount,
  rows: [ways(closure.accountRows, call(closure.setInitDropdowns, goOn))],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const none = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: text.Hdr_None,
  message: text.Txt_None,
  done: [text.Btn_ok, leave],
});

export const branches = page({
  title: text.Hdr_Branches,
  entry: midway,
  blocks: [
    heading(closure.accountName),
    paragraph(closure.whyAtBranch),
    block(row, {
      from: closure.getAccountClosureBranchDeatiledata,
      set: { variation: 'divider', imageIcon: 'c-location', imageColor: 'tap' },
    }),
  ],
  footer: [button(text.Btn_ok, back)],
});

export const form = formPage({
  title: text.Hdr_Form,
  entry: midway,
  fields: [
    heading(closure.accountName),
    section({}, [
      accordion({ from: closure.getAccountClosureBalancedata }, ({ head }) => [
        head(row, { map: { title: 'catagoryDesc', value: 'totalBalance' } }),
      ]),
    ]),
    paragraph(closure.getAccountclosureCloseaccountformCardHeader, { when: closure.hasCard }),
    block(row, {
      when: closure.hasCard,
      from: closure.getCardData,
      set: { variation: 'divider', imageIcon: 'c-card', imageColor: 'tap' },
      cssClass: 'lumora-mb-5',
    }),
    choice(
      text.Lbl_closurereason,
      closure.reasonTile,
      tell(closure.beginTicking, { then: open('lvq-pg-accountclosure-reasons') }),
    ),
    heading(text.Lbl_transferbalto, { when: closure.hasMoney }),
    choice(
      text.Lbl_ownaccount,
      closure.depositAccountTile,
      tell(closure.beginTicking, { then: open('lvq-pg-accountclosure-own-accounts') }),
      { when: closure.hasMoney },
    ),
    choice(
      text.Lbl_otherbank,
      closure.otherBankTile,
      tell(closure.beginTicking, { then: open('lvq-pg-accountclosure-banks') }),
      { when: closure.hasMoney },
    ),
    field(text.Lbl_accountnumber, closure.accountNumberField, tell(closure.enterAccountNumber), {
      when: closure.goesToOtherBank,
    }),
    field(text.Lbl_holder, closure.holderField, tell(closure.enterHolder), {
      when: closure.goesToOtherBank,
      maxLength: 40,
    }),
  ],
  submit: [
    text.Btn_proceed,
    tagged(landingClick(text.Btn_proceed), open('lvq-pg-accountclosure-confirm')),
    { enabled: closure.enableAccountClosureFormProceedButton },
  ],
  cancel: [text.Btn_cancel, tagged(landingClick(text.Btn_cancel), back)],
});

/** Below the total. */
export const balanceDetail = page({
  blocks: [
    block(row, {
      from: closure.getAccountClosureAvailableBalancedata,
      set: { titleVariation: 'normal-neutral', titleIconColor: 'tap' },
      on: { titleIconClicked: open('lvq-pg-accountclosure-available-balance') },
    }),
  ],
});

export const availableBalance = sheet({
  title: text.Lbl_availablebal,
  blocks: [paragraph(text.Lbl_availablebalnotes)],
  footer: [button(text.Btn_ok, close())],
});

const confirmChoice = tell(closure.confirmButtonClick, { then: close() });

export const reasons = pickerSheet({
  title: text.Lbl_closurereason,
  entry: midway,
  options: closure.getAccClosureReasonList,
  onPick: tell(closure.tick),
  blocks: [
    field(
      text.Lbl_closureremarks,
      closure.getAccountClosureOtherReason,
      tell(closure.showOtherReasonErrorMsg),
      { when: closure.hasOtherReason, maxLength: 120 },
    ),
  ],
  footer: [text.Btn_confirm, confirmChoice, { enabled: closure.reasonConfirmState }],
});

export const ownAccounts = pickerSheet({
  title: text.Lbl_ownaccount,
  entry: midway,
  options: closure.ownAccountOptions,
  onPick: tell(closure.tick),
  noResult: text.Txt_NoAccount,
  footer: [text.Btn_confirm, confirmChoice, { enabled: closure.depositConfirmState }],
});

export const banks = pickerSheet({
  title: text.Lbl_otherbank,
  entry: midway,
  search: { label: text.Lbl_SearchBank },
  options: closure.bankOptions,
  onPick: tell(closure.tick),
  noOption: text.Txt_NoBank,
  footer: [text.Btn_next, tagged(bankClick('Next'), confirmChoice), { enabled: closure.bankConfirmState }],
  cancel: [text.Btn_cancel, tagged(bankClick('Cancel'), close())],
});

export const confirm = confirmSheet({
  title: text.Lbl_preconfonotes,
  entry: onlyIf(closure.enableAccountClosureFormProceedButton, start),
  details: closure.summary,
  note: closure.consequences,
  confirm: [
    text.Btn_confirm,
    call(closure.accountClosureUpdateAPICall, {
      successEvent: open('lvq-pg-accountclosure-success-700'),
      refused: replace('lvq-pg-accountclosure-failed'),
      unknown: start,
    }),
  ],
});

export const success = resultPage({
  title: text.Lbl_Hdr_successconf,
  entry: onlyIf(closure.isClosed, start),
  message: closure.getAccountClosureSuccessPageContent,
  blocks: [
    section({}, [
      accordion({ from: closure.getAccountClosureSuccessdata }, ({ head }) => [
        head(row, { map: { title: 'catagoryDesc', descValue: 'value', value: 'subValue' } }),
      ]),
    ]),
  ],
  done: [text.Btn_backtodashboard, open('dashboardpage')],
});

/** Below the account. */
export const successDetail = page({ blocks: [details(closure.getAccountClosuresuccessDeatiledata)] });

export const failed = errorSheet({
  title: text.Hdr_Failed,
  message: text.Txt_Failed,
  also: [text.Btn_Again, start],
});
