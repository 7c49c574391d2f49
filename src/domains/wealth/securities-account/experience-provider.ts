/*
 * Runs the review of a customer's investment experience, from ticking criteria to the receipt. The
 * road holds all of it: a begin method sets the kind first, ticks decide which details are asked,
 * and give stores each answer under its detail. Choices made on a sheet wait in picked until
 * takePicked moves them to given. The visible parts are streams over the road, so they follow each
 * change, and canSubmit combines them. The kind also steers the analytics, whose methods need it
 * to be set.
 */
import { inject } from '@angular/core';
import { combineLatest, map } from 'rxjs';
import { addDays, type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView, type PickerOption, refused } from '#lumora/providers/views';
import {
  afterTap,
  allCriteria,
  type Answers,
  criteriaIn,
  type Criterion,
  type Detail,
  detailsIn,
  experienceIn,
  isComplete,
  scoreFault,
  scoreRange,
  type Ticked,
} from './experience';
import { ExperienceReviews, type Receipt } from './experience-reviews';
import * as tags from './tags';
import { experienceText, formTexts } from './texts';

/**
 * Adds the key to the shared rule names, which lets isEnhanced ask for it by name.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The review explains its words and its risks in documents, not in a footnote. */
    isCAREnhancedUISupported: boolean;
  }
}

/**
 * These are also the names of two boolean fields in Road, so one helper can read either by its
 * key.
 */
type Consent = 'declares' | 'knowsRisks';

interface Road extends Answers, Readonly<Record<Consent, boolean>> {
  /**
   * Guards the sending, and later carries the bank's reply from which the receipt is made.
   */
  readonly order: Submission<Receipt>;
  /**
   * Missing until a begin method has run; isAsked tells the pages so.
   */
  readonly kind?: tags.ReviewKind;
  /** The detail whose options show, and those that are picked there but not taken yet. */
  readonly asking?: Detail;
  /**
   * Kept apart from given so that cancelling the sheet leaves the earlier answer untouched.
   */
  readonly picked: readonly string[];
}

/** They are typed, or stand on the page itself. All others are chosen on a sheet. */
const onPage: readonly Detail[] = ['tradingExperience', 'employer', 'score'];

/** The customer says what he has learned, worked in and traded, by itself or before he opens a securities account. */
export class CustomerAccountReviewFdm extends LumoraProviderBase {
  private readonly reviews = inject(ExperienceReviews);
  private readonly text = this.texts(experienceText);
  private readonly common = this.texts(formTexts.CARCommon);
  private readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    ticked: [],
    given: {},
    declares: false,
    knowsRisks: false,
    picked: [],
  }));

  begin = () => this.beginAs('alone');
  beginBeforeOpening = () => this.beginAs('opening');
  beginBeforeForm = () => this.beginAs('form');

  /**
   * The constant return value is the key under which the page names its next step.
   */
  private beginAs(kind: tags.ReviewKind) {
    this.road.begin({ kind });
    return 'asked' as const;
  }

  isAsked = () => this.road.has('kind');

  isEnhanced = () => this.rule('isCAREnhancedUISupported');
  isPlain = () => !this.isEnhanced();

  /**
   * Labels come from the texts by criterion, and the payload carries the criterion back on a tap.
   */
  criteria = () =>
    this.road.live(({ ticked }) =>
      allCriteria.map((payload) => ({
        title: this.text.criteria[payload],
        isTicked: ticked.includes(payload),
        payload,
      })),
    );

  /**
   * The new list is worked out by afterTap from the old one, so rules on what may be ticked
   * together belong there, not here.
   */
  carRadioSelected({ payload }: Tap<Ticked>): void {
    this.road.set({ ticked: afterTap(this.road.state.ticked, payload) });
  }

  // What the bank wants to know of each

  choices = () =>
    this.road.live((answers) =>
      detailsIn(answers)
        .filter((detail) => !onPage.includes(detail))
        .map((detail) => ({
          dropdownTitle: this.questionOf(detail),
          dropdownValue: this.shown(detail),
          dropdownIcon: 'c-chevron-down',
          kvPayload: detail,
        })),
    );

  /**
   * Starts the sheet from the answer already given, so reopening it shows the former choice; an
   * unanswered detail starts with nothing picked. The detail arrives as the second argument, from
   * kvPayload.
   */
  ask(_: unknown, asking: Detail) {
    this.road.set({ asking, picked: this.road.state.given[asking] ?? [] });
    return asking === 'assessmentDate' ? 'day' : 'option';
  }

  isAsking = () => this.road.has('asking');
  /**
   * Needs ask to have run, as the sheet's title depends on the detail in question.
   */
  question = () => this.questionOf(this.road.need('asking'));

  options = () =>
    this.road.live(({ asking, picked }): readonly (PickerOption & Tap<string>)[] =>
      Object.entries(this.optionsOf(asking)).map(([payload, title]) => ({
        title,
        [asking === 'financeQualification' ? 'isTicked' : 'isChosen']: picked.includes(payload),
        payload,
      })),
    );

  /** He can have several qualifications, but one of all else. */
  pick({ payload }: Tap<string>): void {
    const { asking, picked } = this.road.state;
    // For a single choice the new payload replaces the old: with A picked, a tap on B leaves only
    // B.
    this.road.set({ picked: asking === 'financeQualification' ? toggled(picked, payload) : [payload] });
  }

  /**
   * Keeps the confirm button disabled while nothing is picked.
   */
  hasPicked = () => this.road.live(({ picked }) => picked.length > 0);

  takePicked(): void {
    this.give(this.road.need('asking'), this.road.state.picked);
  }

  /** A course counts for one year. */
  setAssesmentDateInput = () =>
    this.road.live(({ given }) => ({
      title: this.text.questions.assessmentDate,
      value: given.assessmentDate?.[0],
      opensAt: today(),
      firstDay: addDays(today(), -364),
      lastDay: today(),
    }));

  /**
   * A day is wrapped in a list too, since given holds a list of strings for every detail.
   */
  chooseDay({ payload }: Tap<Day>): void {
    this.give('assessmentDate', [payload]);
  }

  hasTraded = () => this.isTicked('tradingExperience');

  /**
   * As give replaces the whole list, a tap on one chip unchecks the other.
   */
  tradingChoices = () =>
    this.road.live(({ given }) =>
      Object.entries(this.optionsOf('tradingExperience')).map(([value, name]) => ({
        name,
        value,
        checked: given.tradingExperience?.includes(value) === true,
      })),
    );

  /**
   * Looks at the tick as well as the answer: a NO from earlier stays in given, but must not warn
   * once the criterion is unticked.
   */
  hasTradedTooLittle = () =>
    this.road.live(
      ({ ticked, given }) => ticked.includes('tradingExperience') && given.tradingExperience?.[0] === 'NO',
    );

  /**
   * A tap that reports no item keeps the previous answer instead of clearing it.
   */
  carTEChipSelected({ payload: { clickedItem } }: Tap<Selection>): void {
    if (clickedItem) this.give('tradingExperience', [clickedItem]);
  }

  hasWorked = () => this.isTicked('workExperience');
  employer = () => this.road.live(({ given }) => fieldView({ value: given.employer?.[0] }));

  enterEmployer({ payload }: Tap<string>): void {
    this.give('employer', [payload]);
  }

  hasTakenCourse = () => this.isTicked('onlineEducation');

  score = () =>
    this.road.live(({ given }) => {
      // The fault is a key into the texts; without one, error stays empty and the field shows only
      // the value.
      const fault = scoreFault(given.score);
      // The limits in the message come from the same constant as the exported rule, not from the
      // text itself.
      const [lowest, highest] = scoreRange;
      return fieldView({
        value: given.score?.[0],
        error: fault && fillIn(this.text.scoreFaults[fault], { lowest, highest }),
      });
    });

  /** "070" are 70 points. */
  onInputScopeChange({ payload }: Tap<string>): void {
    // An empty field stays empty: Number('') is 0, so without the check, clearing the field would
    // put "0" there.
    this.give('score', [payload && String(Number(payload))]);
  }

  // What he declares

  showDeclarationSection = () =>
    this.road.live((answers) =>
      criteriaIn(answers).some((criterion) => this.isEnhanced() || criterion !== 'financeQualification'),
    );

  /**
   * Each box keeps its own flag; where the section shows, canSubmit wants both.
   */
  declaration = () => this.consent('declares', this.text.Txt_AO_CAR_TermsandConditions_Consent);
  riskWarning = () => this.consent('knowsRisks', this.text.Txt_AO_CAR_RiskwarningStatement_Consent);

  declare({ payload: { checked } }: BoxTap): void {
    this.road.set({ declares: checked });
  }

  acceptRisks({ payload: { checked } }: BoxTap): void {
    this.road.set({ knowsRisks: checked });
  }

  openRiskWarning = (): void =>
    this.showPdf(this.text.Txt_AO_CAR_RiskWarningStatement, this.text.pdfs.riskWarning);

  openGlossary = (): void => this.showPdf(this.text.Txt_AO_CAR_Glossary, this.text.pdfs.glossary);

  /** Not on the way to an account that is opened here, nor beside the other glossary. */
  isByItself = () => this.isPlain() && this.road.state.kind !== 'opening' && this.common.Lbl_Glossary !== '';
  openCommonGlossary = (): void => this.showPdf(this.common.Lbl_Glossary, this.common.Lbl_Glossary_Pdf_Link);

  /** Who has no experience needs no review, unless he is about to open his account here. */
  whyNothingToSend = () =>
    this.road.live(({ kind, ticked }) =>
      kind && kind !== 'opening' && ticked.includes('none') ? this.text.nothingToSend[kind] : '',
    );

  /**
   * Any change in the three streams evaluates the rule again. With 'none' ticked and kind 'alone',
   * a configured text for why there is nothing to send blocks the button; with kind 'opening' that
   * text is empty, and completeness decides. The two consents count only while their section
   * shows, so hidden boxes can't block anyone.
   */
  canSubmit = () =>
    combineLatest([
      this.whyNothingToSend(),
      this.showDeclarationSection(),
      this.road.live((road) => road),
    ]).pipe(
      map(
        ([whyNot, isDeclaring, road]) =>
          !whyNot && isComplete(road) && (!isDeclaring || (road.declares && road.knowsRisks)),
      ),
    );

  submit() {
    // Takes the Submission out, because it guards the call and is no part of what the customer
    // said.
    const { order, ...answers } = this.road.state;
    // Hands over the same order on each try from this road, so that it can tell whether it has
    // been used.
    return this.send(this.reviews.submission(experienceIn(answers), this.text.Txt_WhereToLook), {
      once: order,
      ok: () => 'done',
      failed: (why) => refused(why, this.text),
    });
  }

  isReviewed = () => this.road.live(({ order }) => order.isDone);

  /**
   * Read at the moment of the call, not as a stream, so it belongs on the page that isReviewed
   * guards. Without a reply, the value is undefined.
   */
  receipt = () => [{ title: this.text.Lbl_Reference, value: this.road.state.order.reply?.referenceNumber }];

  // What the analytics hear

  getQuestPageSC = () => {
    const kind = this.road.need('kind');
    // Only the opening distinguishes the enhanced look; the other kinds depend on the country
    // instead.
    if (kind !== 'opening') return tags.reviewShown(kind, this.isSingapore);
    return this.isEnhanced() ? tags.reviews.openingEnhanced : tags.reviews.opening;
  };
  getCARSubmitBtnSC = () => tags.reviewSent[this.road.need('kind')];
  getonQuestionGroupClickedSC = (criterion: Ticked) => this.tapped(this.text.criteria[criterion]);
  getSubQesDownChevronInfoSiteCatalystInfo = (_: unknown, detail: Detail) => {
    const question = this.questionOf(detail);
    // Checked first, so that on the way to an opening the day is reported like any other question.
    // Elsewhere the day is reported under the title of the online course.
    if (this.road.state.kind === 'opening') return this.tapped(`${question}:Down Chevron`);
    return detail === 'assessmentDate'
      ? this.tapped(`${this.text.criteria.onlineEducation}:${question}`)
      : tags.questionOpened(question);
  };
  getTradingExperienceCheckBoxSiteCatalystInfo = ({ clickedItem = '' }: Selection) =>
    this.tapped(`Trading Experience:${clickedItem}`);
  getRiskWarningSC = () => this.tapped('Risk Warning Statement');
  getDeclarationSC = () => this.tapped('Customers Declarations');
  /** By itself, the review tells only of the one that he has picked last. */
  getSelectedOptionsSC = () => {
    // Reads picked rather than given, so the tag doesn't depend on the choice having been taken
    // yet.
    const { asking, picked, kind } = this.road.state;
    const names = this.optionsOf(asking);
    // Turns codes into the titles on screen; a code without a title becomes an empty string
    // instead of "undefined".
    const titles = picked.map((one) => names[one] ?? '');
    if (kind !== 'opening') return this.tapped(titles.at(-1) ?? '');
    return tags.optionsTaken(
      titles,
      asking === 'highestEducationQualification' ? this.question() : undefined,
    );
  };

  private tapped(label: string) {
    return tags.reviewTapped(this.road.need('kind'), label, this.isSingapore);
  }

  private get isSingapore(): boolean {
    return this.commonService.countryCode === 'SG';
  }

  private isTicked(criterion: Criterion) {
    return this.road.live(({ ticked }) => ticked.includes(criterion));
  }

  private showPdf(docTitle: string, docUrl: string): void {
    this.openPdf(
      { docTitle, docUrl },
      {
        Txt_PDF_Status1: this.text.Txt_Txt_AO_CAR_PDF_ProgressToast,
        Txt_PDF_Status2: this.text.Txt_Txt_AO_CAR_PDF_SuccessToast,
        Txt_PDF_Status3: this.text.Txt_Txt_AO_CAR_PDF_ErrToast,
      },
    );
  }

  /**
   * The computed key picks one of the two flags out of the road, and the view follows that flag.
   */
  private consent(key: Consent, text: string) {
    return this.road.live(({ [key]: checked }) => consentView(text, checked));
  }

  /**
   * Builds a new object and replaces only one detail. With a score of 70 stored, giving an
   * employer keeps the score. Values aren't merged, so callers pass the full list.
   */
  private give(detail: Detail, values: readonly string[]): void {
    this.road.set({ given: { ...this.road.state.given, [detail]: values } });
  }

  private questionOf(detail: Detail): string {
    // This question's text lies outside text.questions, under a key of its own, and is added to
    // the others here.
    const { LBL_AO_CAR_question_Highesteducationqualification: highestEducationQualification } = this.text;
    const questions: Readonly<Partial<Record<Detail, string>>> = {
      ...this.text.questions,
      highestEducationQualification,
    };
    return questions[detail] ?? '';
  }

  private shown(detail: Detail): string {
    const values = this.road.state.given[detail] ?? [];
    // A day is no option code, so it is formatted instead of being looked up among the titles.
    if (detail === 'assessmentDate') return showDay(values[0]);
    const titles = this.optionsOf(detail);
    // Two picked qualifications read as their titles with a comma between; without an answer, the
    // result is an empty string.
    return values.map((value) => titles[value] ?? '').join(', ');
  }

  private optionsOf(detail?: Detail): Readonly<Record<string, string>> {
    const options: Readonly<Partial<Record<Detail, Readonly<Record<string, string>>>>> = this.text.options;
    // Falls back to an empty record when no detail is being asked or it has no options, so callers
    // can list or index the result without a check.
    return (detail && options[detail]) ?? {};
  }
}
