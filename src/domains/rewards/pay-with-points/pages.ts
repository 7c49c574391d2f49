/*
 * Lays out as data for the builders the screens on which travel purchases are paid with points:
 * what they show, when they may be entered and where outcomes lead. The main path goes from
 * purchases to confirm, whose pay call ends in a result or back at the start. The sheets for cards
 * and the limit hang off purchases, the one for an amount off confirm. They share their state
 * through pwp and pass nothing to each other, so entry conditions on that state name start as the
 * way back. The offer page stands apart and shows itself only when its call finds nothing or
 * fails.
 */
import {
  asSheet,
  block,
  call,
  choice,
  click,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  leave,
  milestone,
  onlyIf,
  open,
  pageView,
  pickerSheet,
  provider,
  replace,
  resultPage,
  section,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { offerText, paidText, travelText as text } from './page-texts';
import { travelPage as travelPageCalled } from './tags';

/**
 * Its members are handed to the builders and not called here.
 */
const pwp = provider('PayWithPoints');
/**
 * One action serves as the fallback of entries, the way on from results and the end of an unknown
 * payment. Changing it moves all of these.
 */
const start = open('lvq-pg-travelpoints-000');
/**
 * The name is made from the same text as the title of purchases, so rewording that title also
 * touches the page names built on this one below.
 */
const travelPage = travelPageCalled(text.Hdr_PWPMultiTxnSelTWP);
const rewards = { flow_name: 'Rewards' };
const editPage = `${travelPage}|Edit Redemption Amount`;
const recapPage = `${travelPage}|Review & Confirm`;

/**
 * The label goes in twice, so that the click and its action can't drift apart.
 */
const clicked = (page: string, label: string) => click(page, label, { action: label });

/**
 * Without a card, or on an error, the customer is sent elsewhere before the form shows. Continue
 * depends on hasChosen, the same condition that confirm asks on entry, so the two must stay in
 * step.
 */
export const purchases = formPage({
  title: text.Hdr_PWPMultiTxnSelTWP,
  tag: milestone(travelPage, ['transaction', 'start', 'Travel With Points'], rewards),
  entry: call(pwp.getSelectedCardId, {
    ready: enter,
    noCard: open('lvq-pg-travelpoints-no-card'),
    error: open('lvq-pg-travelpoints-unavailable'),
  }),
  intro: pwp.introduction,
  fields: [
    choice(text.Lbl_Card, pwp.cardField, open('lvq-pg-travelpoints-cards')),
    details(pwp.available),
    emptyList(text.Txt_NoJourney, { when: pwp.hasNothing }),
    section({}, [
      block('v2-checkbox-group', {
        from: pwp.transactionOptions,
        set: { isMultiple: true },
        on: {
          checkboxChanged: call(pwp.selectTransaction, {
            chosen: stay,
            limit: open('lvq-pg-travelpoints-limit'),
          }),
        },
      }),
    ]),
    block('v2-button', {
      from: pwp.getPayWithPointsListTooltip,
      set: { buttonVariation: 'secondary-block' },
      onTooltip: { tooltipClosure: tell(pwp.closeTooltip) },
      on: {
        buttonClicked: tagged(
          clicked(travelPage, 'Pay With Points'),
          toScreen('PAYWITHPOINT', pwp.cardInView),
        ),
      },
    }),
  ],
  submit: [
    text.Btn_Continue,
    tagged(pwp.getNextPageActionSiteCatalyst, open('lvq-pg-travelpoints-confirm')),
    { enabled: pwp.hasChosen },
  ],
});

export const cards = pickerSheet({
  title: text.Lbl_Card,
  entry: onlyIf(pwp.hasTransactions, start),
  options: pwp.cardOptions,
  onPick: call(pwp.chooseCard, { ready: close() }),
});

/**
 * Opened when selectTransaction answers with its limit outcome. The message is also the intro of
 * purchases, so a change to it shows in both places.
 */
export const limit = errorSheet({
  title: text.Hdr_Limit,
  message: pwp.introduction,
  entry: onlyIf(pwp.hasTransactions, start),
  tag: pageView(`${travelPage}|Upto Five Transactions Overlay`, rewards),
});

/**
 * Save tells saveAmount first and closes after that; Cancel closes without saving. The sheet needs
 * a purchase being edited, for its entry as well as for its title.
 */
export const amount = asSheet(
  formPage({
    titleFrom: pwp.editedName,
    entry: onlyIf(pwp.isEditing, start),
    tag: pageView(editPage, rewards),
    fields: [
      field(text.Lbl_PointsPay, pwp.amountField, tell(pwp.handleAmountChangeInEditBoxBottomSheet), {
        kind: 'amount',
      }),
    ],
    submit: [
      text.Btn_Save,
      tagged(clicked(editPage, 'Edit Redemption Amount:Save'), tell(pwp.saveAmount, { then: close() })),
      { enabled: pwp.canSave },
    ],
    cancel: [text.Btn_Cancel, tagged(clicked(editPage, 'Edit Redemption Amount:Cancel'), close())],
  }),
);

/**
 * The edit link tells its handler before it opens the amount sheet, because that sheet may only be
 * entered while something is edited. A refusal replaces this sheet, whereas paid and partly are
 * opened. An unknown outcome leads to start and claims neither success nor failure.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(pwp.hasChosen, start),
  tag: pageView(recapPage, rewards),
  blocks: [
    ways(
      pwp.chosenParts,
      tell(pwp.handleEditAmountLinkInTransactionList, { then: open('lvq-pg-travelpoints-amount') }),
    ),
    details(pwp.summary),
  ],
  confirm: [
    text.Btn_Pay,
    tagged(
      clicked(recapPage, 'Review & Confirm:Travel With Points Now'),
      call(pwp.pay, {
        paid: open('lvq-pg-travelpoints-paid'),
        partly: open('lvq-pg-travelpoints-partly'),
        refused: replace('lvq-pg-travelpoints-not-paid'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Cancel, tagged(clicked(recapPage, 'Review & Confirm:Cancel'), close())],
});

/**
 * These two are read as soon as the results below are built, so they have to stand above them.
 */
const creditedPage = `${travelPage}|Transaction Amount Credited to Account`;
const unsuccessfulPage = `${travelPage}|Transaction Unsuccessful`;

export const paid = resultPage({
  title: paidText.Hdr_JourneysPaid,
  entry: onlyIf(pwp.isPaid, start),
  tag: milestone(creditedPage, ['transaction', 'complete', 'Transaction Successful'], rewards),
  message: pwp.getSuccessPageHeader,
  details: pwp.receiptLines,
  done: [paidText.Btn_Done, start],
});

/**
 * Shares its entry condition and receipt lines with paid. Only the outcome of pay decides between
 * the two, not the condition.
 */
export const partly = resultPage({
  kind: 'pending',
  title: paidText.Txt_PWPConfPartialFailed_Unsuccessful,
  entry: onlyIf(pwp.isPaid, start),
  tag: milestone(unsuccessfulPage, ['transaction', 'unsuccessful', 'Transaction Unsuccessful'], rewards),
  message: pwp.getPartialHeader,
  details: pwp.receiptLines,
  blocks: [details(pwp.getPartialDetails)],
  done: [paidText.Btn_Done, start],
});

/**
 * Closing asks chooseAgain first: a choice to be made anew leads to start, an unchanged one just
 * closes the sheet.
 */
export const notPaid = errorSheet({
  title: text.Hdr_NotPaid,
  done: [text.Btn_Close, call(pwp.chooseAgain, { anew: start, same: close() })],
});

export const noCard = unavailablePage({ title: text.Hdr_NoTravelCard, message: text.Txt_NoTravelCard });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/** An offer leads through here to all purchases. What shows is that this can't be done now. */
export const offer = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: offerText.Txt_NBOPWPErrorHeader,
  message: offerText.Txt_NBOPWPErrorDesc,
  entry: call(pwp.setNboPwpLinkout, { found: toScreen('PAYWITHPOINT'), missing: enter, error: enter }),
  blocks: [details(pwp.getNBOPWPDrawerErrorContent)],
  done: [offerText.Txt_NBOPWPErrorFooterBtn, leave],
});
