import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import type { FundRelationship } from '#domains/wealth/shared/fund-records';
import { MutualFundApiService } from '#domains/wealth/shared/mutual-fund-api';
import { profileAddress } from '#domains/wealth/shared/way-to-risk-profile';
import { knowledge, searchRoads, steps } from '../road';
import { obstacleOf } from '../search';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** With which relationship the customer wants to invest: it decides which funds suit. Who has only one goes on by himself. */
@Component({
  selector: 'choose-fund-relationship',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (relationships.value; as all) {
            @if (all.length) {
              <p>{{ texts.Txt_Choose }}</p>
              <div class="card">
                @for (one of all; track one.relationshipId) {
                  <button type="button" list-row (click)="choose(one)">
                    {{ one.relationshipTitle }}
                    <small>{{ one.isJoint ? texts.Lbl_Joint : texts.Lbl_Single }}</small>
                    @for (account of one.mfAccount; track account.accountId) {
                      <small>{{ account.accountName }} {{ account.displayAccountNumber }}</small>
                    }
                  </button>
                }
              </div>
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="relationships" [failure]="texts.Err_Load" />
          }
        </main>
        @let words = texts.Obstacles[obstacle];
        <question-sheet
          [status]="isStopped"
          [title]="words.title"
          [text]="words.text"
          [yesText]="words.yes"
          [noText]="words.no"
          (yes)="putRight()"
          (no)="isStopped = false"
        />
      </zorv-page>
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly wayBack = inject(WayBack);
  private readonly store = inject(AppStore);
  private readonly api = inject(MutualFundApiService);
  private readonly search = searchRoads.standard.state;
  protected readonly texts$ = loadTexts('FundSearchRelationshipComponent');
  protected readonly relationships = new Loading(() =>
    this.api.getRelationships().pipe(
      map((reply) => rsData(reply).relationships),
      tap((all) => this.goOnWithOnly(all)),
    ),
  );
  private chosen?: FundRelationship;
  /** Stays while its sheet sinks. */
  protected obstacle: NonNullable<ReturnType<typeof obstacleOf>> = 'profile';
  protected isStopped = false;

  constructor() {
    tellPage(inject(AnalyticsEngine), false, 'relationship');
  }

  protected choose(relationship: FundRelationship): void {
    if (this.take(relationship)) this.animation.routingService('forward', '', steps.standard.find);
  }

  protected putRight(): void {
    if (this.obstacle === 'profile')
      return this.wayBack.leadOn(profileAddress(this.common, this.chosen?.relationshipId));
    this.store.addCustStore('KNEValid', 'false');
    this.wayBack.leadOn(knowledge);
  }

  private goOnWithOnly([first, ...others]: readonly FundRelationship[]): void {
    if (first && others.length === 0 && this.take(first)) this.wayBack.replace(steps.standard.find);
  }

  /** What was picked for another relationship may be too risky for this one. */
  private take(relationship: FundRelationship): boolean {
    const obstacle = obstacleOf(relationship);
    this.chosen = relationship;
    this.obstacle = obstacle ?? this.obstacle;
    this.isStopped = obstacle !== undefined;
    if (obstacle) return false;
    const { relationshipId, riskRating } = relationship;
    Object.assign(this.search, { relationshipId, riskRating, picks: [], isComparing: false });
    return true;
  }
}
