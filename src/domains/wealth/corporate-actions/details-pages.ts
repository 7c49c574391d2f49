/*
 * Lays out the page on which a customer studies one corporate action and replies to it, and the
 * sheet that explains one of its figures. `opened` supplies the facts, figures and documents,
 * while `reply` supplies what he has entered so far. Option and remarks have pages of their own,
 * and this page shows what was chosen there.
 */
import {
  button,
  call,
  choice,
  close,
  consent,
  details,
  heading,
  note,
  onlyIf,
  open,
  paragraph,
  reviewPage,
  section,
  sheet,
  tagged,
  tell,
  ways,
} from '#lumora/builders';
import { leadsBack, list, opened, refused, reply, start } from './steps';
import { text } from './texts';

/**
 * The blocks read the opened entitlement from the road and cannot do without it, so the page sends
 * everyone back to the start for whom `reply.canReply` does not hold.
 */
const canReply = onlyIf(reply.canReply, start);

export const entitlement = reviewPage({
  title: text.Hdr_CorporateAction_details,
  header: leadsBack(text.Lbl_accessibility_Backbutton),
  tag: opened.getDetailsTaggingKESL,
  entry: canReply,
  blocks: [
    heading(opened.securityName),
    note(opened.getViewEntitlement),
    paragraph(opened.description),
    section({}, [
      details(opened.facts),
      ways(opened.figures, tell(opened.chooseFigure, { then: open('lvq-pg-corporateaction-figure') })),
    ]),
    heading(text.Hdr_Documents, { when: opened.hasDocuments }),
    ways(opened.documents, tagged(opened.getDocViewClickKESL, tell(opened.viewDocumentKESL))),
    heading(text.Txt_ebonds_VCA_Information),
    choice(text.Lbl_Option, reply.chosenOption, open('lvq-pg-corporateaction-400')),
    choice(text.Hdr_ebonds_VCA_Remarks, reply.chosenRemarks, open('lvq-pg-corporateaction-600')),
    consent(reply.terms, tell(reply.agree)),
    note(text.Txt_ReadFirst, { when: reply.mustReadFirst }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(reply.confirm, { confirmed: open('lvq-pg-corporateaction-700'), refused, unknown: list }),
    { enabled: reply.enableConfirmButton },
  ],
});

/**
 * One sheet serves both figures: title and text follow the figure that was tapped, and of the two
 * buttons only the one that belongs to it is shown.
 */
export const figure = sheet({
  titleFrom: opened.figureName,
  entry: onlyIf(opened.hasFigure, start),
  blocks: [
    paragraph(opened.getBcaDetailsInfoTooltip),
    button(text.Txt_ebonds_VCA_CurrentHoldingsTooltipBtn, close(), { when: opened.isOfHoldings }),
    button(text.Txt_ebonds_VCA_NominalAmtTooltipBtn, close(), { when: opened.isOfNominal }),
  ],
});
