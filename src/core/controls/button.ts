import {
  booleanAttribute,
  Component,
  EventEmitter,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';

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
export class Button implements OnChanges {
  @Input() text = '';
  @Input() disabled = false;
  @Input() spinnerBtn = false;
  @Input() a11yAria = '';
  /** It leads elsewhere than the customer was going, or back to where he was. */
  @Input({ transform: booleanAttribute }) quiet = false;
  @Output() readonly spinnerBtnChange = new EventEmitter<boolean>();
  @Output() readonly onTouchOrClickEmitter = new EventEmitter<MouseEvent>();
  @Output() readonly onTapEmitter = new EventEmitter<MouseEvent>();

  ngOnChanges({ spinnerBtn }: SimpleChanges): void {
    if (spinnerBtn && !spinnerBtn.firstChange) this.spinnerBtnChange.emit(this.spinnerBtn);
  }

  press(event: MouseEvent): void {
    // A busy button keeps the focus, so it is not really disabled.
    if (this.spinnerBtn) return event.stopPropagation();
    this.onTouchOrClickEmitter.emit(event);
    this.onTapEmitter.emit(event);
  }
}
