import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { daysBetween, today } from '#base/days';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { RiskRating } from '../../risk-profile/public';
import { profileAddress } from '../../shared/way-to-risk-profile';
import type { InvestmentOverview } from '../records';
import { RoomWays } from '../rooms';
import { loadTexts, type Texts } from '../texts';
import { DashboardVisit } from '../visit';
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
        @if (riskProfile) {
          <risk-rating [rating]="riskProfile.riskRating" [expiryDate]="riskProfile.riskExpiryDate" />
        }
        <notice-box kind="warn" [text]="noticeIn(texts)" />
        <zorv-button
          quiet
          [text]="riskProfile ? texts.Txt_WDashBoard_UpdateProfile : texts.Txt_WDashBoard_StartProfile"
          (onTapEmitter)="gotoRiskProfile()"
        />
      </titled-part>
    }
  `,
})
export class RiskCard {
  private readonly common = inject(CommonService);
  private readonly visit = inject(DashboardVisit);
  private readonly ways = inject(RoomWays);
  protected readonly texts$ = loadTexts('riskProfile');

  @Input({ required: true }) riskProfile: InvestmentOverview['riskProfile'];

  protected noticeIn(texts: Texts['riskProfile']): string {
    if (!this.riskProfile) return texts.Txt_WDashBoard_noIRPRating;
    const days = daysBetween(today(), this.riskProfile.riskExpiryDate);
    if (days < 0) return texts.Txt_InvRiskProfile_Expired;
    if (days === 0) return texts.Txt_InvRiskProfile_ExpiringInToday;
    return days <= remindedBefore ? fillIn(texts.Txt_InvRiskProfile_ExpiringIn, { days }) : '';
  }

  protected gotoRiskProfile(): void {
    this.ways.lead(profileAddress(this.common, this.visit.relationshipId));
  }
}
