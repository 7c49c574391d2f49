import { Component, Input } from '@angular/core';
import { type Aria, AriaAttributes } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { colourOf, textStyle } from '../core/variations';

/** Its content is the link's text. Without an address it is the tap directive on it that makes it do something. */
@Component({
  selector: 'lumora-uiux-link',
  imports: [AriaAttributes],
  host: { '[style.display]': 'display', '[style.text-align]': 'textAlign' },
  template: `
    <a
      class="lvq-attr-lnk"
      [class]="look + ' ' + (cssClass ?? '')"
      [class.shimmer]="shimmers"
      [style]="style"
      [attr.href]="href || null"
      [lumoraAria]="attributes"
    >
      <ng-content />
    </a>
  `,
  styles: `
    /* The padding is for the finger, and takes no room. */
    a {
      padding-block: var(--space-3);
    }

    .shimmer {
      padding: 0;
    }
  `,
})
export class Link extends LumoraUiuxBase {
  /** Where it leads. */
  @Input() href?: string;
  /** Further classes of the anchor. */
  @Input() cssClass?: string;
  /** From 0 to 1. */
  @Input() opacity = 1;
  /** As in a style sheet. */
  @Input() textDecoration = 'none';
  /** Names a colour. */
  @Input() backgroundColor?: string;
  /** As in a style sheet; without one the link stands like the text around it. */
  @Input() textAlign?: string;
  /** "inline" lets it flow with the text around it. */
  @Input() display = 'block';
  /** What screen readers are told. */
  @Input('linkAria') override aria?: Aria;

  protected get style() {
    if (this.shimmers) return {};
    return {
      ...textStyle(this.look),
      opacity: this.opacity,
      'text-decoration': this.textDecoration,
      background: colourOf(this.backgroundColor),
    };
  }

  /** An anchor without an address has no role that could carry a name. */
  protected get attributes(): Aria | undefined {
    return this.aria?.ariaLabel && !this.href ? { role: 'link', tabindex: 0, ...this.aria } : this.aria;
  }
}
