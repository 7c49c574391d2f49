/*
 * Lays out a bond's details: a page of sections that unfold, the sheets opened from them, and the
 * form that mails the documents. What they show and do comes from the bond provider, while most
 * entries ask the order provider whether an order is open. Reading a section, agreeing to a
 * warning or opening a document is reported back to the bond provider, which then refreshes the
 * lists.
 */
import type { Block } from '#core/domains/page';
import {
  accordion,
  asSheet,
  back,
  block,
  button,
  close,
  call,
  confirmSheet,
  consent,
  details,
  emptyList,
  errorSheet,
  faqPage,
  field,
  formPage,
  into,
  onlyIf,
  open,
  page,
  replace,
  stay,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { mailText } from '../shared/mail-text';
import { bond, order, start } from './steps';
import { detailText as text, warningSheetText } from './texts';

/**
 * Shared by the pages that need no more than an open order. The warning sheet has a guard of its
 * own, since it also needs a chosen warning.
 */
const isOpen = onlyIf(order.isOpen, start);

export const bondDetails = page({
  titleFrom: bond.name,
  entry: isOpen,
  blocks: [
    accordion(
      {
        from: bond.sections,
        onExpand: tagged(bond.getEbondsBondDetailSiteCatalyst, tell(bond.changeBondDetailsExpandStatus)),
      },
      ({ head }) => [head('v2-label-icon-group', {})],
    ),
  ],
  footer: [button(text.Btn_Done, back)],
});

/**
 * The content of one unfolded section, guarded like the page around it.
 */
const drawer = (...blocks: readonly Block[]) => page({ entry: isOpen, blocks });

export const overview = drawer(
  details(bond.overview),
  way(text.Hdr_Words, open('lvq-pg-ebonds-bonddetails-words'), { icon: 'c-help' }),
);
export const rating = drawer(details(bond.rating));
/**
 * The empty note shows when there are neither warnings nor features, so a bond with warnings alone
 * doesn't get it.
 */
export const specialFeatures = drawer(
  ways(bond.warnings, tell(bond.openWarning, { then: open('lvq-pg-ebonds-bonddetails-warning') })),
  details(bond.features),
  emptyList(text.Txt_NoFeature, { when: bond.hasNoFeature }),
);
export const documents = drawer(
  ways(bond.documents, tagged(bond.getBondDetailsDocumentViewBtn, tell(bond.openDocument))),
  way(text.Btn_Email, open('lvq-pg-ebonds-bonddetails-mail'), { icon: 'c-email' }),
);

export const words = asSheet(faqPage({ title: text.Hdr_Words, entry: isOpen, questions: bond.explanations }));

/**
 * The picker appears just for the contingent warning, and the agree button waits for canGoOn.
 * Agreeing notes the warning as viewed before the sheet closes, while closing it otherwise notes
 * nothing.
 */
export const warning = confirmSheet({
  titleFrom: bond.warningTitle,
  entry: onlyIf(bond.hasWarning, start),
  intro: bond.warningText,
  blocks: [
    block('v2-option-picker', {
      when: bond.isContingent,
      from: into('options', bond.contingentOptions),
      on: { itemClicked: tell(bond.chooseContingent) },
    }),
    consent(bond.acceptance, tell(bond.accept)),
  ],
  confirm: [
    warningSheetText.Btn_Agree,
    tell(bond.closeBondDetailsSPPopup, { then: close() }),
    { enabled: bond.canGoOn },
  ],
});

/**
 * A mistyped address keeps the form open for correction. A refusal puts the failure sheet in the
 * form's place, and an unknown outcome closes the form just as a sent mail does.
 */
export const mail = asSheet(
  formPage({
    title: text.Btn_Email,
    entry: isOpen,
    intro: mailText.Txt_EmailID_Disclaimer,
    fields: [
      field(mailText.Lbl_Email, bond.emailField, tell(bond.typeEmail), {
        onLeave: tell(bond.sendProductDetailEmailFocusOut),
      }),
    ],
    submit: [
      mailText.Btn_Send,
      call(bond.sendDocuments, {
        sent: close(),
        mistyped: stay,
        refused: replace('lvq-pg-ebonds-bonddetails-mail-failed'),
        unknown: close(),
      }),
    ],
  }),
);

export const notSent = errorSheet({ title: text.Hdr_NotSent });
