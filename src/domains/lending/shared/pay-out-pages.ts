/** The pages on which a customer chooses where a loan is paid out, for the `PayOutProvider` of any loan. */
import {
  button,
  call,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  menuPage,
  type Methods,
  onlyIf,
  open,
  type PageId,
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
type RoadOf<Page, Name extends string> = Page extends `lvq-pg-${infer Road}-${Name}` ? Road : never;

interface Own {
  /** Where the road begins. */
  readonly start: Step;
  /** Once it is settled where the money goes. */
  readonly next: Step;
}

/** They are "payout" of the road, and "payout-<name here>". */
export function payOutPages(pay: PayOuts, road: RoadOf<PageId, 'payout-mobile'>, own: Own) {
  const { start, next } = own;
  return {
    payout: menuPage({
      title: text.Hdr_PayOut,
      entry: call(pay.getDisbursementOptions, {
        shown: enter,
        start,
        unavailable: open(`lvq-pg-${road}-payout-unavailable`),
      }),
      rows: [
        ways(pay.disbursementRows, tell(pay.selectDisbursement, { then: next })),
        heading(text.Hdr_Elsewhere),
        ways(pay.ownMobileRows, tell(pay.selectDisbursement, { then: next })),
        way(text.Lbl_OtherBank, tell(pay.cleanOtherBank, { then: open(`lvq-pg-${road}-payout-bank`) }), {
          icon: 'c-bank',
          when: pay.paysOtherBanks,
        }),
        way(text.Lbl_Mobile, open(`lvq-pg-${road}-payout-mobile`), {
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
        call(pay.selectMobileNumber, { chosen: next, refused: open(`lvq-pg-${road}-payout-refused`) }),
        { enabled: pay.hasMobileNumber },
      ],
    }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start: open(`lvq-pg-${road}-payout`) }),

    ...otherBankPages(pay, road, own),
  };
}

interface OtherBank extends Own {
  /** What is there, if not the customer's account. */
  readonly title?: Caption;
  readonly accountNumber?: Caption;
}

/** For a loan that goes to another bank only. They are "payout-bank" and "payout-refused" of the road. */
export const otherBankPages = (
  pay: PayOuts,
  road: RoadOf<PageId, 'payout-bank'>,
  { start, next, title = text.Hdr_OtherBank, accountNumber = text.Lbl_AccountNumber }: OtherBank,
) => ({
  bank: formPage({
    title,
    entry: onlyIf(pay.hasLoan, start),
    fields: [
      field(text.Lbl_BranchCode, pay.bsbField, tell(pay.checkOtherBankBsbcode), {
        kind: 'numeric-only',
        onLeave: tell(pay.leaveBsbField),
      }),
      field(accountNumber, pay.accountNumberField, tell(pay.changeOtherBankAccountNumber), {
        kind: 'numeric-only',
        maxLength: 16,
        onLeave: tell(pay.leaveAccountNumberField),
      }),
    ],
    submit: [
      text.Btn_Continue,
      call(pay.selectOtherBank, { chosen: next, refused: open(`lvq-pg-${road}-payout-refused`) }),
      { enabled: pay.hasOtherBankAccount },
    ],
  }),

  refused: errorSheet({ title: text.Hdr_Unable }),
});
