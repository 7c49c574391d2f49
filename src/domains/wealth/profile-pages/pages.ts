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
import { text } from './texts';

const irp = provider('IrpFna');
const questionnaire = provider('IrpKneQuestionnaire');

export const relationships = menuPage({
  title: text.Hdr_Profile,
  entry: call(irp.arrive, {
    several: enter,
    one: home.profile,
    error: open('lvq-pg-irpfna-unavailable'),
  }),
  intro: text.Txt_Choose,
  rows: [ways(irp.relationships, tell(irp.choose, { then: home.profile }))],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start: beginning });

export const nil = unavailablePage({
  title: text.Hdr_Nil,
  message: text.Txt_Nil,
  also: [text.Btn_Contact, toScreen('GETINTOUCH')],
});

/** It also rests on what he knows and has. */
const professional = way(text.investor_text, tell(irp.openProfessional), { icon: 'c-star' });

export const profile = page({
  title: text.Hdr_Profile,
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
    details(irp.details),
    professional,
    note(text.Txt_Anytime),
    paragraph(irp.updateStatus),
  ],
  footer: [
    button(
      text.Btn_Update,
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
  title: text.Hdr_Protect,
  entry: onlyIf(irp.hasInquiry, beginning),
  intro: text.Txt_IRP_FNALearnMore,
  confirm: [text.Btn_IRP_UpdateNow, tagged(tags.protectNow, close(1, tell(irp.openNeeds)))],
  cancel: [text.Btn_IRP_UpdateLater, tagged(tags.protectLater, close())],
});

const begin = tagged(
  questionnaire.tagStart,
  call(questionnaire.getIrpKneDynamicEntryPoint, { ...onward, refused: open('lvq-pg-irpkne-unable') }),
);
const leaving = call(irp.leaveIntroduction, { ...home, unsaved: open('lvq-pg-irpkne-leave') });

export const start = menuPage({
  title: text.Hdr_Profile,
  entry: onlyIf(irp.hasInquiry, beginning),
  onBack: leaving,
  rows: [headline('c-portfolio', text.Txt_Start, text.Txt_StartNote), paragraph(irp.getSubtitleText1), terms],
  note: text.Txt_StartKept,
  footer: [text.Btn_Start, begin],
});

export const proceed = menuPage({
  title: text.Hdr_Proceed,
  entry: onlyIf(irp.hasInquiry, beginning),
  intro: irp.recentText,
  rows: [paragraph(irp.getSubtitleText1), terms],
  footer: [text.Btn_Proceed, begin],
});

export const knowledge = menuPage({
  title: text.Hdr_Knowledge,
  entry: tell(questionnaire.beginKnowledge, { then: enter }),
  onBack: leaving,
  rows: [
    headline('c-checklist', text.Txt_Kne_Profiling_Desc, text.Txt_Kne_Profiling_Desc1),
    terms,
    professional,
  ],
  footer: [text.Txt_Kne_Profiling_Start_Button, begin],
});

export const unable = resultPage({
  kind: 'failure',
  title: text.Hdr_Unable,
  tag: questionnaire.tagFailure,
  message: text.Txt_Unable,
  done: [text.Btn_Close, leaving],
  also: [text.Btn_Contact, toScreen('GETINTOUCH')],
});
