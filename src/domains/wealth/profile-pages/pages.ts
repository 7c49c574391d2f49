/*
 * Lays out the pages around the risk profile, up to the first question. A page names members of a
 * provider, and `call` maps the outcome that such a member returns to the next step, so outcome
 * names must agree on both sides. The usual road goes from the relationships to the profile, on to
 * one of two introductions, and from there into the questions. Knowledge has an introduction of
 * its own, which needs no profile. What the customer has chosen lives with the providers, not
 * here.
 */
import {
  block,
  call,
  confirmSheet,
  close,
  details,
  enter,
  headline,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  button,
  paragraph,
  provider,
  resultPage,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { beginning, home, onward, terms } from './steps';
import * as tags from './tags';
import {
  buttonText,
  confirmText,
  failureText,
  knowledgeText,
  knowledgeTitles,
  labelText,
  needsText,
  text,
} from './texts';

/**
 * The name is a key of the domain's table of providers; the class itself isn't imported here.
 */
const irp = provider('IrpFna');
const questionnaire = provider('IrpKneQuestionnaire');

/**
 * It shows itself for `several` alone; a single relationship goes straight to its profile. A tap
 * stores the choice before the profile opens, because the entry of that page sends back whoever
 * has none.
 */
export const relationships = menuPage({
  title: labelText.Header_IRPInitPage,
  entry: call(irp.arrive, {
    several: enter,
    one: home.profile,
    none: open('lvq-pg-irpfna-nil'),
    error: open('lvq-pg-irpfna-unavailable'),
  }),
  intro: irp.choiceText,
  rows: [ways(irp.relationships, tell(irp.choose, { then: home.profile }))],
});

export const unavailable = unavailablePage({ title: needsText.Hdr_Unavailable, start: beginning });

/**
 * Two roads end here: no relationships at all, and an inquiry that `pageAfter` answers with
 * `LUMORA_IRPFNA_NIL`.
 */
export const nil = unavailablePage({
  title: needsText.Hdr_Nil,
  message: needsText.Txt_Nil,
  also: [failureText.contactButtonTxt, toScreen('GETINTOUCH')],
});

/** It also rests on what he knows and has. */
const professional = way(confirmText.investor_text, tell(irp.openProfessional), { icon: 'c-star' });

/**
 * The entry loads the inquiry, on which the rating, the details and the button rest. Back goes to
 * the list only for those who chose from it. `canUpdate` governs both the note and the button, so
 * they agree.
 */
export const profile = page({
  title: labelText.Header_IRPInitPage,
  entry: call(irp.checkRelationshipNextPage, {
    LUMORA_IRPFNA_INQUIRY: enter,
    LUMORA_IRPFNA_FIRSTIRP: open('lvq-pg-irpkne-start'),
    LUMORA_IRPFNA_NIL: open('lvq-pg-irpfna-nil'),
    unchosen: beginning,
    error: open('lvq-pg-irpfna-unavailable'),
  }),
  onBack: call(irp.leaveProfile, { several: home.several, one: home.one }),
  onShown: call(irp.irpfnaPageRender, {
    showInsuranceEntryPopup: open('lvq-pg-irpfna-protect'),
    success: stay,
  }),
  blocks: [
    block('v2-label-icon-group', {
      from: irp.rating,
      set: {
        layoutVariation: 'centre',
        titleVariation: 'normal-neutral',
        valueVariation: 'primary-strong',
      },
    }),
    details(irp.whose),
    details(irp.details),
    professional,
    note(needsText.Txt_Anytime, { when: irp.canUpdate }),
    paragraph(irp.updateStatus),
  ],
  footer: [
    button(
      buttonText.btn_UpdateProfile,
      call(irp.updateProfileButtonClick, {
        BEFORE_YOU_START: open('lvq-pg-irpkne-start'),
        BEFORE_YOU_PROCEED: open('lvq-pg-irpkne-proceed'),
      }),
      { enabled: irp.canUpdate },
    ),
  ],
});

/** After a new profile, where the analysis of needs has pages of its own. */
export const protect = confirmSheet({
  title: needsText.Hdr_Protect,
  entry: onlyIf(irp.hasInquiry, beginning),
  intro: needsText.Txt_IRP_FNALearnMore,
  confirm: [needsText.Btn_IRP_UpdateNow, tagged(tags.protectNow, close(1, tell(irp.openNeeds)))],
  cancel: [needsText.Btn_IRP_UpdateLater, tagged(tags.protectLater, close())],
});

/**
 * Shared by the three introductions. Its own two outcomes stand after those of `onward` and would
 * win over equal names there.
 */
const begin = tagged(
  questionnaire.tagStart,
  call(questionnaire.getIrpKneDynamicEntryPoint, {
    ...onward,
    INVEST_IRP_GENERICERROR: open('lvq-pg-irpkne-unable'),
    refused: open('lvq-pg-irpkne-unable'),
  }),
);
/**
 * `unsaved` comes before any way home: it opens the page that asks first. The other outcomes are
 * the origins of the road, which `home` has to cover.
 */
const leaving = call(irp.leaveIntroduction, { ...home, unsaved: open('lvq-pg-irpkne-leave') });

/**
 * Opened without an inquiry, such as out of turn, it leads back to the beginning.
 */
export const start = menuPage({
  title: labelText.Header_IRPInitPage,
  entry: onlyIf(irp.hasInquiry, beginning),
  onBack: leaving,
  rows: [headline('c-portfolio', text.Txt_Start, text.Txt_StartNote), paragraph(irp.getSubtitleText1), terms],
  note: text.Txt_StartKept,
  footer: [text.Btn_Start, begin],
});

/**
 * The guard matters more here than on `start`: `recentText` demands the inquiry to name the day of
 * the last profile.
 */
export const proceed = menuPage({
  title: text.Hdr_Proceed,
  entry: onlyIf(irp.hasInquiry, beginning),
  intro: irp.recentText,
  rows: [paragraph(irp.getSubtitleText1), terms],
  footer: [text.Btn_Proceed, begin],
});

/**
 * A link leads here directly, so there is no check for an inquiry. `beginKnowledge` has to run
 * before the page is entered, as the button below starts the questions.
 */
export const knowledge = menuPage({
  title: knowledgeTitles.Header_initPage,
  entry: tell(questionnaire.beginKnowledge, { then: enter }),
  onBack: leaving,
  rows: [
    headline('c-checklist', knowledgeText.Txt_Kne_Profiling_Desc, knowledgeText.Txt_Kne_Profiling_Desc1),
    terms,
    professional,
  ],
  footer: [knowledgeText.Txt_Kne_Profiling_Start_Button, begin],
  blocks: [button(knowledgeText.Txt_Kne_Profiling_Canel_Button, leaving, { look: 'secondary' })],
});

/**
 * Both failures of `begin` lead here. Its button takes the same way out as the introductions, so
 * unsaved answers are still asked about.
 */
export const unable = resultPage({
  kind: 'failure',
  title: failureText.Title,
  tag: questionnaire.tagFailure,
  message: questionnaire.failureText,
  done: [failureText.buttonTxt, leaving],
  also: [failureText.contactButtonTxt, toScreen('GETINTOUCH')],
});
