/*
 * Declares the screens of a fund sale as data, each builder call joining texts with members of the
 * sale provider and with the pages that its answers open. The units page leads to the key facts or
 * straight to a price, then come the review, a question if the order has to wait, and the result.
 * The provider's methods answer with keys such as 'refused', and the maps here turn each key into
 * navigation, so both sides must spell the keys alike. Entry conditions name the page to go to
 * when the state a screen needs isn't there.
 */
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
const sale = provider('FundSale');

const start = open('lvq-pg-mf-holdings');
/** Whoever comes back from where he has put something right finds his order there. */
const form = open('lvq-pg-mf-sell');

/**
 * The answers of priceSale, shared by the units page and the key facts because both can end in a
 * price. sellNext can also answer 'uaeKeyfact', so the units page adds that key itself.
 */
const priced = {
  SELL_PREPROCESS: open('lvq-pg-mf-sell-preconfirm'),
  mfSellCutOffDay: open('lvq-pg-mf-sell-cutoff'),
  refused: open('lvq-pg-mf-order-refused'),
} as const;

export const units = formPage({
  title: text.Hdr_Sell,
  entry: onlyIf(sale.canSell, start),
  fields: [
    heading(sale.fundName),
    field(text.Lbl_Units, sale.unitsField, tell(sale.enterUnits), { kind: 'amount' }),
  ],
  submit: [
    text.Btn_Next,
    call(sale.sellNext, { uaeKeyfact: open('lvq-pg-mf-sell-keyfacts'), ...priced }),
    { enabled: sale.hasUnits },
  ],
});

export const noAccount = errorSheet({ title: text.Hdr_NoAccount, message: text.Txt_NoAccount });

export const keyFacts = formPage({
  title: text.Hdr_KeyFacts,
  entry: onlyIf(sale.hasUnits, start),
  intro: text.Txt_KeyFacts,
  fields: [
    section({}, [way(text.Lbl_KeyFacts, tell(sale.openKeyFacts), { icon: 'c-document' })]),
    consent(sale.factsConsent, tell(sale.acknowledge), { destroy: sale.forgetReading }),
  ],
  submit: [text.Btn_Next, call(sale.sellMFPreconfirmCall, priced), { enabled: sale.hasRead }],
});

export const cutOff = errorSheet({
  title: sale.cutOffHeader,
  tag: held.getErrorSitecatalystPage,
  message: sale.getErrorPageContent,
});

const sent = { done: open('lvq-pg-mf-sell-confirm'), unknown: toFundOrders } as const;

/**
 * One order for both confirm buttons of the review, so they can't come to differ; ordersBelow and
 * ordersInSight decide which of them applies. confirmSale can answer 'nextDay', and then nothing
 * has been sent yet.
 */
const order = call(sale.confirmSale, {
  nextDay: open('lvq-pg-mf-sell-next-day'),
  refused: open('lvq-pg-mf-order-refused'),
  ...sent,
});

export const review = reviewPage({
  title: text.Hdr_SellReview,
  tag: heldFundPage('Sell|Review & Confirm', 'Sell:Review & Confirm'),
  entry: onlyIf(sale.isPriced, form),
  details: sale.sellSummary,
  blocks: [
    choice(text.Lbl_CreditTo, sale.creditedAccount, open('lvq-pg-mf-sell-account')),
    paragraph(sale.marginNotice),
    section({}, [
      ways(
        sale.getMFSellPreprocessTermAndConditions,
        tagged(documentOpened(text.Hdr_MFSell_PreProcess_TermsAndCondition), tell(sale.openDocument)),
      ),
      ways(
        sale.getMFSellPreprocessDisclaimers,
        tagged(documentOpened(text.Hdr_MFSell_PreProcess_ImportantNotes), tell(sale.openDocument)),
      ),
    ]),
    button(text.Btn_MFSell_PreProcess_ConfirmButton, order, { when: sale.ordersBelow }),
  ],
  confirm: [text.Btn_MFSell_PreProcess_ConfirmButton, order, { when: sale.ordersInSight }],
});

/**
 * Picking an account prices the sale again. With a new price the sheet only has to close, as the
 * review beneath reads the live state; the other outcomes take the place of the sheet.
 */
export const accounts = pickerSheet({
  title: text.Lbl_CreditTo,
  entry: onlyIf(sale.isPriced, form),
  options: sale.accountOptions,
  onPick: call(sale.creditTo, {
    SELL_PREPROCESS: close(),
    mfSellCutOffDay: replace('lvq-pg-mf-sell-cutoff'),
    refused: replace('lvq-pg-mf-order-refused'),
  }),
});

/**
 * Proceeding calls sell and not confirmSale, which would see the same flag in the price and answer
 * 'nextDay' again.
 */
export const nextDay = confirmSheet({
  title: text.Hdr_NextDay,
  entry: onlyIf(sale.isPriced, form),
  intro: text.Txt_NextDay,
  confirm: [text.Btn_Proceed, call(sale.sell, { refused: replace('lvq-pg-mf-order-refused'), ...sent })],
  cancel: [text.Btn_Back, close()],
});

export const sold = resultPage({
  title: text.Hdr_Sold,
  entry: onlyIf(sale.isSold, start),
  message: text.Txt_MFSell_Confirm_CompletionDateWarn,
  details: sale.soldLines,
  blocks: [followOrder],
  done: [text.Btn_Done, start],
});
