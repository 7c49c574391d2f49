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

const held = provider('HeldFunds');
const start = open('lvq-pg-mf-holdings');
/** Whoever comes back from where he has put something right finds his order there. */
const form = open('lvq-pg-mf-switch-main');

const askable = {
  action: {
    icon: 'c-question',
    label: switchText.Lbl_SwitchPreconfirm_SWITCH_Frequently,
    onTap: open('lvq-pg-mf-switch-questions'),
  },
} as const;

export const questions = faqPage({
  title: switchText.Lbl_SwitchPreconfirm_SWITCH_Frequently,
  questions: held.questions,
});

const priced = {
  SWITCH_PREPROCESS: open('lvq-pg-mf-switch-preconfirm'),
  refused: open('lvq-pg-mf-order-refused'),
} as const;

export const targets = menuPage({
  title: text.Hdr_Targets,
  tag: held.getMFTradeSwitchEntryPageSiteCatalystWESL,
  entry: onlyIf(held.hasTargets, start),
  intro: text.Txt_Targets,
  rows: [
    ways(held.targetRows, tell(held.chooseTarget, { then: open('lvq-pg-mf-switch-main') })),
    ways(held.getSwitchEntryBrowse, call(held.browse, { explorer: open('lvq-pg-mutualfund-explorer') })),
  ],
});

export const noTargets = errorSheet({ title: text.Hdr_NoTargets, message: text.Txt_NoTargets });
export const notThis = errorSheet({ title: text.Hdr_NotThis, message: text.Txt_NotThis });

export const units = formPage({
  ...askable,
  title: switchText.Hdr_MFSwitch_Main_Header,
  tag: heldFundPage('Switch', 'Switch'),
  entry: onlyIf(held.hasTarget, start),
  fields: [
    heading(held.fundName),
    paragraph(held.intoTarget),
    field(text.Lbl_UnitsToSwitch, held.unitsField, tell(held.enterUnits), { kind: 'amount' }),
  ],
  submit: [
    text.Btn_Next,
    call(held.switchMFPreconfirmFromHoldings, { uaeKeyfact: open('lvq-pg-mf-switch-keyfacts'), ...priced }),
    { enabled: held.hasUnits },
  ],
});

export const keyFacts = formPage({
  title: text.Hdr_KeyFacts,
  tag: heldFundPage('Switch|Keyfact Statement', 'Switch:Keyfact Statement'),
  entry: onlyIf(held.hasUnits, start),
  intro: text.Txt_KeyFacts,
  fields: [
    section({}, [way(text.Lbl_KeyFacts, tell(held.openKeyFacts), { icon: 'c-document' })]),
    consent(held.factsConsent, tell(held.acknowledge), { destroy: held.forgetReading }),
  ],
  submit: [text.Btn_Next, open('lvq-pg-mf-switch-terms'), { enabled: held.hasRead }],
});

export const terms = formPage({
  ...askable,
  title: termsText.Hdr_MFSwitch_PreProcess_Terms_Header,
  entry: onlyIf(held.hasUnits, start),
  intro: termsText.Txt_MFBuy_Terms_By_Longtxt,
  fields: [
    section({}, [
      way(termsText.Txt_MFBuy_Terms_By_Link, tell(held.getMFUAESwitchTermsText), { icon: 'c-document' }),
    ]),
    consent(held.termsConsent, tell(held.acknowledge), { destroy: held.forgetReading }),
  ],
  submit: [
    termsText.Btn_MFBuy_Terms_ConfirmButton,
    call(held.switchMFPreconfirmCall, priced),
    { enabled: held.hasRead },
  ],
});

export const review = reviewPage({
  ...askable,
  title: switchText.Hdr_SwitchPreconfirm_Header,
  tag: held.getMFTradeSwitchPreconfirmPageSiteCatalystWESL,
  entry: onlyIf(held.isSwitchPriced, form),
  details: held.switchSummary,
  blocks: [
    section({}, [
      way(text.Hdr_MFSell_PreProcess_TermsAndCondition, tell(held.openTerms), { icon: 'c-document' }),
    ]),
  ],
  confirm: [
    text.Btn_Switch_Confirm,
    call(held.confirmSwitch, {
      nextDay: open('lvq-pg-mf-switch-next-day'),
      acknowledge: open('lvq-pg-mf-switch-acknowledge'),
    }),
  ],
});

const waiting = 'Switch|Trade Placed Next Day';

export const nextDay = confirmSheet({
  title: text.Hdr_NextDay,
  tag: heldFundPage(waiting, 'Trade Placed Next Day'),
  entry: onlyIf(held.isSwitchPriced, form),
  intro: text.Txt_NextDay,
  confirm: [
    text.Btn_Proceed,
    tagged(heldFundTap(waiting, 'Proceed'), replace('lvq-pg-mf-switch-acknowledge')),
  ],
  cancel: [text.Btn_Back, tagged(heldFundTap(waiting, 'Back'), close())],
});

export const acknowledge = warningSheet({
  title: text.Hdr_Acknowledge,
  tag: heldFundPage('Switch|Acknowledge & Acceptance', 'Acknowledge & Acceptance'),
  entry: onlyIf(held.isSwitchPriced, form),
  intro: text.Txt_Acknowledge,
  confirm: [
    text.Btn_Accept,
    call(held.switchFund, {
      done: open('lvq-pg-mf-switch-confirm'),
      refused: replace('lvq-pg-mf-order-refused'),
      unknown: toFundOrders,
    }),
  ],
});

export const switched = resultPage({
  title: text.Hdr_Switched,
  entry: onlyIf(held.isSwitched, start),
  message: text.Txt_Switched,
  details: held.switchedAccount,
  blocks: [
    section({}, [
      accordion(
        {
          from: held.getMFSwitchConfirmSummaryExpandDetail,
          onExpand: tell(held.toggleSummary),
          onCollapse: tell(held.toggleSummary),
        },
        ({ head }) => [head('v2-label-icon-group', {})],
      ),
    ]),
    followOrder,
  ],
  done: [text.Btn_Done, start],
});

/** Below the result. */
export const summary = page({ blocks: [details(held.switchedLines)] });
