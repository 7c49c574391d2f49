/*
 * Shows the steps of a wait as a list and ticks them off by the clock until a reply arrives. A
 * one-second timer counts the elapsed time, remaining takes that from total, and the template
 * hands both to stepsPassed on each render. The first step not yet passed gets the spinner and
 * aria-current, and the ones after it get a dot. Once hasReply is true all three flags are true,
 * so no step is current any longer.
 */
import { Component, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { timer } from 'rxjs';
import { controls } from '#core/controls/controls';

/** Which of the three steps are behind the customer. The last one is the bank's word, whatever the clock says. */
export function stepsPassed(total: number, remaining: number, hasReply: boolean): boolean[] {
  // With a total of 60 the first step is past at 40 seconds remaining and the second at 20. The
  // third entry ignores the clock, so a slow reply leaves the spinner on the last step.
  const isPast = (share: number) => hasReply || remaining <= Math.round(total * share);
  return [isPast(2 / 3), isPast(1 / 3), hasReply];
}

/** What happens to the application while the customer waits. */
@Component({
  selector: 'submission-timer',
  imports: [controls],
  template: `
    <main class="page-body">
      <div role="status">
        <h1>{{ title }}</h1>
        <p>{{ text }}</p>
      </div>
      <ol class="card">
        @let passed = stepsPassed(total, remaining, hasReply);
        @for (step of steps; track step) {
          <li [attr.aria-current]="$index === passed.indexOf(false) ? 'step' : null">
            @if (passed[$index]) {
              <zorv-tickmark />
            } @else if ($index === passed.indexOf(false)) {
              <span class="spinner"></span>
            } @else {
              <span class="dot"></span>
            }
            {{ step }}
          </li>
        }
      </ol>
    </main>
  `,
  styles: `
    [role='status'] {
      display: grid;
      gap: var(--space-3);
      text-align: center;
    }

    ol {
      display: grid;
      gap: var(--space-5);
      margin: var(--space-4) 0 0;
      padding-block: var(--space-5);
      list-style: none;
    }

    li {
      display: grid;
      grid-template-columns: 2rem 1fr;
      align-items: center;
      gap: var(--space-3);
      min-height: 2rem;
    }

    zorv-tickmark {
      width: 2rem;
    }

    .spinner {
      width: 1.75rem;
      height: 1.75rem;
      margin: 0 auto;
      color: var(--action);
    }

    .dot {
      width: 0.75rem;
      height: 0.75rem;
      margin: 0 auto;
      border-radius: 50%;
      background: var(--line);
    }
  `,
})
export class SubmissionTimer {
  /** Seconds. */
  @Input({ required: true }) total!: number;
  @Input() hasReply = false;
  @Input() title = '';
  @Input() text = '';
  @Input({ required: true }) steps!: readonly string[];

  /**
   * The template can reach only members of the class, so the function is made one.
   */
  protected readonly stepsPassed = stepsPassed;
  private elapsed = 0;

  constructor() {
    // The first value, 0, comes after one second, hence the + 1. takeUntilDestroyed without an
    // argument needs the injection context of the constructor.
    timer(1000, 1000)
      .pipe(takeUntilDestroyed())
      .subscribe((seconds) => (this.elapsed = seconds + 1));
  }

  /**
   * Falls below zero when the wait outlasts total, which stepsPassed takes as well as zero.
   */
  protected get remaining(): number {
    return this.total - this.elapsed;
  }
}
