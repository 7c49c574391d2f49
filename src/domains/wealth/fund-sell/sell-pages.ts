import {
  button,
  call,
  choice,
  close,
  confirmSheet,
  consent,
  errorSheet,
  field,
  formPage,
  heading,
  paragraph,
  onlyIf,
  open,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { heldFundPage } from '../shared/fund-tags';
import { followOrder, toFundOrders } from '../shared/to-fund-orders';
import { documentOpened } from './page-tags';
import { text } from './texts';

const held = provider('HeldFunds');
const start = open('lvq-pg-mf-holdings');
/** Whoever comes back from where he has put something right finds his order there. */
const form = open('lvq-pg-mf-sell');

const priced = {
  SELL_PREPROCESS: open('lvq-pg-mf-sell-preconfirm'),
  mfSellCutOffDay: open('lvq-pg-mf-sell-cutoff'),
  refused: open('lvq-pg-mf-order-refused'),
} as const;

export const units = formPage({
  title: text.Hdr_Sell,
  entry: onlyIf(held.canSell, start),
  fields: [
    heading(held.fundName),
    field(text.Lbl_Units, held.unitsField, tell(held.enterUnits), { kind: 'amount' }),
  ],
  submit: [
    text.Btn_Next,
    call(held.sellNext, { uaeKeyfact: open('lvq-pg-mf-sell-keyfacts'), ...priced }),
    { enabled: held.hasUnits },
  ],
});

export const noAccount = errorSheet({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

export const keyFacts = formPage({
  title: text.Hdr_KeyFacts,
  entry: onlyIf(held.hasUnits, start),
  intro: text.Txt_KeyFacts,
  fields: [
    section({}, [way(text.Lbl_KeyFacts, tell(held.openKeyFacts), { icon: 'c-document' })]),
    consent(held.factsConsent, tell(held.acknowledge), { destroy: held.forgetReading }),
  ],
  submit: [text.Btn_Next, call(held.sellMFPreconfirmCall, priced), { enabled: held.hasRead }],
});

export const cutOff = errorSheet({
  title: held.cutOffHeader,
  tag: held.getErrorSitecatalystPage,
  message: held.getErrorPageContent,
});

const sent = { done: open('lvq-pg-mf-sell-confirm'), unknown: toFundOrders } as const;

const order = call(held.confirmSale, {
  nextDay: open('lvq-pg-mf-sell-next-day'),
  refused: open('lvq-pg-mf-order-refused'),
  ...sent,
});

export const review = reviewPage({
  title: text.Hdr_SellReview,
  tag: heldFundPage('Sell|Review & Confirm', 'Sell:Review & Confirm'),
  entry: onlyIf(held.isPriced, form),
  details: held.sellSummary,
  blocks: [
    choice(text.Lbl_CreditTo, held.creditedAccount, open('lvq-pg-mf-sell-account')),
    paragraph(held.marginNotice),
    section({}, [
      ways(
        held.getMFSellPreprocessTermAndConditions,
        tagged(documentOpened(text.Hdr_MFSell_PreProcess_TermsAndCondition), tell(held.openPaper)),
      ),
      ways(
        held.getMFSellPreprocessDisclaimers,
        tagged(documentOpened(text.Hdr_MFSell_PreProcess_ImportantNotes), tell(held.openPaper)),
      ),
    ]),
    button(text.Btn_MFSell_PreProcess_ConfirmButton, order, { when: held.ordersBelow }),
  ],
  confirm: [text.Btn_MFSell_PreProcess_ConfirmButton, order, { when: held.ordersInSight }],
});

export const accounts = pickerSheet({
  title: text.Lbl_CreditTo,
  entry: onlyIf(held.isPriced, form),
  options: held.accountOptions,
  onPick: call(held.creditTo, {
    SELL_PREPROCESS: close(),
    mfSellCutOffDay: replace('lvq-pg-mf-sell-cutoff'),
    refused: replace('lvq-pg-mf-order-refused'),
  }),
});

export const nextDay = confirmSheet({
  title: text.Hdr_NextDay,
  entry: onlyIf(held.isPriced, form),
  intro: text.Txt_NextDay,
  confirm: [text.Btn_Proceed, call(held.sell, { refused: replace('lvq-pg-mf-order-refused'), ...sent })],
  cancel: [text.Btn_Back, close()],
});

export const sold = resultPage({
  title: text.Hdr_Sold,
  entry: onlyIf(held.isSold, start),
  message: text.Txt_MFSell_Confirm_CompletionDateWarn,
  details: held.soldLines,
  blocks: [followOrder],
  done: [text.Btn_Done, start],
});
