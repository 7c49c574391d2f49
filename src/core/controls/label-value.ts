import { Component, Input } from '@angular/core';

/** What something is called, and what it is. */
@Component({
  selector: 'zorv-label-value',
  template: `
    @if (a11yUIUXAria) {
      <span class="visually-hidden">{{ a11yUIUXAria }}</span>
    }
    <span class="label" [attr.aria-hidden]="!!a11yUIUXAria">{{ labelValue }}</span>
    <span [attr.aria-hidden]="!!a11yUIUXAria">{{ contentValue }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: grid;
      gap: 2px;
      padding: var(--space-2) 0;
    }

    .label {
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class LabelValue {
  @Input() labelValue = '';
  @Input() contentValue = '';
  /** Both in one, as screen readers should say it. */
  @Input() a11yUIUXAria = '';
}
