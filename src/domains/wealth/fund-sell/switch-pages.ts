/*
 * Declares the screens of a switch from one held fund into another, wired to the switch provider.
 * A target is chosen first, then the units, then the bank's price is reviewed and the switch
 * accepted. Where key facts are required, they and the terms come between the units and the price.
 * The review and the next-day sheet only lead onwards; the order itself is sent from the
 * acknowledgement sheet. Each entry condition checks for what the earlier steps should have left
 * in the state and names the page to go to otherwise.
 */
import {
  accordion,
  call,
  close,
  confirmSheet,
  consent,
  details,
  errorSheet,
  faqPage,
  field,
  formPage,
  heading,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { heldFundPage, heldFundTap } from '../shared/fund-tags';
import { termsText } from '../shared/order-terms';
import { followOrder, toFundOrders } from '../shared/to-fund-orders';
import { switchText, text } from './texts';

const fundSwitch = provider('FundSwitch');

const start = open('lvq-pg-mf-holdings');
/** Whoever comes back from where he has put something right finds his order there. */
const form = open('lvq-pg-mf-switch-main');

/**
 * Spread into the pages that offer the questions, here the units, the terms and the review, so
 * that the action is the same on each.
 */
const askable = {
  action: {
    icon: 'c-question',
    label: switchText.Lbl_SwitchPreconfirm_SWITCH_Frequently,
    onTap: open('lvq-pg-mf-switch-questions'),
  },
} as const;

export const questions = faqPage({
  title: switchText.Lbl_SwitchPreconfirm_SWITCH_Frequently,
  questions: fundSwitch.questions,
});

/**
 * The answers of switchMFPreconfirmCall, for both pages from which it can be reached: the units,
 * where no key facts are needed, and the terms.
 */
const priced = {
  SWITCH_PREPROCESS: open('lvq-pg-mf-switch-preconfirm'),
  refused: open('lvq-pg-mf-order-refused'),
} as const;

/**
 * Choosing a row only stores the target, so the next page is fixed with then. Browsing goes
 * through a call instead, because the explorer gets an argument along with the outcome.
 */
export const targets = menuPage({
  title: text.Hdr_Targets,
  tag: fundSwitch.getMFTradeSwitchEntryPageSiteCatalystWESL,
  entry: onlyIf(fundSwitch.hasTargets, start),
  intro: text.Txt_Targets,
  rows: [
    ways(fundSwitch.targetRows, tell(fundSwitch.chooseTarget, { then: open('lvq-pg-mf-switch-main') })),
    ways(
      fundSwitch.getSwitchEntryBrowse,
      call(fundSwitch.browse, { explorer: open('lvq-pg-mutualfund-explorer') }),
    ),
  ],
});

export const noTargets = errorSheet({ title: text.Hdr_NoTargets, message: text.Txt_NoTargets });
export const notThis = errorSheet({ title: text.Hdr_NotThis, message: text.Txt_NotThis });

/**
 * Needs a target and not only a list of them, since the paragraph names the fund that the units go
 * into.
 */
export const units = formPage({
  ...askable,
  title: switchText.Hdr_MFSwitch_Main_Header,
  tag: heldFundPage('Switch', 'Switch'),
  entry: onlyIf(fundSwitch.hasTarget, start),
  fields: [
    heading(fundSwitch.fundName),
    paragraph(fundSwitch.intoTarget),
    field(text.Lbl_UnitsToSwitch, fundSwitch.unitsField, tell(fundSwitch.enterUnits), { kind: 'amount' }),
  ],
  submit: [
    text.Btn_Next,
    call(fundSwitch.switchMFPreconfirmFromHoldings, {
      uaeKeyfact: open('lvq-pg-mf-switch-keyfacts'),
      ...priced,
    }),
    { enabled: fundSwitch.hasUnits },
  ],
});

/**
 * Unlike in a sale, no price is asked for here: the next step is the terms, and their button makes
 * the call. Both pages use the same hasRead, so forgetReading is given as destroy to keep the
 * consent to one from counting for the other.
 */
export const keyFacts = formPage({
  title: text.Hdr_KeyFacts,
  tag: heldFundPage('Switch|Keyfact Statement', 'Switch:Keyfact Statement'),
  entry: onlyIf(fundSwitch.hasUnits, start),
  intro: text.Txt_KeyFacts,
  fields: [
    section({}, [way(text.Lbl_KeyFacts, tell(fundSwitch.openKeyFacts), { icon: 'c-document' })]),
    consent(fundSwitch.factsConsent, tell(fundSwitch.acknowledge), { destroy: fundSwitch.forgetReading }),
  ],
  submit: [text.Btn_Next, open('lvq-pg-mf-switch-terms'), { enabled: fundSwitch.hasRead }],
});

/**
 * The price is requested here at last. It needs the units, which the entry condition checks, and
 * the button waits for the consent.
 */
export const terms = formPage({
  ...askable,
  title: termsText.Hdr_MFSwitch_PreProcess_Terms_Header,
  entry: onlyIf(fundSwitch.hasUnits, start),
  intro: termsText.Txt_MFBuy_Terms_By_Longtxt,
  fields: [
    section({}, [
      way(termsText.Txt_MFBuy_Terms_By_Link, tell(fundSwitch.getMFUAESwitchTermsText), {
        icon: 'c-document',
      }),
    ]),
    consent(fundSwitch.termsConsent, tell(fundSwitch.acknowledge), { destroy: fundSwitch.forgetReading }),
  ],
  submit: [
    termsText.Btn_MFBuy_Terms_ConfirmButton,
    call(fundSwitch.switchMFPreconfirmCall, priced),
    { enabled: fundSwitch.hasRead },
  ],
});

/**
 * Without a price the way back is the form and not the holdings, so the chosen target and units
 * can be used again. confirmSwitch sends nothing; it only tells whether the next-day question
 * comes before the acknowledgement.
 */
export const review = reviewPage({
  ...askable,
  title: switchText.Hdr_SwitchPreconfirm_Header,
  tag: fundSwitch.getMFTradeSwitchPreconfirmPageSiteCatalystWESL,
  entry: onlyIf(fundSwitch.isSwitchPriced, form),
  details: fundSwitch.switchSummary,
  blocks: [
    section({}, [
      way(text.Hdr_MFSell_PreProcess_TermsAndCondition, tell(fundSwitch.openTerms), { icon: 'c-document' }),
    ]),
  ],
  confirm: [
    text.Btn_Switch_Confirm,
    call(fundSwitch.confirmSwitch, {
      nextDay: open('lvq-pg-mf-switch-next-day'),
      acknowledge: open('lvq-pg-mf-switch-acknowledge'),
    }),
  ],
});

/**
 * One name for the sheet and both of its taps, so that the analytics count them together.
 */
const waiting = 'Switch|Trade Placed Next Day';

/**
 * Proceeding replaces this sheet with the acknowledgement, so the two don't lie on top of each
 * other. No order has been sent at this point.
 */
export const nextDay = confirmSheet({
  title: text.Hdr_NextDay,
  tag: heldFundPage(waiting, 'Trade Placed Next Day'),
  entry: onlyIf(fundSwitch.isSwitchPriced, form),
  intro: text.Txt_NextDay,
  confirm: [
    text.Btn_Proceed,
    tagged(heldFundTap(waiting, 'Proceed'), replace('lvq-pg-mf-switch-acknowledge')),
  ],
  cancel: [text.Btn_Back, tagged(heldFundTap(waiting, 'Back'), close())],
});

/**
 * The only place here that calls switchFund, so both ways from the review, direct or by the
 * next-day sheet, have to pass it. An unknown result leads to the orders, as the result page is
 * for a switch that is done.
 */
export const acknowledge = warningSheet({
  title: text.Hdr_Acknowledge,
  tag: heldFundPage('Switch|Acknowledge & Acceptance', 'Acknowledge & Acceptance'),
  entry: onlyIf(fundSwitch.isSwitchPriced, form),
  intro: text.Txt_Acknowledge,
  confirm: [
    text.Btn_Accept,
    call(fundSwitch.switchFund, {
      done: open('lvq-pg-mf-switch-confirm'),
      refused: replace('lvq-pg-mf-order-refused'),
      unknown: toFundOrders,
    }),
  ],
});

/**
 * Opening and closing the accordion both call toggleSummary, which takes the new state from the
 * payload and so needs no separate methods. The label follows, as its source is live.
 */
export const switched = resultPage({
  title: text.Hdr_Switched,
  entry: onlyIf(fundSwitch.isSwitched, start),
  message: text.Txt_Switched,
  details: fundSwitch.switchedAccount,
  blocks: [
    section({}, [
      accordion(
        {
          from: fundSwitch.getMFSwitchConfirmSummaryExpandDetail,
          onExpand: tell(fundSwitch.toggleSummary),
          onCollapse: tell(fundSwitch.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
    followOrder,
  ],
  done: [text.Btn_Done, start],
});

/** Below the result. */
export const summary = page({ blocks: [details(fundSwitch.switchedLines)] });
