/*
 * Shows the risk profile of the customer relationship being visited, a notice about its end and a
 * button to renew or start it. The loaded value has four cases, which the template tells apart in
 * order: undefined while there is no answer, 'unknown' for an error notice, null for no profile,
 * and otherwise the profile itself. Undefined and null must not be mixed up, as null invites the
 * customer to start a profile.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { daysBetween, today } from '#base/days';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { RiskRating } from '../../risk-profile/public';
import type { HeldProfile } from '../../shared/held-profiles';
import { profileAddress } from '../../shared/way-to-risk-profile';
import { RoomWays } from '../rooms';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit } from '../visit';
import { WealthDashboardService } from '../wealth-dashboard-service';
import { TitledPart } from './titled-part';

/** So many days before its end, the customer is reminded of his profile. */
const remindedBefore = 30;

/** How much risk suits these investors, and until when that holds. */
@Component({
  selector: 'risk-card',
  imports: [AsyncPipe, controls, RiskRating, TitledPart],
  template: `
    @if (texts$ | async; as texts) {
      <titled-part [title]="texts.Txt_WDashBoard_RiskAppetite">
        @let riskProfile = profile.value;
        @if (riskProfile === undefined) {
          <loading-state [of]="profile" [failure]="texts.Err_Profile" />
        } @else if (riskProfile === 'unknown') {
          <notice-box [text]="texts.Err_Profile" />
        } @else {
          @if (riskProfile) {
            <risk-rating [rating]="riskProfile.riskRating" [expiryDate]="riskProfile.riskExpiryDate" />
          }
          <notice-box kind="warn" [text]="noticeIn(riskProfile, texts)" />
          <zorv-button
            quiet
            [text]="riskProfile ? texts.Txt_WDashBoard_UpdateProfile : texts.Txt_WDashBoard_StartProfile"
            (onTapEmitter)="gotoRiskProfile()"
          />
        }
      </titled-part>
    }
  `,
})
export class RiskCard {
  private readonly service = inject(WealthDashboardService);
  private readonly common = inject(CommonService);
  private readonly visit = inject(DashboardVisit);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('WealthDashboard_200');
  /**
   * The relationship is part of the key, so that one relationship's profile isn't taken for that
   * of another.
   */
  protected readonly profile = new Loading(() =>
    this.service.askOnce(`profile ${this.visit.relationshipId}`, () =>
      this.service.riskProfile(this.visit.relationshipId),
    ),
  );

  /**
   * Expects the template to have dealt with undefined and 'unknown' already. A profile without an
   * expiry date, or with one far off, gives no text.
   */
  protected noticeIn(riskProfile: HeldProfile | null, texts: Texts['WealthDashboard_200']): string {
    if (!riskProfile) return texts.Txt_WDashBoard_noIRPRating;
    if (!riskProfile.riskExpiryDate) return '';
    // Counted from today to the expiry, so the past is negative. If today is 10 March, 9 March
    // gives -1 and counts as expired, 10 March gives 0 and has its own text, and 20 March gives
    // the text followed by 10.
    const days = daysBetween(today(), riskProfile.riskExpiryDate);
    if (days < 0) return texts.Txt_InvRiskProfile_Expired;
    if (days === 0) return texts.Txt_InvRiskProfile_ExpiringInToday;
    // The limit itself is included: 30 days ahead still brings the reminder, 31 no longer does.
    return days <= remindedBefore ? `${texts.Txt_InvRiskProfile_ExpiringIn} ${days}` : '';
  }

  protected gotoRiskProfile(): void {
    this.ways.lead(profileAddress(this.common, this.visit.relationshipId));
  }
}
