/** The pages on which a customer chooses where a loan is paid out, for the `PayOutProvider` of any loan. */
import {
  button,
  call,
  choice,
  close,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  menuPage,
  type Methods,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import type { Caption } from '#lumora/builders/provider';
import type { Step } from '#lumora/builders/steps';
import type { PayOutProvider } from './pay-out-provider';
import { payOutText as text } from './texts';

type PayOuts = Methods<Omit<PayOutProvider, 'prepare'>>;

/** Of the features that bring such pages. */
type Road = 'tandrill' | 'lvq-pg-uplxsell';

interface Own {
  /** Where the road begins. */
  readonly start: Step;
  /** Once it is settled where the money goes. */
  readonly next: Step;
}

interface Mobile {
  readonly payOutTitle?: Caption;
  /** Where somebody's mobile number is named, if not on page 360. */
  readonly mobile?: Step;
  /** What comes first for whoever has the money sent to his own number. */
  readonly ownMobile?: Step;
}

/** By the bank's numbers: 300 is `payout`, 310 `bank`, 320 `banks`, 360 `mobile` and 910 `refused`. */
export function payOutPages(
  pay: PayOuts,
  road: Road,
  { payOutTitle = text.Hdr_PayOut, ...own }: OtherBank & Mobile,
) {
  const { start, next } = own;
  return {
    payout: menuPage({
      title: payOutTitle,
      entry: call(pay.getDisbursementOptions, {
        shown: enter,
        untold: enter,
        start,
        unavailable: open(`${road}-payout-unavailable`),
      }),
      rows: [
        paragraph(text.Txt_NotListed, { when: pay.areUntold }),
        ways(pay.disbursementRows, tell(pay.selectDisbursement, { then: next })),
        heading(text.Hdr_Elsewhere),
        ways(pay.ownMobileRows, tell(pay.selectDisbursement, { then: own.ownMobile ?? next })),
        ways(pay.chequeRows, tell(pay.selectDisbursement, { then: next })),
        way(text.Lbl_OtherBank, tell(pay.cleanOtherBank, { then: own.bank ?? open(`${road}-310`) }), {
          icon: 'c-bank',
        }),
        way(text.Lbl_Mobile, own.mobile ?? open(`${road}-360`), {
          icon: 'c-mobile',
          when: pay.paysMobiles,
        }),
      ],
    }),

    mobile: formPage({
      title: text.Hdr_Mobile,
      entry: onlyIf(pay.hasLoan, start),
      fields: [
        field(text.Lbl_MobileNumber, pay.mobileField, tell(pay.enterMobileNumber), {
          maxLength: 20,
          onLeave: tell(pay.leaveMobileField),
        }),
        button(text.Btn_Contacts, tell(pay.openPromptPayPhonePicker), { look: 'secondary' }),
      ],
      submit: [
        text.Btn_Continue,
        call(pay.selectMobileNumber, { chosen: next, refused: open(`${road}-910`) }),
        { enabled: pay.hasMobileNumber },
      ],
    }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start: open(`${road}-300`) }),

    ...otherBankPages(pay, road, own),
  };
}

interface OtherBank extends Own {
  /** What is there, if not the customer's account. */
  readonly title?: Caption;
  readonly accountNumber?: Caption;
  readonly bankName?: Caption;
  /** Where the account is named, if not on page 310. */
  readonly bank?: Step;
}

/** For a loan that goes to another bank only. The numbers are the same. */
export const otherBankPages = (
  pay: PayOuts,
  road: Road | 'balancetransfer',
  {
    start,
    next,
    title = text.Hdr_OtherBank,
    accountNumber = text.Lbl_AccountNumber,
    bankName = text.Lbl_Bank,
  }: OtherBank,
) => ({
  bank: formPage({
    title,
    entry: onlyIf(pay.hasLoan, start),
    fields: [
      choice(
        bankName,
        pay.bankField,
        call(pay.readOtherBanks, {
          bottomsheetNextPage: open(`${road}-320`),
          refused: open(`${road}-910`),
        }),
      ),
      field(text.Lbl_BranchCode, pay.bsbField, tell(pay.checkOtherBankBsbcode), {
        kind: 'numeric-only',
        when: pay.asksBranchCode,
        onLeave: tell(pay.leaveBsbField),
      }),
      field(accountNumber, pay.accountNumberField, tell(pay.changeOtherBankAccountNumber)),
    ],
    submit: [
      text.Btn_Continue,
      call(pay.selectOtherBank, { chosen: next, refused: open(`${road}-910`) }),
      { enabled: pay.hasOtherBankAccount },
    ],
  }),

  banks: pickerSheet({
    title: bankName,
    entry: onlyIf(pay.hasBanks, start),
    search: {},
    options: pay.otherBanks,
    onPick: tell(pay.selectOtherBankName, { then: close() }),
  }),

  refused: errorSheet({ title: text.Hdr_Unable }),
});
