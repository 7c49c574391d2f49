/*
 * Draws a bar with three clusters of links: plain ones, legal ones and social ones. The template
 * walks through `groups`, which pairs each input list with a code, and the code then decides the
 * cluster's class and whether a link shows an icon or a label. For each link `wouldLeave` settles
 * whether it is marked as external. The links are ordinary anchors without click handlers, so
 * following one is left to the browser and whatever surrounds the widget.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

interface FooterLink {
  /** A social link has the icon in place of the label. */
  readonly label?: string;
  readonly icon?: string;
  /**
   * Missing or empty, it becomes null in the template, which takes the attribute away: the anchor
   * still shows but leads nowhere.
   */
  readonly href?: string;
  /**
   * Goes to the anchor as it is. Once set, the link no longer counts as external, even with an
   * `https:` address.
   */
  readonly target?: string;
  /**
   * Only its `ariaLabel` is used here. A social link shows no text, so this is where its spoken
   * name comes from.
   */
  readonly a11yAria?: Aria;
}

/** The links at the foot of a page. */
@Component({
  selector: 'lumora-widget-basic-v2-footer-nav',
  imports: [basics],
  template: `
    <div class="bar" [class]="footerNavClass" [lumoraAria]="a11yAria">
      @for (group of groups; track group.code) {
        <div class="lv-cluster" [class]="group.code">
          @for (link of group.links; track $index) {
            <a
              [attr.href]="link.href || null"
              [attr.target]="link.target"
              [attr.rel]="wouldLeave(link) ? 'external' : null"
              [attr.aria-label]="link.a11yAria?.ariaLabel"
            >
              @if (group.code === 'social') {
                <lumora-uiux-v2-image-loader-component
                  [class]="hook('lvq-attr-bw-img-sub-social', $index)"
                  [src]="link.icon"
                />
              } @else {
                <lumora-uiux-v2-label [class]="hook(group.code, $index)" [contentValue]="link.label" />
              }
            </a>
          }
        </div>
      }
    </div>
  `,
  styles: `
    .bar {
      padding: var(--space-2) var(--space-4);
      border-radius: var(--radius-m);
      background: var(--neutral-soft);
    }

    .lv-cluster {
      gap: 0 var(--space-4);
    }

    a {
      display: flex;
      align-items: center;
      min-width: var(--icon-l);
      min-height: var(--touch);
      text-decoration: none;
    }

    .sub {
      font-weight: 600;
    }

    .legal a {
      color: var(--ink-soft);
      font-size: var(--text-s);
      text-decoration: underline;
    }
  `,
})
export class FooterNavV2 extends LumoraWidgetBase<never> {
  @Input() subLinks?: readonly FooterLink[];
  @Input() subLegals?: readonly FooterLink[];
  @Input() subSocials?: readonly FooterLink[];
  /** Further classes of the bar. */
  @Input() footerNavClass?: string;

  protected override readonly hookKey = 'footer-nav';

  /**
   * The order here is the order on the page. The array is new on each read, and tracking by `code`
   * lets Angular keep the clusters it has already drawn, so the codes must stay distinct. They are
   * also class names in the styles, and `social` is compared by name in the template. A list that
   * is not given leaves its cluster empty.
   */
  protected get groups() {
    return [
      { code: 'sub', links: this.subLinks },
      { code: 'legal', links: this.subLegals },
      { code: 'social', links: this.subSocials },
    ];
  }

  /** Another site would take the app's place. Marked as external, it opens in the browser inside the app. */
  protected wouldLeave({ href = '', target }: FooterLink): boolean {
    return !target && /^https?:/i.test(href);
  }
}
