/*
 * Stands behind the pages that show an investor's risk profile. `arrive` loads the relationships
 * and puts them on the road, `choose` settles which one counts, and `checkRelationshipNextPage`
 * loads its inquiry. Rating, details and the right to update are read from that state, so they
 * have nothing to show before the inquiry is there. Methods that decide where to go return names,
 * which the pages map to steps. Switches from the `irpfnaRule` property decide what follows a new
 * profile.
 */
import { inject } from '@angular/core';
import { showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { lookUp } from '#base/words';
import { LumoraPages } from '#core/app/lumora-pages';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { NativeEntry } from '../shared/native-entry';
import { type RiskSummary, RiskSummaries } from '../shared/risk-summaries';
import { InvestorProfiles } from './profiles';
import { ProfileRoad } from './road';
import { introductionTo, type IrpfnaRule, limitReached, nameOf, pageAfter } from './rules';
import { knowledgeText, labelText, needsText, text } from './texts';

/** The risk profile that an investor has, and the ways from it to a new one and to what he wants to protect. */
export class IrpFnaFdm extends LumoraProviderBase {
  private readonly summaries = inject(RiskSummaries);
  private readonly profiles = inject(InvestorProfiles);
  private readonly pages = inject(LumoraPages);
  private readonly entry = inject(NativeEntry);
  private readonly road = inject(ProfileRoad);
  private readonly text = this.texts(text);
  private readonly labels = this.texts(labelText);
  private readonly terms = this.texts(knowledgeText);
  private readonly needs = this.texts(needsText);

  /** Who comes from his investments is led to the profile that counts for them. */
  arrive({ params }: Entry) {
    this.entry.arriveBy(params);
    // Both may be missing. Where `cloakedRelNo` is given, it alone decides, and `onlyOne` isn't
    // asked.
    const { cloakedRelNo, isAside } = params;
    // An empty list ends before the road is begun, so what the road held stays as it was. If he
    // comes for a number that isn't listed, `relationship` is undefined and `isMissed` true, and
    // even a single other relationship gives 'several'.
    return this.load(this.summaries.getInvRiskProfileSummary(), {
      ok: (relationships) => {
        if (relationships.length === 0) return 'none';
        // Another than the one that he comes for is his to choose, also where it is the only one.
        const relationship = cloakedRelNo
          ? relationships.find(({ relationshipId }) => relationshipId === cloakedRelNo)
          : onlyOne(relationships);
        // The state has to be set before the outcome is returned, since the page that follows
        // reads it at once.
        this.road.begin({
          relationships,
          relationship,
          isAside: isAside ? true : undefined,
          isMissed: cloakedRelNo && !relationship ? true : undefined,
        });
        return relationship ? 'one' : 'several';
      },
      failed: () => 'error' as const,
    });
  }

  choiceText = () => (this.road.state.isMissed ? this.needs.Txt_Missed : this.needs.Txt_Choose);

  /**
   * The whole relationship travels as payload, so `choose` needn't search for it. An unknown
   * rating gives an empty name, for which the text on no rating steps in.
   */
  relationships = () =>
    this.road.live(({ relationships }): (Line & Tap<RiskSummary>)[] =>
      relationships.map((relationship) => ({
        title: this.investmentsOf(relationship),
        note: relationship.accountNames,
        value: this.ratingNamed(relationship.riskRating) || this.needs.Txt_NoRating,
        payload: relationship,
      })),
    );

  private investmentsOf({ relationshipType }: RiskSummary): string {
    // The type is part of the key: 'Single' reads `Lbl_Single`, and a missing type
    // `Lbl_Investments`. A new type needs a label of that form.
    return this.needs[`Lbl_${relationshipType ?? 'Investments'}`];
  }

  choose({ payload: relationship }: Tap<RiskSummary>): void {
    // `isChosen` records that he came through the list, so that back leads there again.
    this.road.set({ relationship, isChosen: true });
  }

  /** Asked anew whenever the page opens: other roads lead to a new profile, too. */
  checkRelationshipNextPage() {
    // Missing when the page is opened without passing the list or `arrive`; the page then starts
    // from the beginning.
    const { relationship } = this.road.state;
    if (!relationship) return 'unchosen' as const;
    return this.load(this.profiles.inquire(relationship), {
      ok: (inquiry) => {
        // The inquiry is stored before the page is decided, because the introductions refuse to
        // open without one.
        this.road.beginAnew({ inquiry });
        return pageAfter(inquiry, this.irpfnaRule);
      },
      failed: () => 'error' as const,
    });
  }

  hasInquiry = () => this.road.has('inquiry');

  rating = () =>
    this.road.live(({ inquiry, relationship }) => {
      if (!inquiry || !relationship) return undefined;
      // The rating of the relationship steps in only where the inquiry has none, that is on
      // undefined.
      const { riskRating = relationship.riskRating, riskRatingDescription } =
        inquiry.existingRiskProfileDetails;
      // The bank's own description goes before the text found by the rating.
      const name = riskRatingDescription ?? this.ratingNamed(riskRating);
      return { value: nameOf(riskRating, name), title: this.needs.Lbl_irpInquiry_risk_rating };
    });

  /** He has one profile for himself, and another for what he holds with others. */
  whose = () =>
    this.road.live(({ relationship, relationships }) =>
      relationship && relationships.length > 1
        ? [{ title: this.investmentsOf(relationship), value: relationship.accountNames }]
        : [],
    );

  details = () =>
    this.road.live(({ inquiry }) => {
      if (!inquiry) return undefined;
      // The dates are compared as text, which works only while both are written in a form that
      // sorts by day. The comparison is strict, so on its last day a profile is still valid.
      const { profileDate = '', expiryDate = '' } = inquiry.existingRiskProfileDetails;
      // Undefined and empty differ: without a list the row is left out, while an empty one says
      // that nothing is known.
      const known = inquiry.knownProducts;
      return [
        { title: this.needs.Lbl_Updated, value: showDay(profileDate) },
        {
          title: expiryDate < today() ? this.needs.Lbl_Expired : this.needs.Lbl_Valid,
          value: showDay(expiryDate),
        },
        ...(known
          ? [
              {
                title: this.labels.lbl_Product_Knowledge_Experience,
                note: known.join(', ') || this.needs.Txt_NothingKnown,
              },
            ]
          : []),
      ];
    });

  /** Why he can't update it now. */
  updateStatus = () => this.road.live(() => (this.limit ? this.labels[this.limit] : undefined));
  /**
   * `limit` is undefined both when no limit is reached and when there is no inquiry yet, so the
   * inquiry has to be checked as well. Otherwise the button would be open too early.
   */
  canUpdate = () => this.road.live(({ inquiry }) => inquiry !== undefined && !this.limit);

  /**
   * The inquiry is there by now, as the button is enabled only with it.
   */
  updateProfileButtonClick = () => introductionTo(this.road.need('inquiry').existingRiskProfileDetails);

  recentText = () => {
    const { profileDate } = this.road.need('inquiry').existingRiskProfileDetails;
    return profileDate
      ? fillIn(this.text.Txt_Proceed, { date: showDay(profileDate) })
      : this.text.Txt_ProceedWithoutDay;
  };

  /** What follows the risk profile on the same road. */
  getSubtitleText1 = () => {
    const { isSpecificHeaderSupported, enableSplitIRPeFNA } = this.irpfnaRule;
    // With the split, nothing follows on this road, whoever he is. Without it, the specific header
    // hides the text for those with others: 'Single' still sees it. An empty text counts as none,
    // too.
    if ((isSpecificHeaderSupported && !this.isAlone) || enableSplitIRPeFNA) return undefined;
    return this.needs.Hdr_IIProfile_StepTxt1 || undefined;
  };

  /** Who has answered something is asked before he loses it. */
  leaveIntroduction = () => (this.road.hasUnsaved ? 'unsaved' : this.road.origin);
  /**
   * Rests on `isChosen`, not on how many relationships there are: who was led straight to one of
   * several goes back as 'one'.
   */
  leaveProfile = () => (this.road.state.isChosen ? 'several' : 'one');

  /** After a new profile, once. */
  irpfnaPageRender() {
    if (!this.getValue('irpSuccessfullyDone')) return 'success';
    // Cleared before the rule is looked at, so the mark is used up even where no sheet follows. If
    // it stayed, the sheet would open again whenever the page is shown.
    this.setValue('irpSuccessfullyDone', undefined);
    return this.irpfnaRule.enableSplitIRPeFNA && this.isAlone ? 'showInsuranceEntryPopup' : 'success';
  }

  /**
   * Hands on the flow that the road has at this moment, as the profile and the knowledge
   * introduction both lead there.
   */
  openProfessional(): void {
    this.pages.leadOn('LUMORA_PROFESSIONALINVESTOR', { flow: this.road.state.flow });
  }

  /** Back from there, he is where he was, such as in the middle of an order. */
  openNeeds(): void {
    this.pages.leadOn('LUMORA_FACTFIND');
  }

  openTerms(): void {
    const { Txt_irpkne_tnc_pdf_text: docTitle, Txt_irpkne_tnc_pdf_url: docUrl } = this.terms;
    this.openPdf({ docTitle, docUrl });
  }

  /**
   * Without a text for the rating it gives an empty one, and callers rely on that being falsy to
   * choose their own words.
   */
  private ratingNamed(rating: string): string {
    return lookUp(this.needs, `Txt_riskDesc_Rating${rating}`, '');
  }

  /**
   * Without the property the rule is an empty object, which leaves its switches off.
   */
  private get irpfnaRule(): IrpfnaRule {
    return this.commonService.getLumoraProperty('irpfnaRule', {}) as IrpfnaRule;
  }

  /**
   * No relationship counts as not alone.
   */
  private get isAlone(): boolean {
    return this.road.state.relationship?.relationshipType === 'Single';
  }

  /**
   * The result doubles as the key of the label that `updateStatus` shows, so each limit needs a
   * text of the same name.
   */
  private get limit() {
    const { inquiry } = this.road.state;
    return inquiry && limitReached(inquiry.existingRiskProfileDetails);
  }
}
