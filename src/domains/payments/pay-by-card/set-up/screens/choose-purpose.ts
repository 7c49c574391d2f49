/*
 * Shows what can be paid for within the chosen group and stores the choice for the recipient
 * screen. Depending on the group, the entries are merchants from the service or purposes from the
 * business content, both brought into the same shape so that one template serves them. The
 * miscellaneous entry stands apart: it leads to a longer list instead of being a purpose itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, type Observable } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { loadBusinessContent, type PurposeText } from '../../business-content';
import { TollwayDataService } from '../../tollway-data-service';
import { faceOf, merchantsOf, miscellaneous, purposesOf } from '../groups';
import { SetUpHeader } from '../parts/set-up-header';
import { setUpRoad, steps, takeRecipient } from '../road';
import { loadTexts } from '../../texts';

/** What the money is for, or which merchant of the group gets it. */
@Component({
  selector: 'choose-purpose',
  imports: [AsyncPipe, controls, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Purpose" />
        <main class="page-body">
          @if (purposes.value; as purposes) {
            <div class="card">
              @for (purpose of purposes; track purpose.value) {
                <button type="button" list-row (click)="purposeSel(purpose)">
                  {{ purpose.name }}
                  <small>{{ purpose.description }}</small>
                </button>
              } @empty {
                <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
              }
            </div>
          } @else {
            <loading-state [of]="purposes" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChoosePurpose {
  private readonly service = inject(TollwayDataService);
  private readonly content$ = loadBusinessContent();
  /**
   * Read once at creation, so ChooseGroup has to store the group before it navigates here.
   */
  private readonly group = setUpRoad.state.group;
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_220');
  readonly purposes = new Loading(() => this.ask());

  private ask(): Observable<readonly PurposeText[]> {
    const { group } = this;
    // EMPTY completes without a value, so with no group there is no request and nothing to list.
    if (!group) return EMPTY;
    // Only a 'merchant' group costs a request for the merchant list; any other face is served from
    // the content. Either way the group itself picks its entries out of the whole.
    return faceOf(group) === 'merchant'
      ? this.service.apiTollwayAXSMerchantList().pipe(map((merchants) => merchantsOf(group, merchants)))
      : this.content$.pipe(map((content) => purposesOf(group, content)));
  }

  purposeSel({ value, name }: PurposeText): void {
    // For an ordinary entry the purpose is stored and the recipient step follows. For
    // miscellaneous nothing is stored here: ChooseOther takes the real purpose from its own list
    // and then goes to the same recipient step.
    const isOther = value === miscellaneous;
    if (!isOther) takeRecipient({ purpose: { value, name } });
    this.animation.routingService('forward', '', isOther ? steps.chooseOther : steps.recipient);
  }
}
