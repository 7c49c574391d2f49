import { Component, Directive, Input } from '@angular/core';
import type { Aria } from '../../primitives/core/aria';
import { basics } from '../core/basics';
import { LumoraWidgetBase } from '../core/widget-base';

/** A widget that shows the rest of its content when the customer asks for it. */
@Directive()
export abstract class UnfoldingWidget extends LumoraWidgetBase<'onSeeMoreClick'> {
  /** The offer's words, and an icon after them. */
  @Input() showMoreText?: string;
  @Input() seeMoreVariation?: string;
  @Input() rightIcon?: string;
  @Input() rightIconSize?: string;
  @Input() rightIconColor?: string;

  protected isUnfolded = false;

  /** The offer goes, so the content takes the focus from it. */
  protected onSeeMoreClick(event: Event, content?: HTMLElement): void {
    this.isUnfolded = true;
    content?.focus({ preventScroll: true });
    this.report('onSeeMoreClick', event);
  }
}

/** That offer. */
@Component({
  selector: 'button[seeMore]',
  imports: [basics],
  host: { class: 'link', '[attr.aria-label]': 'ariaOf("showMoreText")?.ariaLabel' },
  template: `
    <lumora-uiux-v2-label [contentValue]="seeMore.showMoreText" [variation]="seeMore.seeMoreVariation" />
    @if (seeMore.rightIcon; as icon) {
      <lumora-uiux-v2-image-loader-component
        [src]="icon"
        [variation]="seeMore.rightIconSize ?? 'xsmall'"
        [color]="seeMore.rightIconColor"
        [svgAria]="ariaOf('rightIcon')"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-1);
      font-weight: 600;
      text-align: start;
    }
  `,
})
export class SeeMore {
  @Input({ required: true }) seeMore!: UnfoldingWidget;

  protected ariaOf(key: string): Aria | undefined {
    return this.seeMore.a11yUIUXAria?.[key] as Aria | undefined;
  }
}
