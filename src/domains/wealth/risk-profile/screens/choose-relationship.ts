import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { onlyOne } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import type { CustomerRelationship } from '../records';
import { riskProfileRoad, steps } from '../road';
import { RiskProfileService } from '../risk-profile-service';
import { tags } from '../tags';
import { loadTexts } from '../texts';

/** Whose risk profile it is. Who has one relationship, or comes from one, goes on by himself. */
@Component({
  selector: 'choose-relationship',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Relationship" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (relationships.value; as all) {
            <p>{{ !all.length ? '' : isMissed(all) ? texts.Txt_Missed : texts.Txt_Choose }}</p>
            <div class="card" [hidden]="!all.length">
              @for (one of all; track one.relationshipId) {
                <button type="button" list-row (click)="choose(one)">
                  {{ one.isJoint ? texts.Lbl_Joint : texts.Lbl_Single }}
                  <small>{{ one.accountNames }}</small>
                </button>
              }
            </div>
            @if (!all.length) {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="relationships" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(RiskProfileService);
  private readonly named = inject(ActivatedRoute).snapshot.queryParamMap.get('cloakedRelNo');
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('customerRelationship200Content');
  protected readonly relationships = new Loading(() =>
    this.service.apiCustomerRelationshipList().pipe(tap((all) => this.goOnWithOnly(all))),
  );

  constructor() {
    inject(AnalyticsEngine).openPage(tags.customerRelationship200);
  }

  /** An order has led him here for one that the bank makes no profile of in the app. */
  protected isMissed(all: readonly CustomerRelationship[]): boolean {
    return this.named !== null && !all.some(({ relationshipId }) => relationshipId === this.named);
  }

  protected choose(relationship: CustomerRelationship): void {
    this.take(relationship, false);
    this.animation.routingService('forward', '', steps.profile);
  }

  private goOnWithOnly(all: readonly CustomerRelationship[]): void {
    // Another than the one that he comes for is his to choose, also where it is the only one.
    const only = this.named ? all.find(({ relationshipId }) => relationshipId === this.named) : onlyOne(all);
    if (!only) return;
    this.take(only, true);
    this.wayBack.replace(steps.profile);
  }

  /** What was answered for another relationship doesn't hold for this one. */
  private take(relationship: CustomerRelationship, isOnly: boolean): void {
    Object.assign(riskProfileRoad.state, { relationship, isOnly, profile: undefined });
  }
}
