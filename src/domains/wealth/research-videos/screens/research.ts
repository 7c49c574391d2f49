/*
 * Shows the page once its texts have come, and lets videos.value decide what stands on it. A list
 * brings the introduction and either the swiper or a line that there is none, null brings the text
 * for those who may not see videos, and anything else leaves the place to the loading state. A
 * video pressed in the swiper comes back to play, which passes it to the phone.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { trusted } from '#base/addresses';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { ResearchVideoSwiperComponent } from '../parts/video-swiper';
import { type ResearchVideo, ResearchVideos } from '../research-videos';
import { loadTexts } from '../texts';

/** Videos of the research platform, and what to think of them. */
@Component({
  selector: 'research-video-page',
  imports: [AsyncPipe, controls, ResearchVideoSwiperComponent],
  template: `
    @if (zjqOndrella200Contents | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (videos.value; as all) {
            <h2>{{ texts.Hdr_Intro }}</h2>
            <p>{{ texts.Txt_Intro }}</p>
            <notice-box kind="bad" [text]="hasFailed ? texts.Err_Play : ''" />
            @if (all.length) {
              <research-video-swiper [videoList]="all" [texts]="texts" (played)="play($event)" />
            } @else {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
            <div class="card">
              <button type="button" list-row icon="info" (click)="showDisclaimer = true">
                {{ texts.Btn_Info }}
              </button>
            </div>
          } @else if (videos.value === null) {
            <p class="empty-list">{{ texts.Txt_NotForYou }}</p>
          } @else {
            <loading-state [of]="videos" [failure]="texts.Err_Load" />
          }
        </main>
        <zorv-bottomsheet [status]="showDisclaimer" (resetContent)="closeDisclaimerEvent()">
          <h2><span [markup]="texts.Txt_ZJQResearch_InfoTitle | safeMarkup"></span></h2>
          <div [markup]="texts.Txt_ZJQResearch_InfoText | safeMarkup"></div>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class ResearchVideoPageComponent {
  private readonly phone = inject(BridgeService);
  private readonly research = inject(ResearchVideos);
  protected readonly wayBack = inject(WayBack);
  protected readonly zjqOndrella200Contents = loadTexts('ZjqOndrella_200');
  /**
   * An empty list is truthy in the template and so keeps the introduction, while null needs its
   * own comparison to be told from a value that hasn't come yet.
   */
  protected readonly videos = new Loading(() => this.research.getMediaPublications());
  protected showDisclaimer = false;
  protected hasFailed = false;

  protected play({ videoUrl }: ResearchVideo): void {
    // Cleared before each attempt, so that the notice of an earlier failure is gone while the next
    // video opens.
    this.hasFailed = false;
    // The phone gets what trusted returns, not the address as it came with the video. Only an
    // error is acted upon: it sets the flag that fills the notice above the swiper.
    this.phone.playR47Video(trusted(videoUrl)).subscribe({ error: () => (this.hasFailed = true) });
  }

  protected closeDisclaimerEvent(): void {
    // The flag has to follow when the sheet closes. If it stayed true, the next press on the
    // button would change nothing and the sheet would not be told to open again.
    this.showDisclaimer = false;
  }
}
