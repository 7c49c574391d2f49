/*
 * Shows the percentage that the customer has completed, once in a sentence and once inside a ring
 * that is filled to the same degree. A tap doesn't open the wealth platform from here: it emits a
 * request, with the relay state if there is one, and the parent has to act on it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { loadRelayState } from '../../shared/relay-state';
import { loadTexts } from '../texts';
import { WealthDashboardService } from '../wealth-dashboard-service';
import type { WealthRequest } from './wealth-platform';

/** How much the customer has settled of what everybody should. The outside wealth platform goes on with him. */
@Component({
  selector: 'financial-readiness',
  imports: [AsyncPipe, controls],
  template: `
    @let relayState = relayState$ | async;
    @if (texts$ | async; as texts) {
      @if (readiness.value; as all) {
        @let percentage = all.percentageCompleted;
        <div class="card">
          <button type="button" list-row (click)="goOn(relayState)">
            {{ texts.Txt_FinancialReadiness }}
            <small>{{ fillIn(texts.Txt_Done, { percent: show(percentage) }) }}</small>
            <span end aria-hidden="true" [style.--done.%]="percentage">{{ show(percentage) }}</span>
          </button>
        </div>
      } @else {
        <loading-state [of]="readiness" [failure]="texts.Err_Readiness" />
      }
    }
  `,
  styles: `
    span {
      position: relative;
      display: grid;
      place-items: center;
      width: 3.5rem;
      height: 3.5rem;
      font-size: var(--text-s);
      font-weight: 600;
    }

    span::before {
      content: '';
      position: absolute;
      inset: 0;
      border-radius: 50%;
      background: conic-gradient(var(--action) var(--done), var(--line) 0);
      -webkit-mask: radial-gradient(closest-side, transparent 80%, black 82%);
      mask: radial-gradient(closest-side, transparent 80%, black 82%);
    }
  `,
})
export class FinancialReadiness {
  private readonly service = inject(WealthDashboardService);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('wealthDashboardFRContents');
  /**
   * The template subscribes to this outside its conditions, so loading starts with the first
   * rendering and not with the tap.
   */
  protected readonly relayState$ = loadRelayState();
  protected readonly fillIn = fillIn;
  /**
   * The request takes no arguments, so a fixed key is enough, without relationship or tab.
   */
  protected readonly readiness = new Loading(() =>
    this.service.askOnce('readiness', () => this.service.financialReadiness()),
  );

  /**
   * Without a listener in the parent, a tap on the row has no effect.
   */
  @Output() readonly handOver = new EventEmitter<WealthRequest>();

  /**
   * Sentence and ring both take their text from here, so they can't show different figures.
   */
  protected show(percentage: number): string {
    return showPercent(percentage, this.utils.format, 0);
  }

  /**
   * The async pipe gives null until the relay state arrives. A tap before that still emits the
   * request, with undefined in place of null.
   */
  protected goOn(relayState: string | null): void {
    this.handOver.emit({
      contextId: 'FINANCIAL_READINESS',
      requestFrom: 'wealthDashboard',
      relayState: relayState ?? undefined,
    });
  }
}
