/*
 * Sums up an assessment in a card: qualifications from page 230, work experience from page 260,
 * and a folded list of all questions asked. Everything shown is worked out from the questions
 * passed in, by getters that run again whenever the template is checked, so nothing has to be kept
 * in step. The texts load separately: the card waits for its own, and the folded list also for the
 * words of the questions.
 */
import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { type Answer, askedIn, chosenIn, type Question } from '../questions';
import { loadQuestions, loadTexts } from '../texts';
import { GivenAnswer } from './given-answer';

/** What counts most of an assessment; all answers show on a tap. */
@Component({
  selector: 'assessment-recap',
  imports: [AsyncPipe, controls, GivenAnswer],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (answer of qualifications; track answer.answerId) {
          <div list-row>
            @if ($first && !answer.selectedFlag) {
              <small>{{ texts.Txt_Studies }}</small>
              <div>{{ texts.Txt_NotApplicable }}</div>
            } @else {
              <div [markup]="answer.answerText | safeMarkup"></div>
              <small>
                {{ texts.Txt_CKARecap_QualificationName }}:
                {{ (answer.selectedFlag && answer.subAnswers[0]?.remarks) || texts.Txt_NotApplicable }}
              </small>
            }
          </div>
        }
        <div list-row>
          <small>{{ texts.Txt_CKARecap_EmploymentExp }}</small>
          @if (experience) {
            <div>{{ experience }}</div>
          } @else {
            @for (job of jobs; track job.answerId) {
              <div [markup]="job.answerText | safeMarkup"></div>
            } @empty {
              <div>{{ texts.Txt_NotApplicable }}</div>
            }
          }
        </div>
      </div>
      @if (questions$ | async; as words) {
        <details class="card">
          <summary list-row>{{ texts.summaryTxt }}</summary>
          @for (question of askedIn(questions); track question.page) {
            <div list-row>
              <given-answer
                [question]="question"
                [text]="words[question.page].question"
                [none]="texts.Txt_NotApplicable"
              />
            </div>
          }
        </details>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class AssessmentRecap {
  protected readonly texts$ = loadTexts('cka700Content');
  /**
   * Looked up by page for each question in the folded list. Until they arrive only that list is
   * missing, and the rest of the card already shows.
   */
  protected readonly questions$ = loadQuestions();
  /**
   * Held as a field because a template reaches only what its class offers, not the imports of the
   * module.
   */
  protected readonly askedIn = askedIn;
  @Input({ required: true }) questions!: readonly Question[];

  protected get qualifications() {
    // Gives all answers of the page, chosen or not, since the template marks the ones that don't
    // apply. If the first is not chosen, its row says so for the studies as a whole. If the page
    // isn't asked, the list is empty and no such row shows.
    return askedIn(this.questions).find(({ page }) => page === '230')?.answerDetails ?? [];
  }

  private get work(): Question | undefined {
    // Searches all questions, not just those that askedIn returns, and may find none.
    return this.questions.find(({ page }) => page === '260');
  }

  /** Those that he has chosen. */
  protected get jobs(): readonly Answer[] {
    // Without the question on work the list is empty, and the template then says that it doesn't
    // apply.
    return this.work ? chosenIn(this.work) : [];
  }

  /** In the customer's own words, if he has any. */
  protected get experience(): string {
    const { jobs, work } = this;
    // These are whole sub-answers of the chosen jobs; their texts are taken out further down.
    const remarks = jobs.flatMap(({ subAnswers }) => subAnswers);
    // The question's own details count only when a job is chosen. Empty remarks are dropped before
    // joining: "Sales" and an empty one from two jobs, with "Audit" in the details, give "Sales,
    // Audit". If nothing remains, the result is empty and the template lists the jobs by name
    // instead.
    return (jobs.length > 0 && work?.details ? [...remarks, work.details] : remarks)
      .flatMap(({ remarks }) => remarks || [])
      .join(', ');
  }
}
