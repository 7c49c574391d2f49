/*
 * Lays out the pages on which a customer looks at card payments, cancels them or sets them up
 * again. They keep no state: each names members of one provider for its rows, conditions and
 * actions. An entry runs before a page is of use, and the keys beside a call are the outcomes that
 * the provider's method can end with, each tied to where to go next. A payment has to be chosen on
 * the list before the pages behind it make sense.
 */
import {
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  headline,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import * as tags from './tags';
import {
  back,
  cancelledText,
  closes,
  instalmentsText,
  instructionText,
  listText,
  notCancelledText,
  sheetText,
  text,
} from './texts';

const manage = provider('TollwayManage');
const start = open('lvq-pg-tollway-list');
/**
 * For pages that show or change one payment: without a chosen one, as after a fresh start in the
 * middle, they lead to the list.
 */
const chosen = onlyIf(manage.hasEnrolment, start);

/**
 * A first load that fails goes to a page of its own. Once the list is open, a failure stays here
 * as hasFailed, with a note and a button that asks for the same status again.
 */
export const list = menuPage({
  title: listText.Hdr_TollwayPymtList,
  header: back,
  entry: call(manage.getTollwayList, { list: enter, error: open('lvq-pg-tollway-no-list') }),
  rows: [
    chips(listText.Hdr_TollwayPymtList, manage.statuses, tell(manage.chooseStatus), {
      when: manage.knowsStatus,
    }),
    headline(
      'c-card',
      listText.Txt_TollwayPymtList_NoPaymentsAvailDes1,
      listText.Txt_TollwayPymtList_NoPaymentsAvailDes2,
      { when: manage.isEmpty },
    ),
    ways(
      manage.enrolments,
      tagged(
        manage.getManagePayLinkClickSiteCatalyst,
        tell(manage.choose, { then: open('lvq-pg-tollway-instruction') }),
      ),
    ),
    button(listText.Btn_TollwayPymtList_More, tell(manage.more), { look: 'link', when: manage.hasMore }),
    note(listText.Err_TollwayPymtList_Unabletoload, { when: manage.hasFailed }),
    button(text.Btn_Retry, tell(manage.getTollwayDataList), { look: 'secondary', when: manage.hasFailed }),
  ],
  note: listText.Txt_TollwayPymtList_Discl1,
  footer: [
    listText.Btn_TollwayPymtList_New,
    tagged(manage.getManageNewPayBtnClickSiteCatalyst, open('lvq-pg-tollway-start')),
  ],
});

export const noList = unavailablePage({ title: text.Hdr_NotLoaded, start });

/**
 * Cancelling and setting up again exclude each other: the first needs an active list, the second
 * one that is not.
 */
export const instruction = menuPage({
  title: instructionText.Hdr_TollwayPymtDetail,
  header: back,
  entry: chosen,
  rows: [
    details(manage.instruction),
    button(text.Btn_Instalments, open('lvq-pg-tollway-repayment'), { look: 'link', when: manage.hasPlan }),
    button(
      instructionText.Btn_TollwayPymtDetail_Cancel,
      tagged(manage.getManagePayBtnClickSiteCatalyst, open('lvq-pg-tollway-cancel')),
      { look: 'secondary', when: manage.canCancel },
    ),
    button(
      instructionText.Btn_TollwayPymtDetail_Reinit,
      tagged(manage.getManagePayBtnClickSiteCatalyst, open('lvq-pg-tollway-again')),
      { when: manage.canSetUpAgain },
    ),
  ],
});

/**
 * Doesn't use the shared guard, because getManageRepaymentDetails itself answers 'start' when
 * there is no payment, plan or amount.
 */
export const repayment = menuPage({
  title: instalmentsText.Hdr_Instalments,
  header: back,
  entry: call(manage.getManageRepaymentDetails, { instalments: enter, start }),
  rows: [details(manage.instalments)],
});

/**
 * Results replace the sheet, so going back doesn't offer the same cancellation again. An unknown
 * result leads to the list, which is loaded anew because the request has made the service forget
 * its pages.
 */
export const cancel = confirmSheet({
  title: sheetText.Hdr_TollwayCancelPymtPreConf,
  header: closes,
  entry: chosen,
  intro: manage.warning,
  confirm: [
    sheetText.Btn_TollwayCancelPymtPreConf_Yes,
    call(manage.cancel, {
      cancelled: replace('lvq-pg-tollway-cancelled'),
      refused: replace('lvq-pg-tollway-not-cancelled'),
      unknown: start,
    }),
  ],
  cancel: [sheetText.Btn_TollwayCancelPymtPreConf_No, close()],
});

/**
 * Opens only after a cancellation that is done, not merely for a chosen payment.
 */
export const cancelled = resultPage({
  title: cancelledText.Hdr_TollwayCancelPymtConf,
  entry: onlyIf(manage.isCancelled, start),
  message: manage.cancelledMessage,
  done: [cancelledText.Txt_TollwayCancelPymtConf_Done, start],
});

export const notCancelled = errorSheet({
  title: notCancelledText.Err_UnableToCancel_Desc1,
  tag: tags.notCancelled,
});

/**
 * The answer comes from the check that begins a new payment; the earlier payment's values are
 * filled in before either page opens.
 */
export const again = confirmSheet({
  title: sheetText.Hdr_TollwayReinitPymtPreConf,
  header: closes,
  entry: chosen,
  intro: sheetText.Hdr_TollwayReinitPymtPreConf_Desc1,
  confirm: [
    sheetText.Btn_TollwayCancelPymtPreConf_Yes,
    call(manage.setUpAgain, {
      eligible: open('lvq-pg-tollway-details'),
      ineligible: open('lvq-pg-tollway-ineligible'),
    }),
  ],
  cancel: [sheetText.Btn_TollwayCancelPymtPreConf_No, close()],
});
