/*
 * Decides whether a customer may start a deposit and lays the ground for it. checkvcstatusWESL()
 * loads eligibility and begins the DealRoad with either the eligible relationships or the one that
 * is hindered, and its outcome picks the page. The methods behind the two pages read from that
 * road, so the check has to run before them: the remedies need the hindered relationship, the care
 * notice needs vcStatus.
 */
import { inject } from '@angular/core';
import { onlyOne, proposed } from '#base/told';
import { FeatureLinks } from '#business/feature-links';
import type { Tap } from '#lumora/providers/calls';
import { careText } from '../shared/care-text';
import { NativeEntry } from '../shared/native-entry';
import { RiskSummaries } from '../shared/risk-summaries';
import { vcValidationCheck } from '../shared/vc-validation';
import { BellquayProvider } from './provider-base';
import type { VerifyType } from './records';
import { DealRoad } from './road';
import { getValidCHPS, isEligible, isHindered } from './rules';
import { relationshipText, setUpText, statusText } from './texts';

/** Who may place a deposit in two currencies, and what others can do about it. */
export class BellquayEligibilityFdm extends BellquayProvider {
  private readonly road = inject(DealRoad);
  private readonly risks = inject(RiskSummaries);
  private readonly features = inject(FeatureLinks);
  private readonly entry = inject(NativeEntry);
  private readonly text = this.texts(setUpText);
  private readonly relationshipWords = this.texts(relationshipText);
  private readonly statusWords = this.texts(statusText);
  private readonly careWords = this.texts(careText);

  /**
   * The outcomes are tried in order: one eligible relationship is enough for 'care' or 'setup',
   * then a hindered one gives 'CKA', then 'error' or 'noAccount'. With one eligible and one
   * hindered, the customer goes on and only the eligible one is put on the road.
   */
  checkvcstatusWESL() {
    this.entry.arrive();
    const { chosenId } = this.visit.state;
    return this.load(this.deposits.getEligibility(), {
      ok: ({ relationshipDetails, vcStatus }) => {
        // A choice made earlier in the visit narrows the check to that relationship; without one,
        // all of them count.
        const withAccounts = relationshipDetails
          .filter(({ relationshipId }) => !chosenId || relationshipId === chosenId)
          .filter((one) => getValidCHPS(one).length > 0);
        const relationships = withAccounts.filter(isEligible);
        if (relationships.length > 0) {
          // The accounts of all eligible relationships are looked at together, not one
          // relationship at a time. The result presets both the source and the disposal account.
          const account = onlyOne(relationships.flatMap(getValidCHPS));
          this.road.begin({ relationships, vcStatus, account, disposal: account });
          // careNotice reads vcStatus from the road, so the road has to be begun before this line.
          return this.careNotice ? 'care' : 'setup';
        }
        // What he holds alone, he can put right himself.
        const hindered = proposed(withAccounts.filter(isHindered), ({ isJoint }) => !isJoint);
        // Runs even when nobody is hindered, so the road is begun anew for 'error' and 'noAccount'
        // as well.
        this.road.begin({ hindered });
        if (hindered) return 'CKA';
        // Without the bank's checks, nobody knows yet whether he may.
        return withAccounts.length > 0 ? 'error' : 'noAccount';
      },
    });
  }

  isHindered = () => this.road.has('hindered');

  /** What several people hold together, none of them can put right alone. */
  getCKAUpdateContent = () =>
    this.road.need('hindered').isJoint
      ? this.relationshipWords.Txt_CKA_description_joint
      : this.relationshipWords.Txt_CKA_description;

  /**
   * Compares with false on purpose: without a hindered relationship, or with isJoint unset, the
   * button stays hidden.
   */
  canPutRight = () => this.road.live(({ hindered }) => hindered?.isJoint === false);

  /**
   * Gives one row for each kind of check that was missed: two failed entries of type 'CKA' make a
   * single row. Only an explicit false counts as missed, not an absent flag, and a joint
   * relationship gets no rows.
   */
  remedies = () => {
    const { isJoint, verifyEntries = [] } = this.road.need('hindered');
    const missed = verifyEntries.filter(({ successFlag }) => successFlag === false && !isJoint);
    return [...new Set(missed.map(({ verifyType }) => verifyType))].map((verifyType) => ({
      title: this.text[`Btn_${verifyType}`],
      note: verifyType === 'CKA' ? undefined : this.text.Txt_RISK_PROFILE,
      imageIcon: verifyType === 'CKA' ? 'c-idea' : 'c-portfolio',
      payload: verifyType,
    }));
  };

  /**
   * 'CKA' is answered at once and leaves the way to the page. The other types go through the risk
   * pages, whose result becomes the outcome.
   */
  putRight({ payload: verifyType }: Tap<VerifyType>) {
    if (verifyType === 'CKA') return 'CKA' as const;
    return this.risks.openPages('LUMORA_IRPFNA', this.hinderedRelationship());
  }

  hinderedRelationship = () => ({ cloakedRelNo: this.road.need('hindered').cloakedRelNo });

  careHeader = () => (this.careNotice ? this.careWords[this.careNotice.scHeader] : '');

  careText = () => this.careNotice && this.careWords[this.careNotice.scText];

  careRow = () =>
    this.careNotice
      ? [{ title: this.statusWords.Btn_PSC_Linkout, imageIcon: 'c-people', payload: undefined }]
      : [];

  openAssessment = (): Promise<void> => this.features.open('LUMORA_SPECIALCARE');

  /**
   * Worked out at each read from the road's current vcStatus. A falsy result means no notice: the
   * header is then empty, the row is left out and the check answers 'setup'.
   */
  private get careNotice() {
    return vcValidationCheck('others', 'BUY', this.road.state.vcStatus);
  }
}
