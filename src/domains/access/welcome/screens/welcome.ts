/*
 * Puts together the page a visitor meets first: brand and slides on a backdrop, a maintenance
 * banner, the button to sign on and links for help. Texts and the banner's mode arrive as one
 * view, and the buttons all leave through open. Meanwhile the texts for signing on are requested
 * ahead of time.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest } from 'rxjs';
import { settings } from '#base/settings';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { ContentService } from '#core/texts/content-service';
import { Backdrop } from '#domains/access/shared/backdrop';
import { askForMaintenance, MaintenanceBanner } from '#domains/access/shared/maintenance-banner';
import { Slides } from '../parts/slides';
import { loadTexts } from '../texts';

/** Greets the visitor and shows what the app is good for. */
@Component({
  selector: 'app-welcome',
  imports: [AsyncPipe, Backdrop, controls, MaintenanceBanner, Slides],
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
          <zorv-button [text]="texts.Btn_SignOn" (onTapEmitter)="open('main')" />
        </main>

        <footer class="page-links">
          <button type="button" class="link" (click)="open('help')">{{ texts.Btn_Help }}</button>
          <a class="link" [href]="'tel:' + telephone">{{ texts.Lnk_Call }}</a>
          <button type="button" class="link" (click)="open('help/privacy-policy-100')">
            {{ texts.Lnk_Privacy }}
          </button>
        </footer>
      </zorv-page>
    }
  `,
  styles: `
    .brand {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      padding-bottom: var(--space-4);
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
  `,
})
export class Welcome {
  private readonly animation = inject(AnimationService);

  /**
   * combineLatest emits only once both sources have given a value, so the page stays empty until
   * the texts and the maintenance answer are there. After that, a new value from either one renews
   * the view.
   */
  readonly view$ = combineLatest({
    texts: loadTexts('welcome'),
    bank: askForMaintenance(),
  });
  /**
   * The link gets the number without its spaces: "12 34 56" becomes "123456".
   */
  readonly telephone = settings.links.customerService.replaceAll(' ', '');

  /**
   * Nothing here waits for the result, so this page appears no later for it.
   */
  constructor() {
    // Nearly everybody goes on to sign on.
    inject(ContentService).loadModules({ moduleName: 'signon' });
  }

  /**
   * Takes a path without a leading slash. The empty string is the route that this screen itself
   * stands on.
   */
  open(target: string): void {
    this.animation.routingService('forward', '', target);
  }
}
