/*
 * Draws one bubble whose text and colour are worked out from the inputs each time it is rendered.
 * While it shimmers it has neither, so that the placeholder's own look shows.
 */
import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf } from '../core/variations';

const largestCount = 99;

/** A count or a short word in a bubble. The variation names its colour. */
@Component({
  selector: 'lumora-uiux-badge',
  imports: [AriaAttributes],
  template: `
    <span [class.shimmer]="shimmers" [style.background]="colour" [lumoraAria]="aria">{{ text }}</span>
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }

    span {
      min-width: 1.5em;
      height: 1.5em;
      padding-inline: 0.4em;
      border-radius: 0.75em;
      color: var(--on-action);
      font-size: var(--text-xs);
      font-weight: 600;
      line-height: 1.5;
      text-align: center;
      white-space: nowrap;
    }
  `,
})
export class Badge extends LumoraUiuxBase {
  /** What it says. */
  @Input() badgeValue?: string | number;
  /** What screen readers are told. */
  @Input('badgeAria') override aria?: Aria;

  protected get colour(): string | undefined {
    // An inline background would beat that of the class `shimmer`, hence none. A look that names
    // no colour falls back to `--bad`.
    return this.shimmers ? undefined : (colourOf(this.look) ?? 'var(--bad)');
  }

  protected get text(): string | number | undefined {
    if (this.shimmers) return '';
    // 99 stays 99, and 100 or "120" becomes "99+". A word such as "New" is not a number, compares
    // as false and passes unchanged.
    return Number(this.badgeValue) > largestCount ? `${largestCount}+` : this.badgeValue;
  }
}
