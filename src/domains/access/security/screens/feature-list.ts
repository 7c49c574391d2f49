import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { FeatureEntries } from '../parts/feature-entries';
import { FeatureSections } from '../parts/feature-sections';
import { SecurityFeatures } from '../security-features';
import { SetUpRoad } from '../set-up-road';
import { loadTexts } from '../texts';

/** What the customer can set up on this phone: the start of the road through it. */
@Component({
  selector: 'feature-list',
  imports: [AsyncPipe, controls, FeatureEntries, FeatureSections],
  template: `
    @if (texts$ | async; as texts) {
      @if (states$ | async; as states) {
        <zorv-page>
          <page-header [title]="states.setUp.length ? texts.Hdr_SFPList : texts.Hdr_SFPList_New" />
          <main class="page-body">
            @if (!states.open.length) {
              <p>{{ texts.Txt_SFPList_AllDone }}</p>
            }
            @if (states.setUp.length) {
              <feature-sections [states]="states" />
            } @else if (states.open.length) {
              <p>{{ texts.Txt_SFPList_New }}</p>
              <feature-entries class="card" [features]="states.open" />
            }
          </main>
          @if (states.open.length) {
            <div class="page-actions">
              <zorv-button
                [text]="texts.Lbl_SFPList_GetStarted"
                [spinnerBtn]="road.isBusy"
                (onTapEmitter)="goToOTP()"
              />
            </div>
          }
        </zorv-page>
      }
    }
  `,
})
export class FeatureList {
  readonly road = inject(SetUpRoad);
  private readonly flow = inject(ActivatedRoute).snapshot.queryParamMap.get('screenName') ?? 'onboarding_pn';
  readonly texts$ = loadTexts('FeatureList');
  readonly states$ = inject(SecurityFeatures).look();

  goToOTP(): void {
    this.road.goOn(undefined, this.flow);
  }
}
