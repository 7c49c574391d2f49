/*
 * Shows the rating that the questionnaire has left in ProfileRoad and has the customer confirm it.
 * He may pick another of the ratings offered; the first press of the button then opens the terms,
 * and the second, possible once he has agreed, sends the confirmation to the bank. Knowledge takes
 * the same steps, but it has no score and is described by his own answer. Choice, agreement and
 * progress all lie in the shared road, so a new rating has to reset them.
 */
import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { answersTo } from './answered';
import { InvestorProfiles } from './profiles';
import type { Section } from './records';
import { ProfileRoad } from './road';
import { mapLowerRatingPageObjFromApi, nameOf } from './rules';
import { codes } from './sections';
import * as tags from './tags';
import { text } from './texts';

/** What the bank makes of the answers: how much risk suits the customer, or how well he knows investments. */
export class ProfileRatingFdm extends LumoraProviderBase {
  private readonly profiles = inject(InvestorProfiles);
  private readonly road = inject(ProfileRoad);
  private readonly text = this.texts(text);

  hasRating = () => this.road.has('rated');

  ratingTitle = () =>
    this.road.isKnowledge ? this.text.kneTitles.Header_initPage : this.text.Lbl_irpInquiry_preprocess_status;

  ratingText = () => {
    const { calculatedRiskScore, calculatedRiskRatingDescription } = this.road.need('rated');
    // Judged knowledge carries an empty score, so its level is taken from the answers instead. If
    // there is none, the result is empty rather than a sentence with a gap in it.
    const RATING_DESC = this.road.isKnowledge
      ? this.knowledgeLevel
      : nameOf(calculatedRiskScore, calculatedRiskRatingDescription);
    return RATING_DESC && fillIn(this.text.irp_riskRating_text, { RATING_DESC });
  };

  warnings = () =>
    this.road.live(({ rated }) => rated?.warnings.map((title) => ({ title, imageIcon: 'c-warning' })));

  /** Where the bank names no others, the rating is as his answers say. */
  hasRatings = () => this.road.live(({ rated }) => !!rated && rated.profileMasterDetail.length > 0);

  ratingTile = () => this.road.live(() => ({ chosen: this.chosenRating }));

  ratings = () =>
    this.road.live(({ rated, lowerRating }) => rated && mapLowerRatingPageObjFromApi(rated, lowerRating));

  chooseRating({ payload: lowerRating }: Tap<string>): void {
    // Only noted here. confirmRating sends it, and chosenRating names it on the page.
    this.road.set({ lowerRating });
  }

  /** They come once he has seen his rating. */
  terms = () =>
    this.road.live(({ hasProceeded, hasAgreed = false }) =>
      hasProceeded ? consentView(this.text.Lbl_irpInquiry_select, hasAgreed) : undefined,
    );

  TnCSubmitClicked({ payload: { checked } }: BoxTap): void {
    // Stores undefined for an unticked box, the same value that a new rating resets it to.
    this.road.set({ hasAgreed: checked || undefined });
  }

  ratingButton = () =>
    this.road.live(({ hasProceeded, hasAgreed = false }) => ({
      text: hasProceeded ? this.text.Btn_Confirm : this.text.Lbl_risk_calculate_rating_proceed,
      isEnabled: !hasProceeded || hasAgreed,
    }));

  confirmRating() {
    const { lowerRating, hasProceeded } = this.road.state;
    // The first press sends nothing. Without this step he would confirm before the terms have been
    // shown.
    if (!hasProceeded) {
      this.road.set({ hasProceeded: true });
      return 'terms' as const;
    }
    const rated = this.road.need('rated');
    // For risk, the chosen rating goes out, or the calculated score if he has chosen none.
    // Knowledge has no such choice. Both plans share `confirm`, so their results must stay
    // compatible in type.
    return this.confirm(
      this.road.isKnowledge
        ? this.profiles.confirmKnowledge(rated, this.text.Txt_WhereToLookKnowledge)
        : this.profiles.confirmRisk(
            rated,
            lowerRating ?? rated.calculatedRiskScore,
            this.text.Txt_WhereToLook,
          ),
    );
  }

  /**
   * Reads the same `update` that `confirm` passes as `once`, so the two must go on using one
   * object.
   */
  isDone = () => this.road.live(({ update }) => update.isDone);

  doneText = () =>
    this.road.isKnowledge
      ? this.text.Txt_DoneKnowledge
      : `${this.text.irpSubSq.irpSubSq_Lables.Header_Confirm_screen} ${this.chosenRating}. ${this.text.Txt_DoneRating}`;

  /** What he has confirmed, to unfold. */
  confirmedAnswers = () =>
    this.road.live(({ isUnfolded, questionnaire }) => [
      {
        title: isUnfolded
          ? this.text.irpKneSummaryPageLabels.lbl_HideSummary
          : this.text.irpKneSummaryPageLabels.lbl_expandSummary,
        accordionBody_layoutName: questionnaire?.isUpdate
          ? ('lvq-pg-irpkne-subseq-confirm-accordion-summery-100' as const)
          : ('lvq-pg-irpkne-confirm-summaryexpand-100' as const),
        lines: this.road.sections.map((section, place) => ({
          title: section.title,
          note: this.answersTo(section),
          sectionTitle:
            this.road.sections[place - 1]?.chapter === section.chapter ? undefined : section.chapter,
        })),
      },
    ]);

  fold(): void {
    // Switches between true and undefined; confirmedAnswers takes the title of the accordion from
    // it.
    this.road.set({ isUnfolded: this.road.state.isUnfolded ? undefined : true });
  }

  /** To his profile, or back to where somebody waits for him. There he is asked the next time. */
  finish() {
    // Knowledge leaves before the reset below, so its road stays as it is, and no flag is set.
    if (this.road.isKnowledge) return 'one';
    // Has to be read before beginAnew starts the road over, since the way out still depends on it.
    const { isAside } = this.road.state;
    this.setValue('irpSuccessfullyDone', true);
    this.road.beginAnew();
    return isAside ? 'one' : 'profile';
  }

  tagDone = () => tags.view(this.road.state.flow, 'Profile Created', this.road.state.questionnaire?.isUpdate);
  /**
   * If no word comes of the outcome, the answer is neither done nor failed, and each flow has its
   * own name for that.
   */
  private confirm(plan: ReturnType<InvestorProfiles['confirmRisk']>) {
    return this.send(plan, {
      once: this.road.state.update,
      ok: () => 'done' as const,
      failed: (why) => refused(why, this.text),
      unknown: () => (this.road.isKnowledge ? 'unknownKnowledge' : 'unknown'),
    });
  }

  private get chosenRating(): string {
    const { rated, lowerRating } = this.road.state;
    if (!rated) return '';
    // Prefers the title in the list of ratings, which respects his choice. If no entry is chosen
    // there, the calculated score is named instead.
    const chosenOne = mapLowerRatingPageObjFromApi(rated, lowerRating).find((one) => one.isChosen);
    return chosenOne?.title ?? nameOf(rated.calculatedRiskScore, rated.calculatedRiskRatingDescription);
  }

  /** In the words of his answer. Nothing where the bank doesn't ask. */
  private get knowledgeLevel(): string | undefined {
    // The section is missing when the questionnaire has no question on knowledge; ratingText then
    // stays empty too.
    const level = this.road.sections.find(({ name }) => name === codes.knowledge);
    return level && this.answersTo(level);
  }

  private answersTo(section: Section): string {
    // Goes by the confirmed facts, so drafts that were changed but not confirmed don't appear.
    return answersTo(section, this.road.state.facts, this.text, this.appUtils.format);
  }
}
