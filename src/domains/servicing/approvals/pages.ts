/*
 * Declares the screens on which a customer looks through prepared orders and approves or declines
 * them. Pages pass no order to each other: they open one another by layout id, and all of them
 * read and change the one provider behind them. The list page loads the orders, a tapped row leads
 * to review or to the decided order, and a decision ends in a result page or an error sheet. Pages
 * that depend on that state check it on entry and otherwise lead back to the list.
 */
import {
  asSheet,
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  faqPage,
  field,
  fixed,
  formPage,
  into,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  sheet,
  stay,
  tabs,
  tagged,
  tell,
  unavailablePage,
  warningSheet,
  way,
  ways,
} from '#lumora/builders';
import { longestReason } from './items';
import { pageTags as tags } from './page-tags';
import { text } from './page-texts';

const corner = provider('AuthCorner');
const start = open('lvq-pg-authcorner-orders');
const unread = open('lvq-pg-authcorner-unavailable');
const row = 'v2-label-icon-group';

/**
 * Loading happens here, not in the tabs, which only check that there are orders. A failed refresh
 * ends on the same page as a failed first load.
 */
export const orders = page({
  title: text.TC_Txt_AppvlMgr,
  entry: call(corner.fetchTransactionsWithInterdict, {
    loaded: enter,
    left: stay,
    error: unread,
  }),
  onShown: call(corner.refresh, { loaded: stay, error: unread }),
  // It ends the visit: whoever comes again proves again who he is.
  onBack: leave,
  blocks: [
    tabs({
      isEqualTabs: true,
      from: fixed([
        { title: text.Lbl_Pending, item: { layoutId: 'lvq-pg-authcorner-pending' } },
        { title: text.Lbl_History, item: { layoutId: 'lvq-pg-authcorner-history' } },
      ]),
    }),
  ],
});

export const unavailable = unavailablePage({ title: text.Err_Load, start });

/**
 * The provider's answer picks the page, not the tab in which the row was tapped, so both lists can
 * share this.
 */
const look = call(corner.navigateToNextPage, {
  pending: open('lvq-pg-authcorner-review'),
  history: open('lvq-pg-authcorner-decided'),
});

export const pending = page({
  entry: onlyIf(corner.hasOrders, start),
  tag: tags.pending,
  blocks: [
    block('v2-headline', {
      when: corner.hasNothingToApprove,
      set: { icon: 'c-document', title: text.Txt_AppvlMgr_PndAppvl, text: text.Txt_AppvlMgr_NoPndAppvlDesc },
    }),
    ways(corner.pendingOrders, look),
  ],
});

export const history = page({
  entry: onlyIf(corner.hasOrders, start),
  tag: tags.history,
  blocks: [
    block('v2-headline', {
      when: corner.hasNoHistory,
      set: { icon: 'c-history', title: text.Txt_AppvlMgr_NoHistory, text: text.Txt_AppvlMgr_NoHistoryDesc },
    }),
    ways(corner.decidedOrders, look),
  ],
});

/**
 * Shared by the review and the decided page, so a change here shows in both.
 */
const order = [
  details(corner.getAuthTransferFromData),
  details(corner.getAuthTransferToData),
  details(corner.furtherFacts),
];
const documents = ways(corner.documents, tell(corner.readDocument));

const closed = open('lvq-pg-authcorner-closed');
/**
 * Serves the link on the review page and also the case of a price that moved during approval. An
 * order found closed leaves the review instead of staying on it.
 */
const refreshPrice = call(corner.refreshPrice, { refreshed: stay, closed });
const midway = onlyIf(corner.canDecide, start);

/**
 * Approving depends on a condition, declining does not: an order with an outdated document can
 * still be declined. The approve tag is sent for the press on this page, before the customer has
 * confirmed anything; the sheets that follow add no tag of their own.
 */
export const review = page({
  titleFrom: corner.description,
  tag: tags.details,
  entry: midway,
  blocks: [
    details(corner.times),
    ...order,
    documents,
    block(row, { from: corner.disclaimers }),
    ways(corner.riskPapers, tell(corner.openRiskPaper)),
    block(row, { from: corner.priceNow }),
    button(text.Txt_AppvlMgr_RfreshPage, refreshPrice, { when: corner.hasRisks, look: 'link' }),
    way(text.Btn_Help, open('lvq-pg-authcorner-help'), { icon: 'c-help' }),
    way(text.Hdr_Questions, open('lvq-pg-authcorner-questions'), { icon: 'c-chat' }),
    way(text.Lnk_Terms, tell(corner.openTerms), { icon: 'c-document' }),
    block(row, {
      when: corner.needsTick,
      from: corner.agreement,
      set: { isCheckbox: true, title: text.Lbl_AcceptTerms, titleVariation: 'small-normal' },
      on: { checkboxChanged: tell(corner.tick) },
    }),
  ],
  footer: [
    note(corner.hint),
    button(
      text.Btn_DocDetails_Approve,
      tagged(
        tags.approve,
        call(corner.howToConfirm, {
          warn: open('lvq-pg-authcorner-warning'),
          ask: open('lvq-pg-authcorner-confirm'),
        }),
      ),
      { enabled: corner.canApprove },
    ),
    button(text.Btn_DocDetails_Decline, tagged(tags.decline, open('lvq-pg-authcorner-decline')), {
      look: 'secondary',
    }),
  ],
});

export const decided = page({
  titleFrom: corner.description,
  entry: onlyIf(corner.isHistory, start),
  blocks: [paragraph(corner.status), note(corner.advice), ...order, documents],
});

export const help = sheet({
  titleFrom: corner.helpTitle,
  tag: tags.help,
  entry: midway,
  blocks: [paragraph(corner.getAuthCornerHelp)],
  footer: [button(text.Btn_Done, close())],
});

/**
 * Has no entry check, unlike the help sheet, because its words are fixed and need no order.
 */
export const questions = asSheet(
  faqPage({
    title: text.Hdr_Questions,
    tag: tags.questions,
    questions: [
      { question: text.Txt_Question_Who, answer: text.Txt_Answer_Who },
      { question: text.Txt_Question_Late, answer: text.Txt_Answer_Late },
      { question: text.Txt_Question_Undo, answer: text.Txt_Answer_Undo },
    ],
  }),
);

/**
 * Outcomes that approving and declining have in common; each adds its own "done". Closed and
 * refused take the place of the sheet, so that it does not remain underneath. A moved price closes
 * the sheet and fetches the price again, so the customer decides anew on what he then sees. When
 * the outcome is unknown, he goes to the list, which loads the orders, and not back to a button
 * that would send the decision a second time.
 */
const afterwards = {
  closed: replace('lvq-pg-authcorner-closed'),
  refused: replace('lvq-pg-authcorner-failed'),
  priceMoved: close(1, refreshPrice),
  unknown: start,
};
/**
 * Both the warning and the plain confirmation end in this call, so they differ in words but not in
 * outcomes.
 */
const approve = call(corner.approve, { ...afterwards, done: open('lvq-pg-authcorner-approved') });

export const warning = warningSheet({
  title: text.Lbl_PreConfirm_Title,
  entry: midway,
  intro: text.Lbl_PreConfirm_Value,
  confirm: [text.Lbl_PreConfirm_BtnText2, approve],
  cancel: [text.Lbl_PreConfirm_BtnText1, close()],
});

export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: midway,
  intro: text.Txt_Confirm,
  confirm: [text.Btn_yesApprove, approve],
});

/**
 * The field takes at most 140 characters, the same limit that the order model sets, and the button
 * stays disabled until there is a reason.
 */
export const decline = asSheet(
  formPage({
    titleFrom: corner.declineTitle,
    tag: tags.reason,
    entry: midway,
    intro: text.Txt_AppvlMgrDeclinereq,
    fields: [
      field(text.Lbl_AppvlMgrLveComment, corner.reasonField, tell(corner.enterReason), {
        maxLength: longestReason,
      }),
    ],
    submit: [
      text.Btn_AppvlMgrYesDecline,
      tagged(
        tags.declined,
        call(corner.decline, { ...afterwards, done: open('lvq-pg-authcorner-declined') }),
      ),
      { enabled: corner.hasReason },
    ],
    cancel: [text.Btn_AppvlMgrCancel, tagged(tags.cancelled, back)],
  }),
);

export const failed = errorSheet({ title: text.Txt_AppvlMgrUnablePcs });

/**
 * Done leads to the list, since the review beneath has nothing left to decide.
 */
export const tooLate = errorSheet({ title: text.Hdr_Closed, done: [text.Btn_Done, start] });

const inTheMiddle = { layoutVariation: 'centre', textValueVariation: 'small-neutral' };
/**
 * The reference goes into the same property that the declined page fills with a fixed text in a
 * row of its own, so both rows look alike.
 */
const reference = block(row, { from: into('textValue', corner.reference), set: inTheMiddle });

/**
 * Entered only after an approval, so opening it in any other state shows the list and no false
 * success.
 */
export const approved = resultPage({
  title: text.Lbl_Success_Hdr,
  entry: onlyIf(corner.isApproved, start),
  message: corner.approvedMessage,
  blocks: [reference],
  done: [text.Btn_Done, start],
});

export const declined = resultPage({
  title: text.TC_Txt_TransactionStatus_4,
  entry: onlyIf(corner.isDeclined, start),
  message: corner.declinedMessage,
  blocks: [block(row, { set: { ...inTheMiddle, textValue: text.Lbl_AppvlMgr_FT_LveComment } }), reference],
  done: [text.Btn_Done, start],
});
