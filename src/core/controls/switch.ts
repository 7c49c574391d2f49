import { Component, EventEmitter, Input, Output } from '@angular/core';

export interface SwitchChange {
  readonly value: string;
  readonly switchState: boolean;
}

/**
 * On or off. A screen writes the new state back into what it binds: setting that to the old state then puts the
 * switch back.
 */
@Component({
  selector: 'zorv-switch',
  template: `
    <label [class]="customClass">
      <span>{{ toggleSwitchLabel }}</span>
      @if (spinnerBtn) {
        <span class="spinner"></span>
      }
      <input
        type="checkbox"
        role="switch"
        [checked]="toggleState"
        [disabled]="disableSwitch"
        [attr.aria-label]="a11yAria || null"
        [attr.aria-busy]="spinnerBtn || null"
        [attr.aria-disabled]="spinnerBtn || null"
        (click)="hold($event)"
        (change)="change($event.target)"
      />
    </label>
  `,
  styles: `
    :host {
      display: block;
    }

    label {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      min-height: var(--touch);
      padding-block: var(--space-1);
    }

    label > :first-child {
      flex: 1;
    }

    .spinner {
      color: var(--action);
    }
  `,
})
export class Switch {
  @Input() toggleState = false;
  @Input() toggleValue = '';
  @Input() toggleSwitchLabel = '';
  /** Names the switch where the label stands elsewhere on the screen. */
  @Input() a11yAria = '';
  @Input() disableSwitch = false;
  @Input() spinnerBtn = false;
  @Input() customClass = '';
  @Output() readonly toggleOutPut = new EventEmitter<SwitchChange>();

  /** While the last change is on its way, the switch stays as it is. */
  hold(event: Event): void {
    if (this.spinnerBtn) event.preventDefault();
  }

  change({ checked }: HTMLInputElement): void {
    this.toggleState = checked;
    this.toggleOutPut.emit({ value: this.toggleValue, switchState: checked });
  }
}
