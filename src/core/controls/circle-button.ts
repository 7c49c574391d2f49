import { Component, Input } from '@angular/core';

/** A round button with an icon drawn inside. Taps arrive as `r47ActionClick`. */
@Component({
  selector: 'zorv-circlebtn',
  template: `
    <button type="button" [attr.aria-label]="a11yAria">
      <span aria-hidden="true"><ng-content /></span>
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
  @Input() a11yAria = '';
}
