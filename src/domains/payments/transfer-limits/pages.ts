/*
 * Declares the pages for looking up and changing daily transfer limits and binds them to the
 * methods of one provider. The path runs from the list, which asks the bank on entry, over a tile
 * to the form, then to the confirming sheet and on to a sheet for the outcome. The form and the
 * sheets for confirming and for success read what earlier steps have left in the provider, so each
 * checks for it on entry and otherwise goes to the list.
 */
import {
  asSheet,
  back,
  block,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  menuPage,
  milestone,
  onlyIf,
  open,
  pageView,
  paragraph,
  provider,
  replace,
  resultPage,
  tagged,
  tell,
  toNativeWith,
  unavailablePage,
  wayOut,
  ways,
} from '#lumora/builders';
import { confirmName, confirmTag, editName, editTag, name } from './tags';
import { text } from './texts';

const limits = provider('LimitManage');
const start = open('lvq-pg-limits-list');
/**
 * The two keys are the results of getBackArrowEvent: 'payments' for who came from the phone's
 * payment settings, 'leave' for everyone else.
 */
const goBack = call(limits.getBackArrowEvent, { payments: toNativeWith('paymentManagement', '2'), leave });

const header = wayOut(text.Lbl_A11Y_Back_Icon);

const flow = { pagecat: 'wesl account services', flow_name: 'Manage Transfer Limits' };
/**
 * The tapped limit must be stored before the form opens, because the form's entry asks hasLimit
 * and its heading reads the chosen limit.
 */
const editLimit = tell(limits.navigateToEditPage, { then: open('lvq-pg-limits-edit') });

export const list = menuPage({
  title: text.Lbl_Hdr_managetrnsfrlimit,
  header,
  tag: milestone(name, ['transaction', 'start', flow.flow_name], { ...flow, action: name }),
  entry: call(limits.manageTransferLimitInquiry, {
    LUMORA_LIMIT_MANAGE_SUCCESS: enter,
    LUMORA_LIMIT_MANAGE_FAIL: open('lvq-pg-limits-unavailable'),
    notAlone: open('lvq-pg-limits-not-alone'),
  }),
  intro: text.Txt_Intro,
  rows: [
    paragraph(text.Txt_BankLimits, { when: limits.getTitleShowDetails }),
    ways(limits.tiles, tagged(limits.getLimitArrowSiteCatalyst, editLimit)),
  ],
  onBack: goBack,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: goBack });

export const notAlone = resultPage({
  kind: 'failure',
  standsIn: true,
  title: text.Hdr_NotAlone,
  message: text.Txt_NotAlone,
  done: [text.Txt_LimitUpdate_Close1, goBack],
});

export const edit = formPage({
  title: text.Lbl_Hdr_setnewlimit,
  header,
  tag: pageView(editName, { ...flow, action: editName }),
  entry: onlyIf(limits.hasLimit, start),
  fields: [
    heading(limits.getEditLimitType),
    details(limits.currentLimit),
    field(text.Lbl_NewLimit, limits.amountField, tell(limits.enterAmount), { kind: 'amount' }),
  ],
  note: limits.getEditLimitTypeDesc,
  submit: [
    text.Txt_LimitMaintain_Save,
    tagged(editTag('Save'), open('lvq-pg-limits-confirm')),
    { enabled: limits.hasAmount, disabledLabel: text.Lbl_A11Y_Save_Disabled },
  ],
  cancel: [text.Txt_LimitMaintainEdit_Cancel, tagged(editTag('Cancel'), back)],
});

/**
 * 'updated' and 'denied' are returned word for word by updateLimit, so a key renamed here must be
 * renamed there. With an unknown outcome nobody can say which limit holds, so he goes to the list,
 * whose entry inquires again.
 */
const send = call(limits.updateLimit, {
  updated: replace('lvq-pg-limits-updated'),
  denied: replace('lvq-pg-limits-denied'),
  refused: replace('lvq-pg-limits-failed'),
  unknown: start,
});

/**
 * The provider keeps an amount only while it may be the new limit, so this entry check also keeps
 * out an amount that breaks a bound.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  tag: pageView(confirmName, flow),
  entry: onlyIf(limits.hasAmount, start),
  intro: limits.getEditLimitType,
  details: limits.summary,
  confirm: [text.Btn_Confirm, tagged(confirmTag('Yes, Confirm'), send)],
  cancel: [text.Btn_Decline, tagged(confirmTag('Decline'), close())],
});

export const updated = asSheet(
  resultPage({
    title: text.Hdr_Updated,
    tag: milestone(`${name}|Transfer Limit Updated`, ['transaction', 'complete', flow.flow_name], flow),
    entry: onlyIf(limits.isUpdated, start),
    message: limits.getBSSuccessPageContent,
    done: [text.Txt_BLIKLimitUpdateSuccess_Done, start],
  }),
);

export const failed = errorSheet({
  title: text.Lbl_LimitUpdate_Hdr1,
  message: text.Lbl_LimitUpdate_Desc1,
  done: [text.Txt_LimitUpdate_Close1, close()],
});

export const denied = errorSheet({
  title: text.Lbl_LimitUpdate_Hdr2,
  blocks: [
    block('v2-label-icon-group', {
      from: into('desc', limits.getDenyErrorpageContent),
      set: { layoutVariation: 'centre' },
    }),
  ],
  done: [text.Txt_LimitUpdate_Close2, start],
});
