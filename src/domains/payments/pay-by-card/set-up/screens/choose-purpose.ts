import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { loadBusinessContent, type PurposeText, purposeWith } from '../../business-content';
import { TollwayDataService } from '../../tollway-data-service';
import { faceOf } from '../groups';
import { setUpRoad, steps, takeRecipient } from '../road';
import { loadTexts } from '../texts';

/** For which the bank has a longer list. */
const miscellaneous = 'MISC';

/** What the money is for, or which merchant of the group gets it. */
@Component({
  selector: 'choose-purpose',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Hdr_Purpose"
          [backLabel]="texts.Lbl_Back"
          (back)="animation.routingService('backward', '', '')"
        />
        <main class="page-body">
          @if (purposes.value; as purposes) {
            <div class="card">
              @for (purpose of purposes; track purpose.value) {
                <button type="button" list-row (click)="purposeSel(purpose)">
                  {{ purpose.name }}
                  <small>{{ purpose.description }}</small>
                </button>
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
  private readonly group = setUpRoad.state.group;
  readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_220');
  readonly purposes = new Loading(() => this.ask());

  private ask(): Observable<readonly PurposeText[]> {
    const { purposes = [], merchantCategory } = this.group ?? {};
    if (this.group && faceOf(this.group) === 'merchant')
      return this.service
        .apiTollwayAXSMerchantList()
        .pipe(
          map((merchants) =>
            merchants
              .filter((merchant) => merchant.merchantCategory === merchantCategory)
              .map(({ merchantId, merchantName }) => ({ value: merchantId, name: merchantName })),
          ),
        );
    return this.content$.pipe(
      map((content) =>
        purposes.map((value) => purposeWith(value, content)).filter((purpose) => purpose !== undefined),
      ),
    );
  }

  purposeSel({ value, name }: PurposeText): void {
    const isOther = value === miscellaneous;
    if (!isOther) takeRecipient({ purpose: { value, name } });
    this.animation.routingService('forward', '', isOther ? steps.chooseOther : steps.recipient);
  }
}
