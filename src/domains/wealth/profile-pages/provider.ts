import { inject } from '@angular/core';
import { showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { type RiskSummary, RiskSummaries } from '../shared/risk-summaries';
import { InvestorProfiles } from './profiles';
import { ProfileRoad } from './road';
import { introductionTo, limitReached, nameOf, pageAfter } from './rules';
import { text } from './texts';

/** The risk profile that an investor has, and the ways from it to a new one and to what he wants to protect. */
export class IrpFnaFdm extends LumoraProviderBase {
  private readonly summaries = inject(RiskSummaries);
  private readonly profiles = inject(InvestorProfiles);
  private readonly pages = inject(LumoraPages);
  private readonly road = inject(ProfileRoad);
  private readonly text = this.texts(text);

  /** Who comes from his investments is led to the profile that counts for them. */
  arrive({ params: { cloakedRelNo } }: Entry) {
    return this.load(this.summaries.getInvRiskProfileSummary(), {
      ok: (relationships) => {
        const named = relationships.find(({ relationshipId }) => relationshipId === cloakedRelNo);
        const relationship = named ?? (relationships.length === 1 ? relationships[0] : undefined);
        this.road.begin({ relationships, relationship });
        return relationship ? 'one' : 'several';
      },
      failed: () => 'error' as const,
    });
  }

  relationships = () =>
    this.road.live(({ relationships }): (Line & Tap<RiskSummary>)[] =>
      relationships.map((relationship) => ({
        title: relationship.relationshipName,
        note: relationship.relationshipType === 'Joint' ? this.text.Lbl_Joint : this.text.Lbl_Single,
        value: relationship.riskRatingDescription || this.text.Txt_NoRating,
        payload: relationship,
      })),
    );

  choose({ payload: relationship }: Tap<RiskSummary>): void {
    this.road.set({ relationship, isChosen: true });
  }

  /** Asked anew whenever the page opens: other roads lead to a new profile, too. */
  checkRelationshipNextPage() {
    const { relationship } = this.road.state;
    if (!relationship) return 'unchosen' as const;
    return this.load(this.profiles.inquire(relationship.relationshipId), {
      ok: (inquiry) => {
        this.road.beginAnew({ inquiry });
        return pageAfter(inquiry);
      },
      failed: () => 'error' as const,
    });
  }

  hasInquiry = () => this.road.has('inquiry');

  rating = () =>
    this.road.live(({ inquiry, relationship }) => {
      const { riskRating, riskRatingDescription = '' } = inquiry?.existingRiskProfileDetails ?? {};
      return riskRating
        ? { value: nameOf(riskRating, riskRatingDescription), title: relationship?.relationshipName }
        : undefined;
    });

  details = () =>
    this.road.live(({ inquiry }) => {
      if (!inquiry) return undefined;
      const { profileDate = '', expiryDate = '' } = inquiry.existingRiskProfileDetails;
      const known = inquiry.knowledgeAndExperienceDetail
        .filter(({ knowledgeFlag }) => knowledgeFlag)
        .map(({ productCategoryDescription }) => productCategoryDescription);
      return [
        { title: this.text.Lbl_Updated, value: showDay(profileDate) },
        {
          title: expiryDate < today() ? this.text.Lbl_Expired : this.text.Lbl_Valid,
          value: showDay(expiryDate),
        },
        { title: this.text.Lbl_Known, note: known.join(', ') || this.text.Txt_NothingKnown },
      ];
    });

  /** Why he can't update it now. */
  updateStatus = () => this.road.live(() => (this.limit ? this.text[this.limit] : undefined));
  canUpdate = () => this.road.live(({ inquiry }) => inquiry !== undefined && !this.limit);

  updateProfileButtonClick = () => introductionTo(this.road.need('inquiry').existingRiskProfileDetails);

  recentText = () =>
    fillIn(this.text.Txt_Proceed, {
      date: showDay(this.road.need('inquiry').existingRiskProfileDetails.profileDate ?? today()),
    });

  /** What follows the risk profile on the same road. */
  getSubtitleText1 = () => {
    const { inquiry, relationship } = this.road.state;
    const isSplit = inquiry?.enableSplitIRPeFNA || relationship?.relationshipType === 'Joint';
    return isSplit ? undefined : this.text.Hdr_IIProfile_StepTxt1;
  };

  /** Who has answered something is asked before he loses it. */
  leaveIntroduction = () => (this.road.state.isChanged ? 'unsaved' : this.road.origin);
  leaveProfile = () => (this.road.state.isChosen ? 'several' : 'one');

  /** After a new profile, once. */
  irpfnaPageRender() {
    const { irpSuccessfullyDone, inquiry, relationship } = this.road.state;
    if (!irpSuccessfullyDone) return 'success';
    this.road.set({ irpSuccessfullyDone: undefined });
    const isInvited = inquiry?.enableSplitIRPeFNA && relationship?.relationshipType !== 'Joint';
    return isInvited ? 'showInsuranceEntryPopup' : 'success';
  }

  openProfessional(): void {
    this.pages.leadOn('LUMORA_PROFESSIONALINVESTOR', { flow: this.road.state.flow });
  }

  /** Back from there, he is where he was, such as in the middle of an order. */
  openNeeds(): void {
    this.pages.leadOn('LUMORA_FACTFIND');
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Txt_irpkne_tnc_pdf_text, docUrl: this.text.Txt_irpkne_tnc_pdf_url });
  }

  private get limit() {
    const { inquiry } = this.road.state;
    return inquiry && limitReached(inquiry.existingRiskProfileDetails);
  }
}
