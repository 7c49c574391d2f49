import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, EMPTY } from 'rxjs';
import { settings } from '#base/settings';
import { safeMarkup } from '#base/markup';
import { AppService } from '#core/app/app-service';
import { ContentService } from '#core/platform/content-service';
import type texts from '../texts/prelogin.en.json';

/** Greets the visitor and says whether the bank is open. */
@Component({
  selector: 'app-welcome',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      <header>
        <svg viewBox="0 0 48 48" role="img" aria-label="Quenlo">
          <circle cx="22" cy="22" r="15" />
          <path d="M30 30 42 42" />
        </svg>
        <h1>{{ texts.Hdr_Welcome }}</h1>
        <p>{{ texts.Txt_Welcome }}</p>
      </header>

      <main>
        @if (maintenance$ | async; as bank) {
          @if (bank.ongoingEnabled) {
            <p class="notice notice-warn" role="status" [innerHTML]="clean(bank.ongoingMessage)"></p>
          } @else if (bank.scheduledEnabled) {
            <section class="notice">
              <h2 [innerHTML]="clean(bank.scheduledMessageHdr)"></h2>
              <p [innerHTML]="clean(bank.scheduledMessageTxt)"></p>
            </section>
          }
        }

        <section class="card">
          <h2>{{ texts.Hdr_Help }}</h2>
          <p>{{ texts.Txt_Help }}</p>
          <a class="button" [href]="'tel:' + telephone">{{ texts.Lnk_Call }}</a>
        </section>
      </main>

      <footer>
        <a [href]="privacy">{{ texts.Lnk_Privacy }}</a>
      </footer>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 100dvh;
    }

    header {
      padding: var(--space-7) var(--space-5) var(--space-7);
      border-radius: 0 0 var(--radius-l) var(--radius-l);
      background: linear-gradient(160deg, var(--brand), var(--action));
      color: var(--on-action);
    }

    svg {
      width: 3.5rem;
      margin-bottom: var(--space-7);
      fill: none;
      stroke: currentcolor;
      stroke-width: 6;
      stroke-linecap: round;
    }

    h1 {
      margin-bottom: var(--space-2);
      font-size: var(--text-xxl);
    }

    main {
      display: grid;
      flex: 1;
      align-content: start;
      gap: var(--space-4);
      padding: var(--space-5) var(--space-4);
    }

    .card {
      display: grid;
      gap: var(--space-3);
    }

    footer {
      padding: var(--space-4);
      text-align: center;
      font-size: var(--text-s);
    }
  `,
})
export class Welcome {
  readonly texts$ = inject(ContentService).loadAndGetContents<(typeof texts)['welcome']>(
    'prelogin',
    'welcome',
  );
  /** Nothing is shown when the bank can't say. */
  readonly maintenance$ = inject(AppService)
    .getMaintenanceMode()
    .pipe(catchError(() => EMPTY));
  readonly telephone = settings.links.customerService.replaceAll(' ', '');
  readonly privacy = settings.links.privacy;
  readonly clean = safeMarkup;
}
