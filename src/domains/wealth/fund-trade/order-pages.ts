/*
 * Declares the screens on which a fund order is put together: for whom it is, how much is bought,
 * which account pays, and for a monthly plan its first and last day. The declarations keep no
 * state; they bind texts to the methods of `investor`, `trade` and `check`, and name the page that
 * each result opens. The relationship page comes first, and the sheets for payer, days and offer
 * hang off the amounts page and hand their pick back through `trade`. The amounts page and those
 * sheets each have an entry check that falls back to `start`, because they can be reached without
 * the state they need.
 */
import {
  block,
  calendarSheet,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  consent,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  onlyIf,
  open,
  pickerSheet,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { askable, check, investor, payerless, preprocessed, start, trade } from './steps';
import { taps, views } from './tags';
import { accountText, orderText as text } from './texts';

/**
 * Shared by the relationship and the amounts page, so what it shows may depend on the fund alone:
 * on the first of them nobody has been chosen yet.
 */
const fundRow = block('v2-label-icon-group', { from: trade.fundLine, set: { titleVariation: 'strong' } });

/**
 * The result of the entry call decides whether this page is seen at all: `PROCEED` stays here,
 * while `FROM_HOLDING` goes straight to the page that Next opens once payers are found. Accounts
 * are offered only where there are several, so a single one asks for no choice. Next stays
 * disabled until a relationship is set, and `payerless` brings the answers for results of
 * `findPayers` other than `found`.
 */
export const relationship = formPage({
  title: text.Hdr_Relationship,
  tag: investor.getMFRelationshipHeaderWESLSiteCatalyst,
  entry: call(investor.initMutualFundPayloadFromExplorer, {
    PROCEED: enter,
    FROM_HOLDING: open('lvq-pg-mf-buy'),
    // He chooses one there.
    noFund: open('lvq-pg-emf2-landing-100'),
    notRecommended: open('lvq-pg-mf-buy-not-recommended'),
    error: open('lvq-pg-mf-buy-unavailable'),
  }),
  onShown: tell(investor.renewInvestors),
  fields: [
    fundRow,
    emptyList(text.Txt_Nobody, { when: investor.hasNobody }),
    heading(text.Hdr_ForWhom, { when: investor.hasInvestors }),
    block('v2-option-picker', {
      when: investor.hasInvestors,
      from: into('options', investor.investorOptions),
      on: { itemClicked: tell(investor.updateRelationshipId) },
    }),
    heading(accountText.Lbl_AccountDetails_MutualFundAccount_Label, { when: investor.hasSeveralAccounts }),
    block('v2-option-picker', {
      when: investor.hasSeveralAccounts,
      from: into('options', investor.accountOptions),
      on: { itemClicked: tell(investor.clickMFAccountList) },
    }),
    heading(accountText.Lbl_AccountDetails_RSPAccount_Label, { when: investor.hasSeveralPlanAccounts }),
    block('v2-option-picker', {
      when: investor.hasSeveralPlanAccounts,
      from: into('options', investor.planAccountOptions),
      on: { itemClicked: tell(investor.clickRSPAccountList) },
    }),
    ways(
      investor.hinderedRows,
      call(investor.putRight, {
        profile: toScreen('RISKPROFILE', investor.hinderedRelationship),
        knowledge: toScreen('PRODUCTKNOWLEDGE', { from: 'EMF2' }),
      }),
    ),
    details(investor.hardStopLines),
    ways(investor.getRelationshipDisclaimerData, tell(investor.getDisclaimerTncPDFViewer)),
  ],
  submit: [
    text.Btn_Next,
    call(investor.findPayers, { found: open('lvq-pg-mf-buy'), ...payerless }),
    { enabled: investor.hasRelationship },
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const notRecommended = unavailablePage({
  title: text.Hdr_NotRecommended,
  message: text.Txt_NotRecommended,
  also: [text.Btn_OtherFunds, open('lvq-pg-mutualfund-explorer')],
});

export const noPayer = errorSheet({ title: text.Hdr_NoPayer, message: text.Txt_NoPayer });

/**
 * Also turns away a customer who comes back after his order is spent, so the old amounts can't be
 * sent a second time from here.
 */
const isOpen = onlyIf(trade.canOrder, start);
/**
 * A method may cover both halves; then `once` and `monthly` hold together and both groups of
 * fields are shown.
 */
const once = { when: trade.buysOnce };
const monthly = { when: trade.buysMonthly };

/**
 * Some rows must write state before their sheet opens. The two payer rows share one sheet, which
 * knows its half only from what `payOnce` or `payMonthly` has just set. The end date row runs
 * `getRspEndDateHeader` first, since the sheet's entry check fails without the copy it makes.
 * Typing and leaving a field are separate calls, so an error can wait until the customer has left
 * it.
 */
export const amounts = formPage({
  ...askable,
  title: text.Hdr_MFBuy_Main_Header,
  tag: views.amounts,
  entry: isOpen,
  fields: [
    fundRow,
    ways(trade.offerRow, open('lvq-pg-mf-buy-promotion')),
    chips(
      text.Lbl_Method,
      trade.methodChoices,
      tagged(trade.investTypeCTASitecatalystWESL, tell(trade.chooseMethod)),
      { when: trade.hasSeveralMethods },
    ),
    field(text.Lbl_MFBuy_Account_Title, trade.onceField, tell(trade.enterOnce), {
      ...once,
      kind: 'amount',
      onLeave: tagged(trade.mfAmountCTASitecatalyst, tell(trade.leaveOnce)),
    }),
    choice(
      text.Lbl_PaidFrom,
      trade.oncePayer,
      tell(trade.payOnce, { then: open('lvq-pg-mf-buy-payer') }),
      once,
    ),
    heading(text.Lbl_MFBuy_Rsp_Title, monthly),
    field(text.Lbl_MFBuy_Rsp_Lable, trade.monthlyField, tell(trade.enterMonthly), {
      ...monthly,
      kind: 'amount',
      onLeave: tagged(trade.rspAmountCTASitecatalyst, tell(trade.leaveMonthly)),
    }),
    choice(
      text.Lbl_PaidFrom,
      trade.monthlyPayer,
      tell(trade.payMonthly, { then: open('lvq-pg-mf-buy-payer') }),
      monthly,
    ),
    choice(
      text.Lbl_MFBuy_Rsp_Debit_Date_Label,
      trade.firstDayView,
      open('lvq-pg-mf-buy-debit-date'),
      monthly,
    ),
    choice(
      text.Lbl_MFBuy_Rsp_End_Date,
      trade.lastDayView,
      tell(trade.getRspEndDateHeader, { then: open('lvq-pg-mf-buy-end-date') }),
      monthly,
    ),
  ],
  note: trade.getTradeDisclosure,
  submit: [
    text.Btn_Next,
    tagged(
      taps.next,
      call(check.buyDoneFromEvent, { keyfact: open('lvq-pg-mf-buy-keyfact'), ...preprocessed }),
    ),
    { enabled: trade.hasAmounts },
  ],
});

/**
 * Serves both halves. The options, the chosen mark, the tag and the write all go by `payingFor`,
 * so a new way into this sheet has to set that first.
 */
export const payers = pickerSheet({
  title: text.Lbl_PaidFrom,
  entry: isOpen,
  options: trade.payerOptions,
  onPick: tagged(trade.accountCTASitecatalyst, tell(trade.selectSettlementAccount, { then: close() })),
});

/**
 * Needs no step before it opens, unlike the end date: the pick goes into the order at once and
 * there is nothing to confirm.
 */
export const debitDate = calendarSheet({
  titleFrom: trade.getMFTradeHeaderText,
  entry: isOpen,
  days: trade.firstDays,
  onPick: tell(trade.selectDebitDate, { then: close() }),
});

/** Holds once it is selected, and not before. */
export const endDate = confirmSheet({
  title: text.Hdr_MFBuy_Rsp_Select_End_Date,
  entry: onlyIf(trade.isChoosingEnd, start),
  blocks: [
    consent(trade.untilCancelled, tell(trade.selectRspEndDateType)),
    choice(text.Lbl_MFBuy_Rsp_Select_End_Date_Calendar, trade.endDateView, open('lvq-pg-mf-buy-last-day')),
  ],
  confirm: [
    text.Lbl_MFBuy_Rsp_Select_End_Date_Select,
    tagged(trade.getMFBuyDurationButtonSiteCatalyst, tell(trade.selectEndDate, { then: close() })),
    { enabled: trade.hasNewEnd },
  ],
  cancel: [text.Lbl_MFBuy_Rsp_Select_End_Date_Cancel, close()],
});

/**
 * The day picked here goes only into the copy that the end date sheet works on. The order keeps
 * its old end until that sheet is confirmed, so cancelling there drops this pick too.
 */
export const lastDay = calendarSheet({
  title: text.Lbl_MFBuy_Rsp_Select_End_Date_Calendar,
  entry: onlyIf(trade.isChoosingEnd, start),
  days: trade.lastDays,
  onPick: tell(trade.chooseLastDay, { then: close() }),
});

/**
 * Both buttons only switch `promoStatusFlag` and close. The offer stays on the fund either way, so
 * its row remains on the amounts page and the customer can decide again.
 */
export const promotion = confirmSheet({
  title: text.Hdr_MFBuy_Promotion,
  entry: onlyIf(trade.hasOffer, start),
  intro: trade.getTileDescDynamicContent,
  blocks: [way(text.Link_MFBuy_Account_Opening_Terms, tell(trade.openOfferTerms), { icon: 'c-document' })],
  confirm: [text.Hdr_MFBuy_Promotion_GetStarted, tell(trade.applyOffer, { then: close() })],
  cancel: [text.Btn_KeepOffer, tell(trade.keepOffer, { then: close() })],
});
