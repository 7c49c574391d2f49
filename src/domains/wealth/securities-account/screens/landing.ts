import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { LumoraPages } from '#core/app/lumora-pages';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { SecuritiesAccounts } from '../securities-accounts';
import { type Stop, stopFor } from '../standing';
import { loadTexts } from '../texts';
import { landingTags } from './tags';

/** What a securities account brings, and why the customer can't open one if that is so. */
@Component({
  selector: 'securities-account-landing',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <div class="page-message">
            <line-icon class="picture" name="account" />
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
          @if (!standing.value) {
            <loading-state [of]="standing" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Start"
            [disabled]="!standing.value || !!standing.value.stop"
            (onTapEmitter)="getStarted()"
          />
        </div>
      </zorv-page>
      <zorv-bottomsheet [status]="isStopped" (resetContent)="leave()">
        @if (standing.value?.stop; as stop) {
          @let words = texts.stops[stop];
          <h2>{{ words.title }}</h2>
          <p>{{ words.text }}</p>
          @if (stop === 'AWAITING_DOC' || stop === 'HAS_ACCOUNT') {
            <zorv-button [text]="texts.stops[stop].button" (onTapEmitter)="goOn(stop)" />
          }
          <zorv-button quiet [text]="texts.Btn_Close" (onTapEmitter)="leave()" />
        }
      </zorv-bottomsheet>
    }
  `,
})
export class Landing {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly pages = inject(LumoraPages);
  private readonly tags = landingTags();
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('landing');
  protected isStopped = false;
  protected readonly standing = new Loading(() =>
    stopFor(this.accounts).pipe(tap(({ stop }) => (this.isStopped = stop !== undefined))),
  );

  constructor() {
    this.tags.open();
  }

  protected getStarted(): void {
    this.tags.tap('start');
    this.pages.navigateWithDeeplink('LUMORA_ACQEBROKERAGE');
  }

  protected goOn(stop: Extract<Stop, 'AWAITING_DOC' | 'HAS_ACCOUNT'>): void {
    this.isStopped = false;
    if (stop === 'AWAITING_DOC') this.tags.tap('taxForm');
    this.pages.navigateWithDeeplink(
      stop === 'AWAITING_DOC' ? 'LUMORA_EBROKERAGEDOCUMENTS' : 'LUMORA_EBROKERAGEAOP',
    );
  }

  /** Nothing else can be done here. The sheet also says so when another generation takes the screen meanwhile. */
  protected leave(): void {
    if (!this.isStopped) return;
    this.isStopped = false;
    this.wayBack.leave();
  }
}
