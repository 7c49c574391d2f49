/*
 * Draws a panel fixed to the bottom edge, of which 8rem show at rest, and moves it between that
 * and fully open. During a drag, `Pull` shifts the panel through `--pulled`; on release it removes
 * that, and the styles slide the panel to the place that `stopPanning` picks. Pulls and clicks on
 * the grip all end in `snap`, the one method that changes the state and tells the parent. Until
 * the panel is open its content is inert, so neither taps nor focus reach it.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { Pull } from './pull';

type PeekState = 'peek' | 'full';

/**
 * Looks in from below the screen, and opens with a pull or a tap. What it offers stands inside, and reads the
 * offer from the window: `<zorv-peek-window #peek>`, `[eppTxnList]="peek.eppTxnList"`.
 */
@Component({
  selector: 'zorv-peek-window',
  imports: [Pull],
  template: `
    <section #panel [class.full]="stopPanning">
      <button
        type="button"
        class="grip"
        [attr.aria-expanded]="stopPanning"
        [attr.aria-label]="a11yAria"
        [pull]="panel"
        (pullUp)="snap(true)"
        (pullDown)="snap(false)"
        (click)="snap(!stopPanning)"
      ></button>
      <div [inert]="!stopPanning"><ng-content /></div>
    </section>
  `,
  styles: `
    section {
      --rest: calc(100% - 8rem);
      position: fixed;
      z-index: 1;
      inset: auto 0 0;
      display: flex;
      flex-direction: column;
      max-width: var(--column);
      height: calc(100dvh - var(--space-6));
      margin: auto;
      border-radius: var(--radius-l) var(--radius-l) 0 0;
      background: var(--paper);
      box-shadow: var(--shadow-sheet);
      translate: 0 max(0px, calc(var(--rest) + var(--pulled, 0px)));
      transition: translate var(--calm) var(--ease);
    }

    .full {
      --rest: 0px;
    }

    button {
      position: relative;
      flex: none;
      height: var(--touch);
      border: 0;
      border-radius: inherit;
      background: none;
      cursor: pointer;
    }

    /* While it only looks in, a tap anywhere opens it. */
    section:not(.full) > button::after {
      content: '';
      position: absolute;
      inset: 0 0 auto;
      height: 8rem;
    }

    div {
      flex: 1;
      overflow-y: auto;
      overscroll-behavior: contain;
      padding: 0 var(--space-4) var(--space-5);
    }
  `,
})
export class PeekWindow<Transaction = unknown> {
  /** Fully open. */
  stopPanning = false;
  /** What the window offers, for screen readers. */
  @Input() a11yAria = '';
  @Input() offerIndicator = '';
  @Input() eppTxnList: readonly Transaction[] = [];
  /** Reference ids. */
  @Input() selectedTxns: readonly string[] = [];
  @Input() operation = '';
  /**
   * Tells of changes only: the resting state at the start is not announced.
   */
  @Output() readonly bsStatus = new EventEmitter<PeekState>();

  snap(isFull: boolean): void {
    // A pull down on a resting panel calls `snap(false)` while `stopPanning` is already false, and
    // must not emit "peek" again.
    if (isFull === this.stopPanning) return;
    // Set before the emit, so a listener that reads `stopPanning` finds the new state.
    this.stopPanning = isFull;
    this.bsStatus.emit(isFull ? 'full' : 'peek');
  }
}
