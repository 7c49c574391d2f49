import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { map, tap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import type { BondRelationship } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import type { Hindrance } from '../../shared/hindrances';
import { profileAddress } from '../../shared/way-to-risk-profile';
import { bondRoad, headingIn, steps } from '../road';
import { obstacleOf } from '../search';
import { bondTags } from '../tags';
import { loadTexts } from '../texts';

/**
 * For which relationship the customer invests: it decides which bonds suit, and which accounts can hold them. Who has
 * only one goes on by himself.
 */
@Component({
  selector: 'choose-bond-relationship',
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
                    @for (account of one.investmentAccount; track account.accountId) {
                      <small>{{ account.accountName }} {{ account.displayAccountNumber }}</small>
                    } @empty {
                      <small>{{ texts.Txt_NoAccount }}</small>
                    }
                    @if (obstacleOf(one); as obstacle) {
                      <small class="stopped">{{ texts.Obstacles[obstacle].note }}</small>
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
  styles: `
    .stopped {
      color: var(--bad);
    }
  `,
})
export class ChooseRelationship {
  private readonly animation = inject(AnimationService);
  private readonly api = inject(EbondsApiService);
  private readonly store = inject(AppStore);
  private readonly common = inject(CommonService);
  private readonly wayBack = inject(WayBack);
  private readonly tags = bondTags();
  private readonly heading = headingIn(inject(ActivatedRoute).snapshot.queryParamMap.get('heading'));
  protected readonly texts$ = loadTexts('eBondsSelectRelationship_100');
  protected readonly obstacleOf = obstacleOf;
  protected readonly relationships = new Loading(() =>
    this.api.getCustomerValidation().pipe(
      map((reply) => rsData(reply).relationship),
      tap((all) => this.goOnWithOnly(all)),
    ),
  );
  private chosen?: BondRelationship;
  /** Stays while its sheet sinks. */
  protected obstacle: Hindrance = 'profile';
  protected isStopped = false;

  constructor() {
    this.tags.open('relationship');
  }

  protected choose(relationship: BondRelationship): void {
    this.tags.tap('relationship');
    if (!this.take(relationship)) return;
    // Who was on his way somewhere finds no question behind him.
    if (this.heading) this.wayBack.replace(this.heading);
    else this.animation.routingService('forward', '', steps.categories);
  }

  protected putRight(): void {
    this.tags.tap(this.obstacle);
    if (this.obstacle === 'profile')
      return this.wayBack.leadOn(profileAddress(this.common, this.chosen?.relationshipId));
    this.store.addCustStore('KNEValid', 'false');
    this.wayBack.leadOn('kne/kne-100?from=ECD');
  }

  private goOnWithOnly([first, ...others]: readonly BondRelationship[]): void {
    if (first && others.length === 0 && this.take(first))
      this.wayBack.replace(this.heading ?? steps.categories);
  }

  private take(relationship: BondRelationship): boolean {
    const obstacle = obstacleOf(relationship);
    this.chosen = relationship;
    this.isStopped = obstacle !== undefined;
    if (obstacle) {
      this.obstacle = obstacle;
      this.tags.open(obstacle);
      return false;
    }
    bondRoad.state.relationship = relationship;
    return true;
  }
}
