import {
  afterNextRender,
  Component,
  type ElementRef,
  EventEmitter,
  Input,
  Output,
  ViewChild,
} from '@angular/core';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

/**
 * A code of digits: one input, with a box drawn for each digit under it. So the phone can fill in the code that
 * came by message, and a copied code can be put in whole.
 */
@Component({
  selector: 'code-boxes',
  imports: [FieldError],
  template: `
    <label [for]="id">{{ label }}</label>
    <div class="code" [class.busy]="isBusy">
      <input
        #box
        autofocus
        [id]="id"
        [type]="isSecret ? 'password' : 'text'"
        [autocomplete]="isSecret ? 'off' : 'one-time-code'"
        [attr.inputmode]="hasOwnKeys ? 'none' : 'numeric'"
        [readOnly]="isBusy"
        [value]="value"
        [attr.aria-label]="spokenLabel || null"
        [attr.aria-invalid]="error ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (input)="take(box.value)"
        (click)="box.setSelectionRange(length, length)"
      />
      @for (digit of digits; track $index) {
        <span
          aria-hidden="true"
          [class.next]="$index === value.length || ($last && value.length === length)"
          [style]="boxStyle"
          [style.animation-delay.ms]="$index * 90"
          >{{ isSecret && digit ? '●' : digit }}</span
        >
      }
    </div>
    <div class="words">
      <p role="status">{{ news }}</p>
      <field-error [id]="id + '-error'" [title]="errorTitle" [text]="error" />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--space-2);
      text-align: center;
    }

    label:empty {
      display: none;
    }

    .code {
      position: relative;
      display: flex;
      justify-content: center;
      gap: clamp(2px, 2vw, var(--space-2));
      width: 100%;
    }

    .code:has([aria-invalid]) {
      animation: shake var(--calm) linear;
    }

    /* Over the boxes, so that a tap or a long press on any of them reaches it. */
    input {
      position: absolute;
      width: 100%;
      height: 100%;
      border: 0;
      outline: none;
      opacity: 0;
    }

    span {
      display: grid;
      flex: 0 1 3rem;
      place-items: center;
      min-width: 0;
      height: clamp(var(--touch), 7dvh, 3.5rem);
      border: 1px solid var(--ink-soft);
      border-radius: var(--radius-m);
      background: var(--paper);
      font-size: var(--text-l);
      font-weight: 600;
      transition: border-color var(--quick) var(--ease);
    }

    input:focus ~ .next {
      border-color: var(--action);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    [aria-invalid] ~ span {
      border-color: var(--bad);
    }

    .busy > span {
      animation: wave 1200ms var(--ease) infinite;
    }

    /* Keeps its place, so that nothing moves when there is something to say. */
    .words {
      min-height: 2lh;
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    @keyframes wave {
      30% {
        opacity: 0.25;
      }
      60% {
        opacity: 1;
      }
    }

    @keyframes shake {
      25% {
        translate: -0.5rem;
      }
      75% {
        translate: 0.5rem;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      .busy > span {
        animation: none;
        opacity: 0.5;
      }
    }
  `,
})
export class CodeBoxes {
  readonly id = fieldId();
  @Input() length = 6;
  @Input() value = '';
  @Input() label = '';
  /** In place of the label, for screen readers. */
  @Input() spokenLabel = '';
  @Input() error = '';
  @Input() errorTitle = '';
  /** What there is to say besides errors. */
  @Input() news = '';
  @Input() isSecret = false;
  /** The code is on its way: it stays as it is. */
  @Input() isBusy = false;
  /** The page brings keys of its own: the phone's keyboard stays away. */
  @Input() hasOwnKeys = false;
  @Input() boxStyle?: Readonly<Record<string, string>>;
  @Output() readonly valueChange = new EventEmitter<string>();
  /** The last digit is in. */
  @Output() readonly complete = new EventEmitter<string>();

  @ViewChild('box', { static: true }) private readonly box!: ElementRef<HTMLInputElement>;

  constructor() {
    // No keyboard covers the page for it, so whoever types nowhere yet begins here.
    afterNextRender(() => {
      if (this.hasOwnKeys && !document.activeElement?.matches('input')) this.box.nativeElement.focus();
    });
  }

  get digits(): readonly string[] {
    return Array.from({ length: this.length }, (_, index) => this.value.charAt(index));
  }

  take(text: string): void {
    if (this.isBusy) return;
    const code = text.replace(/\D/g, '').slice(0, this.length);
    this.box.nativeElement.value = code;
    // A key too many changes nothing, and a full code is handed over once.
    if (code === this.value) return;
    this.value = code;
    this.valueChange.emit(code);
    if (code.length === this.length) this.complete.emit(code);
  }
}
