import { inject } from '@angular/core';
import { addDays, type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type PickerOption, refused } from '#lumora/providers/views';
import {
  afterTap,
  allCriteria,
  type Answers,
  criteriaIn,
  type Detail,
  detailsIn,
  experienceIn,
  isComplete,
  type Review,
  type Reviewed,
  scoreFault,
  type Ticked,
} from './experience';
import { ExperienceReviews } from './experience-reviews';
import * as tags from './tags';
import { experienceText } from './texts';

type Consent = 'declares' | 'knowsRisks';
type Checked = Tap<{ readonly checked: boolean }>;

interface Road extends Answers, Readonly<Record<Consent, boolean>> {
  readonly order: Submission<Reviewed>;
  readonly review?: Review;
  /** The detail whose options show. */
  readonly asking?: Detail;
  readonly reviewed?: Reviewed;
}

/** They are typed. All others are chosen. */
const typed: readonly Detail[] = ['employer', 'score'];

/** The customer says what he has learned, worked in and traded, by itself or before he opens a securities account. */
export class CustomerAccountReviewFdm extends LumoraProviderBase {
  private readonly reviews = inject(ExperienceReviews);
  private readonly text = this.texts(experienceText);
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    ticked: [],
    given: {},
    declares: false,
    knowsRisks: false,
  }));

  begin() {
    return this.load(this.reviews.getCustomerAccountReview(), {
      ok: (review) => {
        this.road.begin({ review });
        return 'asked';
      },
    });
  }

  isAsked = () => this.road.has('review');

  lastTime = () =>
    this.road.live(({ review: { expiryDate } = {} }) => {
      if (!expiryDate) return undefined;
      const words = expiryDate < today() ? this.text.Txt_RunOut : this.text.Txt_Known;
      return fillIn(words, { day: showDay(expiryDate) });
    });

  criteria = () =>
    this.road.live(({ ticked }) =>
      allCriteria.map((payload) => ({
        title: this.text.criteria[payload],
        isChosen: ticked.includes(payload),
        payload,
      })),
    );

  carRadioSelected({ payload }: Tap<Ticked>): void {
    this.road.set({ ticked: afterTap(this.road.state.ticked, payload) });
  }

  // What the bank wants to know of each

  choices = () =>
    this.road.live((answers) =>
      detailsIn(answers)
        .filter((detail) => !typed.includes(detail))
        .map((detail) => ({
          dropdownTitle: this.text[`Lbl_${detail}`],
          dropdownValue: this.shown(detail),
          dropdownIcon: 'c-chevron-down',
          kvPayload: detail,
        })),
    );

  ask(_: unknown, asking: Detail) {
    this.road.set({ asking });
    return asking === 'assessmentDate' ? 'day' : 'option';
  }

  isAsking = () => this.road.has('asking');
  question = () => this.text[`Lbl_${this.road.need('asking')}`];

  options = () =>
    this.road.live(({ asking, given }): readonly (PickerOption & Tap<string>)[] =>
      Object.entries(this.optionsOf(asking)).map(([payload, title]) => ({
        title,
        isChosen: asking !== undefined && given[asking] === payload,
        payload,
      })),
    );

  /** A course counts for one year. */
  setAssesmentDateInput = () =>
    this.road.live(({ given }) => ({
      title: this.text.Lbl_assessmentDate,
      value: given.assessmentDate,
      opensAt: today(),
      firstDay: addDays(today(), -364),
      lastDay: today(),
    }));

  choose({ payload }: Tap<string>): void {
    this.give(this.road.need('asking'), payload);
  }

  chooseDay({ payload }: Tap<Day>): void {
    this.give('assessmentDate', payload);
  }

  hasWorked = () => this.road.live(({ ticked }) => ticked.includes('workExperience'));
  employer = () => this.road.live(({ given }) => fieldView({ value: given.employer }));

  enterEmployer({ payload }: Tap<string>): void {
    this.give('employer', payload);
  }

  hasTakenCourse = () => this.road.live(({ ticked }) => ticked.includes('onlineEducation'));

  score = () =>
    this.road.live(({ given, review }) => {
      const fault = review && scoreFault(given.score, review.scoreRange);
      const [lowest = 0, highest = 0] = review?.scoreRange ?? [];
      return fieldView({
        value: given.score,
        error: fault && fillIn(this.text.scoreFaults[fault], { lowest, highest }),
      });
    });

  onInputScopeChange({ payload }: Tap<string>): void {
    this.give('score', payload);
  }

  // What he declares

  showDeclarationSection = () => this.road.live((answers) => criteriaIn(answers).length > 0);

  declaration = () => this.consent('declares', this.text.Txt_Declaration);
  riskWarning = () => this.consent('knowsRisks', this.text.Txt_RiskWarning);

  declare({ payload: { checked } }: Checked): void {
    this.road.set({ declares: checked });
  }

  acceptRisks({ payload: { checked } }: Checked): void {
    this.road.set({ knowsRisks: checked });
  }

  openRiskWarning(): void {
    this.openPdf({ docTitle: this.text.Lnk_RiskWarning, docUrl: this.text.pdfs.riskWarning });
  }

  openGlossary(): void {
    this.openPdf({ docTitle: this.text.Lnk_Glossary, docUrl: this.text.pdfs.glossary });
  }

  canSubmit = () =>
    this.road.live(
      ({ review, declares, knowsRisks, ...answers }) =>
        review !== undefined &&
        isComplete(answers, review.scoreRange) &&
        (criteriaIn(answers).length === 0 || (declares && knowsRisks)),
    );

  submit() {
    const { order, ...answers } = this.road.state;
    return this.send(this.reviews.submission(experienceIn(answers), this.text.Txt_WhereToLook), {
      once: order,
      ok: (reviewed) => {
        this.road.set({ reviewed });
        return 'done';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  isReviewed = () => this.road.has('reviewed');

  outcome = () =>
    this.road.live(({ reviewed }) => {
      if (!reviewed?.expiryDate) return undefined;
      const words = reviewed.qualifiedFlag ? this.text.Txt_Qualified : this.text.Txt_NotQualified;
      return fillIn(words, { day: showDay(reviewed.expiryDate) });
    });

  getonQuestionGroupClickedSC = (criterion: Ticked) => tags.reviewTapped(this.text.criteria[criterion]);
  getSelectedOptionsSC = (chosen: string) =>
    tags.reviewTapped(this.optionsOf(this.road.state.asking)[chosen] ?? '');

  private consent(key: Consent, text: string) {
    return this.road.live(({ [key]: checked }) => ({ text, checkboxInputs: { checked } }));
  }

  private give(detail: Detail, value: string): void {
    this.road.set({ given: { ...this.road.state.given, [detail]: value } });
  }

  private shown(detail: Detail): string {
    const value = this.road.state.given[detail];
    if (value === undefined) return '';
    return detail === 'assessmentDate' ? showDay(value) : (this.optionsOf(detail)[value] ?? '');
  }

  private optionsOf(detail?: Detail): Readonly<Record<string, string>> {
    const options: Readonly<Partial<Record<Detail, Readonly<Record<string, string>>>>> = this.text.options;
    return (detail && options[detail]) ?? {};
  }
}
