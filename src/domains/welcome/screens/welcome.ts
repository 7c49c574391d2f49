/*
 * Greets a visitor with slides, a maintenance banner, a button that leads on to signing on, and
 * two links. Texts and the bank's maintenance state are loaded side by side and joined into one
 * value; the template subscribes to it once and stays blank until both are there. The texts then
 * go to the slides and the labels, the bank's state to the banner. Nothing is kept here beyond
 * that one stream and two addresses from the settings.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin } from 'rxjs';
import { settings } from '#base/settings';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/platform/animation-service';
import { ContentService } from '#core/platform/content-service';
import { askForMaintenance, Backdrop, MaintenanceBanner } from '#domains/sign-on/public';
import { Slides } from '../parts/slides';
import type texts from '../texts/prelogin.en.json';

/** Greets the visitor and shows what the app is good for. */
@Component({
  selector: 'app-welcome',
  imports: [controls, AsyncPipe, Backdrop, MaintenanceBanner, Slides],
  template: `
    @if (view$ | async; as view) {
      @let texts = view.texts;
      <zorv-page>
        <app-backdrop>
          <div class="brand">
            <svg viewBox="0 0 48 48" role="img" aria-label="Quenlo">
              <circle cx="22" cy="22" r="15" />
              <path d="M30 30 42 42" />
            </svg>
            <h1>{{ texts.Hdr_Welcome }}</h1>
          </div>
          <welcome-slides [texts]="texts" />
        </app-backdrop>

        <main class="page-body">
          <maintenance-banner [mode]="view.bank" />
          <zorv-button [text]="texts.Btn_SignOn" (onTouchOrClickEmitter)="signOn()" />
        </main>

        <footer>
          <a [href]="'tel:' + telephone">{{ texts.Lnk_Call }}</a>
          <a [href]="privacy">{{ texts.Lnk_Privacy }}</a>
        </footer>
      </zorv-page>
    }
  `,
  styles: `
    .brand {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding: var(--space-3) 0 var(--space-5);
    }

    svg {
      width: 2.25rem;
      fill: none;
      stroke: currentcolor;
      stroke-width: 6;
      stroke-linecap: round;
    }

    h1 {
      font-size: var(--text-l);
    }

    app-backdrop {
      display: flex;
      flex: 1;
      flex-direction: column;
    }

    welcome-slides {
      flex: 1;
    }

    footer {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-around;
      padding: 0 var(--space-4) var(--space-4);
    }

    footer a {
      padding: var(--space-3);
    }
  `,
})
export class Welcome {
  private readonly animation = inject(AnimationService);

  /**
   * forkJoin emits once, when both sources have completed, so a source that stays open or fails
   * would leave the screen empty. Both calls belong in this initializer, because inject works only
   * while the component is being constructed.
   */
  readonly view$ = forkJoin({
    texts: inject(ContentService).loadAndGetContents<(typeof texts)['welcome']>('prelogin', 'welcome'),
    bank: askForMaintenance(),
  });
  /**
   * The template puts "tel:" before it, so spaces must go: "800 123 456" becomes "800123456".
   * Other characters, such as a plus sign or hyphens, stay.
   */
  readonly telephone = settings.links.customerService.replaceAll(' ', '');
  readonly privacy = settings.links.privacy;

  /**
   * Signs nobody on by itself: it only moves forward to "main".
   */
  signOn(): void {
    this.animation.routingService('forward', '', 'main');
  }
}
