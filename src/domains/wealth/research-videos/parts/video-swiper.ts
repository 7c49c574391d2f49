/*
 * Shows the videos it is handed as cards in a carousel, one to a slide, and plays none of them
 * itself. A press on the button of a card sends that video out through played, and the parent does
 * the rest. Slides are tracked by their address, so videoUrl should differ from one video to the
 * next.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { Carousel } from '#lumora/primitives/carousel/carousel';
import type { ResearchVideo } from '../research-videos';
import type { Texts } from '../texts';

/** One video at a time. */
@Component({
  selector: 'research-video-swiper',
  imports: [Carousel, controls],
  template: `
    <swiper [options]="{ swiperAria: { ariaLabel: texts.Lbl_Videos } }">
      @for (video of videoList; track video.videoUrl) {
        <div>
          <article class="card">
            <button
              type="button"
              class="screen"
              [attr.aria-label]="texts.Btn_Play + ': ' + video.title"
              (click)="played.emit(video)"
            >
              <span></span>
            </button>
            <h3>{{ video.title }}</h3>
            <small>{{ factsOf(video) }}</small>
            <p>{{ video.summary }}</p>
          </article>
        </div>
      }
    </swiper>
  `,
  styles: `
    article {
      display: grid;
      gap: var(--space-2);
      padding-block: var(--space-4);
    }

    .screen {
      display: grid;
      place-items: center;
      aspect-ratio: 16 / 9;
      border: 0;
      border-radius: var(--radius-m);
      background: linear-gradient(135deg, var(--action), var(--ink));
      cursor: pointer;
    }

    .screen span {
      display: grid;
      place-items: center;
      width: 4rem;
      height: 4rem;
      border-radius: 50%;
      background: var(--paper);
    }

    .screen span::before {
      content: '';
      width: 1.25rem;
      height: 1.5rem;
      margin-left: 0.25rem;
      background: var(--action);
      clip-path: polygon(0 0, 100% 50%, 0 100%);
    }

    h3 {
      font-size: var(--text-m);
    }
  `,
})
export class ResearchVideoSwiperComponent {
  /**
   * The research page renders this part only for a list with something in it, so there is no
   * wording here for an empty one.
   */
  @Input({ required: true }) videoList!: readonly ResearchVideo[];
  @Input({ required: true }) texts!: Texts['ZjqOndrella_200'];
  @Output() readonly played = new EventEmitter<ResearchVideo>();

  /**
   * A missing day or length reaches joined as undefined or false in its usual place. The minutes
   * are compared with undefined instead of being tested for truth, so a length of 0 is still
   * written out.
   */
  protected factsOf({ publishedOn, minutes, speaker }: ResearchVideo): string {
    return joined(
      ' · ',
      publishedOn && showDay(publishedOn),
      minutes !== undefined && fillIn(this.texts.Txt_Minutes, { minutes }),
      speaker,
    );
  }
}
