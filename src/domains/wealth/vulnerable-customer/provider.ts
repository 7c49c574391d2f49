/*
 * Leads a customer through the assessment of one subject and keeps what he does on the way in a
 * single road. The questionnaire is loaded first, then a subject is chosen, the answers are sent,
 * and the finding is confirmed. The pages read the road through live views, which also decide
 * which page may be entered. Both submissions live on the road too, and what they hold, the
 * finding or the fact of being done, moves the customer from one stage to the next.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import {
  type Assessment,
  type CareQuestion,
  disagrees,
  type Finding,
  type Questionnaire,
  SpecialAssessments,
  type Support,
} from '../shared/special-assessments';
import * as tags from './tags';
import { text } from './texts';

/**
 * Fills up from top to bottom as the customer goes on. Methods that can't work without an earlier
 * part ask for it with need.
 */
interface Road {
  readonly questionnaire?: Questionnaire;
  readonly assessment?: Assessment;
  /** With what the customer has chosen so far. The last asks whether he agrees with the result. */
  readonly questions: readonly CareQuestion[];
  /**
   * Its reply is the finding, and the only place where that is kept.
   */
  readonly update: Submission<Finding>;
  readonly support?: Support;
  readonly confirmation: Submission;
}

const isAnswered = ({ responseDetails }: CareQuestion): boolean =>
  responseDetails.some(({ checked }) => checked);

/**
 * Ticks one answer and unticks the others, so a question never has two: with answers 1 and 2,
 * choosing 2 gives false and true. Passing undefined matches no numbered answer and so clears the
 * question. The question itself is copied, not changed.
 */
const withAnswer = (question: CareQuestion, sequenceNumber: string | undefined): CareQuestion => ({
  ...question,
  responseDetails: question.responseDetails.map((one) => ({
    ...one,
    checked: one.responseSequenceNumber === sequenceNumber,
  })),
});

export class VulnerableCustomerFdm extends LumoraProviderBase {
  private readonly assessments = inject(SpecialAssessments);
  private readonly text = this.texts(text);
  /**
   * Questions start as an empty list, so that the views can slice it before a subject has been
   * chosen.
   */
  private readonly road = this.pageRoad((scope): Road => ({
    questions: [],
    update: new Submission(scope),
    confirmation: new Submission(scope),
  }));

  /**
   * Holds from the choice of a subject until the bank tells a finding. A reply without one doesn't
   * end it.
   */
  hasSubject = () =>
    this.road.live(({ assessment, update }) => Boolean(assessment) && update.reply?.needsCare === undefined);
  /**
   * Compares with undefined because false is a finding as well: no care needed. Ends with the
   * confirmation, so a result can't be confirmed twice from its page.
   */
  hasFinding = () =>
    this.road.live(
      ({ update, confirmation }) => update.reply?.needsCare !== undefined && !confirmation.isDone,
    );
  isConfirmed = () => this.road.live(({ confirmation }) => confirmation.isDone);

  checkVCAQuestionnaire() {
    return this.load(this.assessments.checkVCAQuestionnaire(), {
      ok: (questionnaire) => {
        this.road.begin({ questionnaire });
        return 'success';
      },
    });
  }

  /**
   * A subject without an earlier result gets no note. The whole assessment travels as payload, and
   * choose takes it back from there.
   */
  assessmentRows = () =>
    this.road.state.questionnaire?.assessments.map((assessment) => {
      const { subject, vcResultCode, expiryDate = '' } = assessment;
      return {
        title: this.text[`Lbl_${subject}`],
        note: vcResultCode && fillIn(this.text[`Txt_${vcResultCode}`], { date: showDay(expiryDate) }),
        payload: assessment,
      };
    });

  /**
   * The last question only asks for agreement, so one question alone means that nothing is asked.
   * With three, two go to the questions page and the third to the result.
   */
  choose({ payload: assessment }: Tap<Assessment>) {
    // Without a question there is nothing to evaluate.
    if (assessment.questionDetails.length < 2) return 'nothingAsked';
    const { questionnaire } = this.road.state;
    // What he thought of the last result says nothing of a new one.
    const questions = assessment.questionDetails.map((question, place, all) =>
      place === all.length - 1 ? withAnswer(question, undefined) : question,
    );
    // The questionnaire is handed on with the choice, because supportOptions still needs it on the
    // result page.
    this.road.begin({ questionnaire, assessment, questions });
    return 'asked';
  }

  // The questions

  subjectName = () => this.text[`Lbl_${this.road.need('assessment').subject}`];

  questionRows = () => this.road.live(({ questions }) => this.rowsOf(questions.slice(0, -1)));

  /**
   * The clicked item is the answer's sequence number, which rowsOf has given to the chip as its
   * value. A new list is set rather than the old one altered.
   */
  answer({ payload: { clickedItem } }: Tap<Selection>, questionId: string): void {
    const questions = this.road.state.questions.map((one) =>
      one.questionId === questionId ? withAnswer(one, clickedItem) : one,
    );
    this.road.set({ questions });
  }

  /**
   * An empty list would count as answered, but choose lets nobody through with fewer than two
   * questions.
   */
  hasAnswered = () => this.road.live(({ questions }) => questions.slice(0, -1).every(isAnswered));

  /**
   * Sends the answers without the agreement, which can't be given before the finding is known. The
   * words returned here have to match the keys of the call in pages.ts.
   */
  updateVCAQuestionnaire() {
    const { questions, update } = this.road.state;
    const plan = this.assessments.updateVCAQuestionnaire(
      this.road.need('assessment'),
      questions.slice(0, -1),
      this.text.Txt_WhereToLook,
    );
    // The submission keeps the reply, from which needsCare and hasFinding read the finding later
    // on.
    return this.send(plan, {
      once: update,
      // Where the bank keeps its result to itself, the overview says how he stands.
      ok: ({ needsCare }) => (needsCare === undefined ? 'kept' : 'found'),
      failed: (why) => refused(why, this.text),
    });
  }

  // The result

  finding = () => {
    const { Hdr_Care, Txt_Care, Hdr_NoCare, Txt_NoCare } = this.text;
    return this.needsCare
      ? { icon: 'c-people', title: Hdr_Care, text: Txt_Care }
      : { icon: 'c-tick', tone: 'positive', title: Hdr_NoCare, text: Txt_NoCare };
  };

  agreementRows = () => this.road.live(({ questions }) => this.rowsOf(questions.slice(-1)));
  /**
   * Looks at all questions, but the earlier ones were answered before they could be sent, so in
   * effect it waits for the agreement.
   */
  hasAgreed = () => this.road.live(({ questions }) => questions.every(isAnswered));

  /** Whoever sees it otherwise wants no help. */
  takesSupport = () =>
    this.road.live(
      ({ questionnaire }) => this.needsCare && !this.isDisputed && questionnaire?.supportDetails.length !== 0,
    );
  supportField = () => this.road.live(({ support }) => ({ chosen: support?.supportText }));
  supportOptions = () => {
    const { support: chosen } = this.road.state;
    // A support is marked as chosen by identity, not by its id. That works because the payload is
    // the very object from the questionnaire, which chooseSupport stores as it is.
    return this.road.need('questionnaire').supportDetails.map((support) => ({
      title: support.supportText,
      isChosen: support === chosen,
      payload: support,
    }));
  };

  chooseSupport({ payload: support }: Tap<Support>): void {
    this.road.set({ support });
  }

  confirmResult() {
    const { support, confirmation } = this.road.state;
    // The support goes along only if care is needed and the customer agrees. One picked before he
    // changed his mind stays on the road but isn't sent, because spreading false adds nothing.
    const given = {
      subject: this.road.need('assessment').subject,
      agreedFlag: !this.isDisputed,
      ...(this.needsCare && !this.isDisputed && { supportId: support?.supportId }),
    };
    return this.send(this.assessments.confirmResult(given, this.text.Txt_WhereToLook), {
      once: confirmation,
      ok: () => 'done',
      failed: (why) => refused(why, this.text),
    });
  }

  outcome = () => {
    if (this.isDisputed) return this.text.Txt_DoneDisputed;
    return this.needsCare ? this.text.Txt_DoneCare : this.text.Txt_DoneNoCare;
  };

  /**
   * Makes chips for questions and agreement alike. With two unworded answers the names are looked
   * up by number; with three, the numbers themselves are shown, so that no chip is blank.
   */
  private rowsOf(questions: readonly CareQuestion[]) {
    return questions.map(({ questionId, questionText, responseDetails }) => ({
      sectionTitle: questionText,
      a11yAria: { ariaLabel: questionText },
      options: responseDetails.map(({ responseText, responseSequenceNumber: value, checked }) => ({
        // Where the bank has no words for them, the first of two is a yes, and the second a no.
        name:
          responseText || (responseDetails.length === 2 ? lookUp(this.text.YesOrNo, value, value) : value),
        value,
        checked,
      })),
      kvPayload: questionId,
    }));
  }

  // What the analytics hear

  getSpecialCustomerAssessment100SiteCatalyst = () => this.view('overview');
  /**
   * The subject doubles as the name of the page in tags.ts, so a new subject needs an entry there.
   */
  tagResult = () => this.view(this.road.need('assessment').subject);
  tagSupport = () => this.view('support');
  lumoraVCMClickActionResultPg = () => tags.resultTaken(this.isDisputed);
  tagSupportTaken = ({ supportText }: Support) => tags.supportTaken(supportText);

  private view(page: Parameters<typeof tags.careView>[0]) {
    return tags.careView(page, this.commonService.countryCode, this.profile);
  }

  /**
   * A finding that is missing counts as no care. What rests on this may therefore be shown only
   * behind hasFinding or isConfirmed.
   */
  private get needsCare(): boolean {
    return this.road.state.update.reply?.needsCare === true;
  }

  /**
   * Only the last question counts, and an empty list disputes nothing.
   */
  private get isDisputed(): boolean {
    return this.road.state.questions.slice(-1).some(disagrees);
  }
}
