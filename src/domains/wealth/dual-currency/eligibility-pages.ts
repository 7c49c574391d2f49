/*
 * Declares the two pages that stand before the set-up form: the care notice and the page for
 * customers held up by a check. The outcome of checkvcstatusWESL decides between entering the
 * first, going straight to the form, or moving on to one of the other pages.
 */
import {
  back,
  call,
  careful,
  enter,
  formPage,
  leave,
  onlyIf,
  open,
  resultPage,
  risky,
  tell,
  toScreen,
  ways,
} from '#lumora/builders';
import { careText } from '../shared/care-text';
import { noAccount, eligibility, start, unavailable } from './steps';
import { statusText, relationshipText } from './texts';

const form = open('lvq-pg-ebq-setup');

/** The start: it shows to those only who may need special care. */
export const vcStatus = formPage({
  titleFrom: eligibility.careHeader,
  entry: call(eligibility.checkvcstatusWESL, {
    care: enter,
    setup: form,
    CKA: open('lvq-pg-ebq-cka-update'),
    noAccount,
    error: unavailable,
  }),
  intro: eligibility.careText,
  fields: [ways(eligibility.careRow, tell(eligibility.openAssessment))],
  submit: [statusText.Btn_PSC_Proceed, form, risky],
  cancel: [careText.Btn_SC_Back, leave, careful],
});

/**
 * Message and remedies read the hindered relationship with need(), so the entry condition has to
 * hold before they run. The key that putRight returns selects the screen, and 'screens' takes the
 * relationship's number along.
 */
export const ckaUpdate = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: relationshipText.Hdr_CKA_title,
  entry: onlyIf(eligibility.isHindered, start),
  message: eligibility.getCKAUpdateContent,
  blocks: [
    ways(
      eligibility.remedies,
      call(eligibility.putRight, {
        CKA: toScreen('CKA'),
        screens: toScreen('RISKPROFILE', eligibility.hinderedRelationship),
      }),
    ),
  ],
  done: [relationshipText.Bttn_CKA_Exit, back],
  also: [relationshipText.Bttn_CKA_Update_CKA, start, { when: eligibility.canPutRight }],
});
