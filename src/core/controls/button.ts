import { booleanAttribute, Component, EventEmitter, Input, Output } from '@angular/core';

/** The main action of a screen. Disabled or busy, it reports nothing. */
@Component({
  selector: 'zorv-button',
  template: `
    <button
      type="button"
      class="button"
      [class.button-quiet]="quiet"
      [disabled]="disabled"
      [attr.aria-label]="a11yAria || null"
      [attr.aria-busy]="spinnerBtn || null"
      [attr.aria-disabled]="spinnerBtn || null"
      (click)="press($event)"
    >
      <span>{{ text }}</span>
      @if (spinnerBtn) {
        <span class="spinner"></span>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    .button {
      position: relative;
      width: 100%;
    }

    [aria-busy] {
      cursor: progress;
    }

    /* The text keeps its place, so that nothing moves. */
    [aria-busy] > :first-child {
      opacity: 0;
    }

    .spinner {
      position: absolute;
    }
  `,
})
export class Button {
  @Input() text = '';
  @Input() disabled = false;
  @Input() spinnerBtn = false;
  @Input() a11yAria = '';
  /** It leads elsewhere than the customer was going, or back to where he was. */
  @Input({ transform: booleanAttribute }) quiet = false;
  @Output() readonly onTapEmitter = new EventEmitter<MouseEvent>();

  press(event: MouseEvent): void {
    // A busy button keeps the focus, so it is not really disabled.
    if (this.spinnerBtn) event.stopPropagation();
    else this.onTapEmitter.emit(event);
  }
}
