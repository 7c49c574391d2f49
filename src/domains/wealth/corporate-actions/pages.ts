import {
  accordion,
  asSheet,
  block,
  button,
  call,
  choice,
  close,
  consent,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  reviewPage,
  section,
  sheet,
  tabs,
  tagged,
  tell,
  unavailablePage,
  wayOut,
  ways,
} from '#lumora/builders';
import type { Caption } from '#lumora/builders/provider';
import { errorText, listText, text } from './texts';

const action = provider('BondCorporateAction');
const start = open('lvq-pg-corporateaction-100');
const list = open('lvq-pg-corporateaction-200');
const refused = open('lvq-pg-corporateaction-error');

export const types = formPage({
  title: text.Hdr_ebonds_VCA_SelectCorpAction,
  tag: action.getSelectPgTaggingKESL,
  entry: call(action.begin, { open: enter }),
  intro: text.Txt_SelectCorpAction,
  fields: [
    block('v2-option-picker', {
      from: into('options', action.types),
      on: { itemClicked: tell(action.typeSelected) },
    }),
  ],
  submit: [text.Btn_ebonds_VCA_Next, list, { enabled: action.hasType }],
  cancel: [text.Btn_ebonds_VCA_Cancel, leave],
});

export const landing = page({
  title: listText.Hdr_Corporate_Action,
  tag: action.getLandingTaggingKESL,
  entry: call(action.getEntitlements, {
    shown: enter,
    lost: start,
    error: open('lvq-pg-corporateaction-unavailable'),
  }),
  action: { icon: 'c-question', label: listText.Hdr_About, onTap: open('lvq-pg-corporateaction-about') },
  blocks: [tabs({ isEqualTabs: true, from: action.tabs, onSelect: tell(action.openTab) })],
});

export const unavailable = unavailablePage({ title: listText.Hdr_Unavailable, start: list });

export const about = sheet({ title: listText.Hdr_About, blocks: [paragraph(listText.Txt_About)] });

const isOpen = onlyIf(action.isOpen, start);
const show = call(action.getEntitlementNumber, { success: open('lvq-pg-corporateaction-300'), refused });

export const pending = page({
  entry: isOpen,
  blocks: [emptyList(listText.Txt_NonePending, { when: action.hasNonePending }), ways(action.pending, show)],
});

export const replied = page({
  entry: isOpen,
  blocks: [emptyList(listText.Txt_NoneReplied, { when: action.hasNoneReplied }), ways(action.replied, show)],
});

const canReply = onlyIf(action.canReply, start);
const leadsBack = (name: Caption) => ({ showBackArrow: true, ...wayOut(name) });

export const entitlement = reviewPage({
  title: text.Hdr_CorporateAction_details,
  header: leadsBack(text.Lbl_accessibility_Backbutton),
  tag: action.getDetailsTaggingKESL,
  entry: canReply,
  blocks: [
    heading(action.securityName),
    note(action.getViewEntitlement),
    paragraph(action.description),
    section({}, [
      details(action.facts),
      ways(action.figures, tell(action.chooseFigure, { then: open('lvq-pg-corporateaction-figure') })),
    ]),
    heading(text.Hdr_Documents, { when: action.hasDocuments }),
    ways(action.documents, tagged(action.getDocViewClickKESL, tell(action.viewDocumentKESL))),
    heading(text.Txt_ebonds_VCA_Information),
    choice(text.Lbl_Option, action.chosenOption, open('lvq-pg-corporateaction-400')),
    choice(text.Hdr_ebonds_VCA_Remarks, action.chosenRemarks, open('lvq-pg-corporateaction-600')),
    consent(action.terms, tell(action.agree)),
    note(text.Txt_ReadFirst, { when: action.mustReadFirst }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(action.confirm, { confirmed: open('lvq-pg-corporateaction-700'), refused, unknown: list }),
    { enabled: action.enableConfirmButton },
  ],
});

export const figure = sheet({
  titleFrom: action.figureName,
  entry: onlyIf(action.hasFigure, start),
  blocks: [
    paragraph(action.getBcaDetailsInfoTooltip),
    button(text.Txt_ebonds_VCA_CurrentHoldingsTooltipBtn, close(), { when: action.isOfHoldings }),
    button(text.Txt_ebonds_VCA_NominalAmtTooltipBtn, close(), { when: action.isOfNominal }),
  ],
});

export const options = asSheet(
  formPage({
    title: text.Hdr_ebonds_VCA_SelectOption_Drawer,
    header: leadsBack(text.Lbl_accessibility_Backbutton),
    tag: action.getModifyDetailsTaggingKESL,
    entry: call(action.resetOptionSelection, { open: enter, lost: start }),
    fields: [
      block('v2-option-picker', {
        from: into('options', action.options),
        on: { itemClicked: tell(action.modifyActionSelectStackOption) },
      }),
      field(text.Lbl_Amount, action.amountField, tell(action.checkInputAmount), {
        kind: 'amount',
        when: action.needsAmount,
      }),
    ],
    submit: [
      text.Btn_ebonds_VCA_Select,
      tell(action.select, { then: close() }),
      { enabled: action.canSelect },
    ],
    cancel: [text.Btn_ebonds_VCA_Cancel, close()],
  }),
);

export const remarks = asSheet(
  formPage({
    title: text.Hdr_ebonds_VCA_Remarks,
    header: leadsBack(text.Lbl_accessibility_backbutton),
    tag: action.getRemarksTaggingKESL,
    entry: call(action.editRemarks, { open: enter, lost: start }),
    intro: text.Txt_Remarks,
    fields: [field(text.Lbl_Remarks, action.remarksField, tell(action.writeRemarks), { maxLength: 140 })],
    submit: [text.Btn_Save, tell(action.saveRemarks, { then: close() })],
    cancel: [text.Btn_ebonds_VCA_Cancel, close()],
  }),
);

const hasReplied = onlyIf(action.hasReplied, start);

export const confirmed = resultPage({
  title: text.Hdr_Confirmed,
  tag: action.getSuccessTaggingKESL,
  entry: hasReplied,
  message: action.changeableUntil,
  blocks: [
    section({}, [
      accordion({ from: action.getSummaryInfo }, ({ head }) => [head('v2-label-icon-group', {})]),
    ]),
  ],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Others, list],
});

/** Below the result. */
export const summary = page({ entry: hasReplied, blocks: [details(action.summary)] });

/** The list asks anew: what he holds may have changed. */
export const failed = errorSheet({ title: errorText.Hdr_Failed, also: [text.Btn_Others, list] });
