/** The pages on which a customer pays from one of his accounts, for the `PaymentProvider` of whatever he pays. */
import type { Block, PageDocument } from '#core/domains/page';
import {
  asSheet,
  block,
  button,
  calendarSheet,
  call,
  chips,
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
  type Methods,
  note,
  onlyIf,
  open,
  type PageId,
  pickerSheet,
  replace,
  resultPage,
  reviewPage,
  tagged,
  tell,
  unavailablePage,
  wayOut,
  ways,
} from '#lumora/builders';
import type { PageStep } from '#lumora/builders/page';
import type { Hearing } from '#lumora/builders/parts';
import type { Caption, Words } from '#lumora/builders/provider';
import type { Step } from '#lumora/builders/steps';
import type { TagOf } from '#lumora/builders/tags';
import type { PaymentProvider } from './payment-provider';
import { paymentText as text } from './payment-texts';
import { notPrinted } from './print-receipt';

interface Own {
  readonly title: Caption;
  /** Of further pages, where the market has words of its own for them. */
  readonly titles?: Readonly<
    Partial<Record<'amount' | 'sources' | 'days' | 'recurring' | 'review', Caption>>
  >;
  /** What stands on further pages, where the market has words of its own for it. */
  readonly words?: Readonly<
    Record<'from' | 'save' | 'cancel' | 'leaving' | 'whatIsLost' | 'leave' | 'stay', Caption>
  >;
  /** What screen readers call the way out of these pages. */
  readonly wayOut?: Readonly<Record<'back' | 'close', Caption>>;
  /** And the button that leads on from the amount. */
  readonly wayOn?: Caption;
  readonly question: Caption;
  /** It has the question above it only while this is true. */
  readonly asks?: NonNullable<Parameters<typeof heading>[1]>['when'];
  /** Begins the list of what he can pay anew. Its outcomes are the pages for who can't pay anything. */
  readonly entry: PageStep;
  readonly unavailable: Caption;
  readonly receives: Caption;
  /** Above the field for the amount. */
  readonly offers?: readonly Block[];
  /** Takes the chosen one, where that may not lead straight to the amount. */
  readonly choose?: Hearing<string>;
  /** Above that list, and below it. */
  readonly above?: readonly Block[];
  readonly others?: readonly Block[];
  /** What else a payment has to say. */
  readonly fields?: readonly Block[];
  /** From there on, where it isn't the review. */
  readonly next?: PageStep;
  /** What the review's button does, where it does more than to pay. */
  readonly confirm?: PageStep;
  readonly note?: Words;
  readonly failed: Caption;
  /** From there on, where that isn't always back to the review. */
  readonly closeFailed?: PageStep;
  /** Of what is paid, where not all of it shows at once: what shows, and the buttons for the rest. */
  readonly receipt?: { readonly lines: Parameters<typeof details>[0]; readonly blocks: readonly Block[] };
  readonly tag?: TagOf<undefined>;
  readonly paidTag?: TagOf<undefined>;
  /** Of taps on the sheets. */
  readonly tapTags?: Readonly<Record<'setDay' | 'keepDay' | 'saveRecurring', TagOf<unknown>>>;
}

/** Of the features that bring such pages. */
type RoadOf<Page> = Page extends `lvq-pg-${infer Road}-destinations` ? Road : never;

/** Each is registered as "lvq-pg-<road>-<its name here>". */
export function paymentPages(pay: Methods<Omit<PaymentProvider, 'prepare'>>, road: RoadOf<PageId>, own: Own) {
  const start = open(`lvq-pg-${road}-destinations`);
  const midway = onlyIf(pay.hasDestination, start);
  const tapped = <Needs>(name: keyof NonNullable<Own['tapTags']>, step: Step<Needs>): Step<Needs> =>
    own.tapTags ? tagged(own.tapTags[name], step) : step;
  const header = (way: 'back' | 'close') => own.wayOut && wayOut(own.wayOut[way]);
  const words = own.words ?? {
    from: text.Lbl_From,
    save: text.Btn_Save,
    cancel: text.Btn_Cancel,
    leaving: text.Hdr_Leave,
    whatIsLost: text.Txt_Leave,
    leave: text.Btn_Leave,
    stay: text.Btn_Stay,
  };
  /** Where money is exchanged. */
  const rate = [
    note(pay.rateText, { when: pay.isExchanged }),
    button(text.Btn_Retry, tell(pay.askAgain), { when: pay.lacksRate, look: 'secondary' }),
  ];

  return {
    destinations: menuPage({
      title: own.title,
      tag: own.tag,
      entry: own.entry,
      rows: [
        ...(own.above ?? []),
        heading(own.question, { when: own.asks }),
        ways(pay.destinations, own.choose ?? tell(pay.choose, { then: open(`lvq-pg-${road}-amount`) })),
        ...(own.others ?? []),
      ],
      onBack: call(pay.back, { ask: open(`lvq-pg-${road}-leaving`), leave }),
    }),

    ineligible: unavailablePage({ title: own.unavailable }),

    unavailable: unavailablePage({ title: own.unavailable, start }),

    leaving: confirmSheet({
      title: words.leaving,
      entry: midway,
      intro: words.whatIsLost,
      confirm: [words.leave, close(1, leave)],
      cancel: [words.stay, close()],
    }),

    amount: formPage({
      title: own.titles?.amount ?? text.Hdr_Amount,
      header: header('back'),
      entry: midway,
      fields: [
        details(pay.getPaymentInfoPageAccount),
        choice(words.from, pay.fromAccount, open(`lvq-pg-${road}-sources`)),
        ...(own.offers ?? []),
        field(text.Lbl_Amount, pay.amountField, tell(pay.setAmountInputInit), {
          kind: 'amount',
          when: pay.isLocal,
        }),
        field(text.Lbl_Send, pay.sendField, tell(pay.updateSendForeignAmount), {
          kind: 'amount',
          when: pay.isExchanged,
        }),
        field(own.receives, pay.receiveField, tell(pay.updateReceiveForeignAmount), {
          kind: 'amount',
          when: pay.isExchanged,
        }),
        ...rate,
        ...(own.fields ?? []),
        choice(text.Lbl_Date, pay.date, open(`lvq-pg-${road}-days`), { when: pay.isLocal }),
        choice(text.Lbl_Repeat, pay.recurrence, open(`lvq-pg-${road}-recurring`), { when: pay.isLocal }),
      ],
      note: own.note,
      submit: [
        text.Btn_Next,
        own.next ?? open(`lvq-pg-${road}-review`),
        { enabled: pay.canPay, spoken: own.wayOn },
      ],
    }),

    sources: pickerSheet({
      title: own.titles?.sources ?? text.Hdr_From,
      header: header('close'),
      entry: midway,
      options: pay.sources,
      onPick: tell(pay.chooseExistingFromAccount, { then: close() }),
    }),

    days: calendarSheet({
      title: own.titles?.days ?? text.Hdr_Date,
      header: header('close'),
      entry: midway,
      days: pay.days,
      onPick: tapped('setDay', tell(pay.chooseDay, { then: close() })),
      onClosed: own.tapTags && tagged(own.tapTags.keepDay),
    }),

    recurring: asSheet(
      formPage({
        title: own.titles?.recurring ?? text.Hdr_Repeat,
        header: header('close'),
        entry: call(pay.openRecurring, { form: enter, start }),
        fields: [
          chips(text.Lbl_Repeat, pay.rhythms, tell(pay.chooseRhythm)),
          block('v2-label-icon-group', {
            when: pay.repeats,
            from: pay.untilCanceled,
            set: { title: text.Lbl_UntilCanceled, isSwitch: true },
            on: { switchToggle: tell(pay.switchUntilCanceled) },
          }),
          heading(text.Lbl_End, { when: pay.ends }),
          chips(text.Lbl_End, pay.counts, tell(pay.chooseEnd), { when: pay.ends }),
        ],
        submit: [
          words.save,
          tapped('saveRecurring', tell(pay.saveRecurring, { then: close() })),
          { enabled: pay.canSaveRecurring },
        ],
        cancel: [words.cancel, close()],
      }),
    ),

    review: reviewPage({
      title: own.titles?.review ?? text.Hdr_Review,
      header: header('back'),
      // The rate may be on its way again by the time that the page is there.
      entry: onlyIf(pay.hasAmount, start),
      details: pay.summary,
      blocks: [...rate, note(pay.whyNot)],
      confirm: [
        text.Btn_Pay,
        own.confirm ??
          call(pay.submit, {
            paid: replace(`lvq-pg-${road}-paid`),
            refused: open(`lvq-pg-${road}-failed`),
            unknown: start,
          }),
        { enabled: pay.canPay },
      ],
    }),

    failed: errorSheet({ title: own.failed, done: [text.Btn_Close, own.closeFailed ?? close()] }),

    paid: resultPage({
      title: text.Hdr_Done,
      tag: own.paidTag,
      entry: onlyIf(pay.isPaid, start),
      message: pay.paidMessage,
      details: own.receipt?.lines ?? pay.receipt,
      blocks: [
        ...(own.receipt?.blocks ?? []),
        button(text.Btn_Another, start, { when: pay.hasMoreToPay, look: 'secondary', cssClass: notPrinted }),
      ],
      done: [text.Btn_Done, leave, { cssClass: notPrinted }],
      also: [text.Btn_Print, tell(pay.showPrintReceipt), { cssClass: notPrinted }],
    }),
  } satisfies Record<string, PageDocument>;
}
