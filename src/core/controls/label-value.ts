import { Component, Input } from '@angular/core';
import { hasValue } from '#base/text';

/** What something is called, and what it is. Where that is missing, there is no line. */
@Component({
  selector: 'zorv-label-value',
  host: { '[hidden]': '!hasValue(contentValue)' },
  template: `
    @if (a11yUIUXAria) {
      <span class="visually-hidden">{{ a11yUIUXAria }}</span>
    }
    <span class="label" [attr.aria-hidden]="!!a11yUIUXAria">{{ labelValue }}</span>
    <span class="value" [attr.aria-hidden]="!!a11yUIUXAria">{{ contentValue }}</span>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--space-4);
      padding: var(--space-3) 0;
    }

    :host(:not(:first-child)) {
      border-top: var(--hairline) solid var(--line);
    }

    .label {
      color: var(--ink-soft);
    }

    .value {
      margin-inline-start: auto;
      font-weight: 600;
      overflow-wrap: anywhere;
      text-align: end;
    }
  `,
})
export class LabelValue {
  protected readonly hasValue = hasValue;

  @Input() labelValue = '';
  @Input() contentValue?: string | null = '';
  /** Both in one, as screen readers should say it. */
  @Input() a11yUIUXAria = '';
}
