/*
 * Opens the bond journey with a page that renders once its texts have arrived through texts$. From
 * there the customer can watch a video, go to the top picks or the questions, or start investing.
 * The first two and the start are reported through the shared tags object before or while the
 * action runs. Starting also leaves marks in local storage and in the store, then hands the
 * navigation to the step-up.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { StorageService } from '#core/device/storage-service';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { searchFor, steps } from '../road';
import { bondTags } from '../tags';
import { loadTexts } from '../texts';

/**
 * Merges a key into CustomerValues for the compiler only; no code runs for it. The key has to
 * match the one that getStarted writes.
 */
declare module '#core/stores/values' {
  interface CustomerValues {
    /** He knows what a bond is. */
    ebondsIntro: boolean;
  }
}

/** What a bond is, and what the customer should know before he looks for some. */
@Component({
  selector: 'bond-introduction',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="cash" />
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
          </div>
          <div class="card">
            @for (point of texts.Points; track point.title) {
              <div list-row icon="tick">
                {{ point.title }}<small>{{ point.text }}</small>
              </div>
            }
          </div>
          <notice-box kind="warn" [text]="texts.Txt_Risk" />
          <div class="card">
            <button type="button" list-row icon="phone" (click)="seeVideo(texts.Uri_Video)">
              {{ texts.Btn_eBondsIntro_See_Instructional_video }}
            </button>
            <button type="button" list-row icon="star" (click)="showTopPicks()">
              {{ texts.Btn_TopPicks }}
            </button>
            <button type="button" list-row icon="help" (click)="wayBack.leadOn(steps.questions)">
              {{ texts.Btn_Questions }}
            </button>
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Start" (onTapEmitter)="getStarted()" />
        </div>
      </zorv-page>
    }
  `,
})
export class Introduction {
  private readonly animation = inject(AnimationService);
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(AppStore);
  /**
   * bondTags calls inject, so it has to run while the component is being made, as a field
   * initializer does.
   */
  private readonly tags = bondTags();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsIntro_100');
  /**
   * A template sees only members of its class, so the imported steps need this field.
   */
  protected readonly steps = steps;

  constructor() {
    this.tags.open('introduction');
  }

  protected seeVideo(address: string): void {
    this.tags.tap('video');
    // A relative address is resolved against the document's base, and an absolute one stays as it
    // is. The tap is reported beforehand, the video itself only when the player emits. The empty
    // error handler keeps a failed playback from surfacing as an unhandled error.
    this.phone
      .playR47Video(new URL(address, document.baseURI).href)
      .subscribe({ next: () => this.tags.seeVideo(), error: () => undefined });
  }

  protected showTopPicks(): void {
    // The "&" continues a query, so searchFor has to return an address that already has one.
    this.animation.routingService('forward', '', `${searchFor('TopPicks')}&fromIntro=true`);
  }

  /** Investors prove who they are before they say for whom they invest. */
  protected getStarted(): void {
    // The flag, the tag and the store value are written before proof is asked for, so they don't
    // depend on its outcome. Only the navigation waits in the callback.
    this.storage.setItemLocalStorage('isEbondsMarketPageFlag', true);
    this.tags.tap('start');
    this.store.addCustStore('ebondsIntro', true);
    this.stepUp.afterProof('ebonds', () =>
      this.animation.routingService('forward', '', `${steps.relationship}?withOfferBanner=true`),
    );
  }
}
