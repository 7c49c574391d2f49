import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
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
      <zorv-page>
        <page-header
          [title]="states.value?.setUp?.length === 0 ? texts.Hdr_SFPList_New : texts.Hdr_SFPList"
        />
        <main class="page-body">
          @if (states.value; as known) {
            @if (!known.open.length) {
              <p>{{ texts.Txt_SFPList_AllDone }}</p>
            }
            @if (known.setUp.length) {
              <feature-sections [states]="known" />
            } @else if (known.open.length) {
              <p>{{ texts.Txt_SFPList_New }}</p>
              <feature-entries class="card" [features]="known.open" />
            }
          } @else {
            <loading-state [of]="states" failure="" />
          }
        </main>
        @if (states.value?.open?.length) {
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
  `,
})
export class FeatureList {
  readonly road = inject(SetUpRoad);
  private readonly flow = inject(ActivatedRoute).snapshot.queryParamMap.get('screenName') ?? 'onboarding_pn';
  readonly texts$ = loadTexts('FeatureList');
  private readonly features = inject(SecurityFeatures);
  readonly states = new Loading(() => this.features.look());

  goToOTP(): void {
    this.road.goOn(undefined, this.flow);
  }
}
