/*
 * Lists the merchant groups on offer and stores the tapped one before moving on to the purposes.
 * The feature rule says which groups there are, and the business content gives each its name and
 * description. The choice goes through takeRecipient into the set-up road, whose state the other
 * screens read as well. When loading fails and that state says the customer is ineligible, a
 * notice takes the place of the usual failure message.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { NoCardNotice } from '#domains/cards/locked-card/public';
import { loadBusinessContent } from '../../business-content';
import { TollwayDataService } from '../../tollway-data-service';
import { faceOf, groupTextOf, type MerchantGroup } from '../groups';
import { SetUpHeader } from '../parts/set-up-header';
import { firstDay, setUpRoad, steps, takeRecipient } from '../road';
import { loadTexts } from '../../texts';

/** What kind of payee it is. */
@Component({
  selector: 'choose-group',
  imports: [AsyncPipe, controls, NoCardNotice, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Group" />
        <main class="page-body">
          @if (groups.value; as groups) {
            <div class="card">
              @for (one of groups; track one.group.name) {
                <button type="button" list-row (click)="grpCategorySel(one.group)">
                  {{ one.text.name }}
                  <small>{{ one.text.description }}</small>
                </button>
              } @empty {
                <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
              }
            </div>
            @if (isFromList) {
              <button
                type="button"
                class="link"
                (click)="animation.routingService('forward', '', steps.choosePayee)"
              >
                {{ texts.Lnk_Registered }}
              </button>
            }
          } @else if (groups.hasFailed && state.isIneligible) {
            <no-card-notice [text]="texts.Txt_NotEligible" />
          } @else {
            <loading-state [of]="groups" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChooseGroup {
  private readonly service = inject(TollwayDataService);
  private readonly common = inject(CommonService);
  private readonly content$ = loadBusinessContent();
  readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_205');
  readonly steps = steps;
  readonly state = setUpRoad.state;
  /** He has not been asked whether he has paid them before. */
  readonly isFromList = inject(ActivatedRoute).snapshot.queryParamMap.get('cameFrom') === 'tollwayManage100';
  /**
   * combineLatest emits only once both the content and firstDay have answered, and it fails if
   * either does. The answer of firstDay is dropped here, but the list still waits for it. An empty
   * list is truthy in the template, so it shows Txt_None and not the loading state.
   */
  readonly groups = new Loading(() =>
    combineLatest([this.content$, firstDay(this.service)]).pipe(
      map(([content]) => this.offered.map((group) => ({ group, text: groupTextOf(group, content) }))),
    ),
  );

  /** Who was paid before has a bank account. */
  private get offered(): readonly MerchantGroup[] {
    // A rule without a value counts as no groups. With one 'account' group and one 'merchant'
    // group, a registered payee leaves just the first, while a new payee is offered both.
    const all = this.common.getFeatureRuleByKey('tollwayMerchantGroups') || [];
    return this.state.registered ? all.filter((group) => faceOf(group) === 'account') : all;
  }

  /**
   * The group must be stored before the step changes, because ChoosePurpose reads it from the road
   * once, when it is created.
   */
  grpCategorySel(group: MerchantGroup): void {
    takeRecipient({ group });
    this.animation.routingService('forward', '', steps.choosePurpose);
  }
}
