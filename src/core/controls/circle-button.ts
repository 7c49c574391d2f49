import { Component, Input } from '@angular/core';

/** A round button with an icon: by its class, or drawn inside. Taps arrive as `r47ActionClick`. */
@Component({
  selector: 'zorv-circlebtn',
  template: `
    <button
      type="button"
      [attr.aria-label]="a11yAria"
      [attr.aria-busy]="spinnerBtn || null"
      [attr.aria-disabled]="spinnerBtn || null"
      (click)="hold($event)"
    >
      @if (spinnerBtn) {
        <span class="spinner"></span>
      }
      <span aria-hidden="true" [class]="iconClass" [hidden]="spinnerBtn"><ng-content /></span>
    </button>
  `,
  styles: `
    :host {
      display: inline-block;
    }

    button {
      display: grid;
      place-items: center;
      width: calc(var(--touch) + var(--space-1));
      aspect-ratio: 1;
      padding: 0;
      border: 0;
      border-radius: 50%;
      background: var(--brand-soft);
      color: var(--action);
      cursor: pointer;
      transition: background var(--quick) var(--ease);
    }

    button:active {
      background: var(--line);
    }
  `,
})
export class CircleButton {
  @Input() iconClass = '';
  @Input() spinnerBtn = false;
  @Input() a11yAria = '';

  /** While the last tap is being dealt with, nobody hears of another. */
  hold(event: Event): void {
    if (this.spinnerBtn) event.stopPropagation();
  }
}
