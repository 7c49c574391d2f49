/*
 * Draws an icon beside a title, where only the title takes taps and reports them as itemClicked.
 * The accessible role and name sit on the title's tappable element, not on the row, and are worked
 * out by titleAria from a11yAria, the title text and whether itemClicked is heard.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/** An icon, and a title that can be tapped. */
@Component({
  selector: 'lumora-widget-basic-v2-icon-title-action',
  imports: [basics],
  template: `
    <div class="lv-row">
      <lumora-uiux-v2-image-loader-component
        *shows="field('iconName', 'ldr1', { aria: 'iconSvgAria' })"
        [src]="iconName"
        [color]="iconColor"
        [variation]="iconVariation"
      />
      <div class="lv-fill" [class.lumora-shadow-collapse]="isCollapsed">
        <div class="title" [lumoraAria]="titleAria" [taps]="tap('itemClicked')">
          <lumora-uiux-v2-label
            *shows="field('iconTitle', 'lbl1')"
            class="lv-title"
            [contentValue]="iconTitle"
          />
        </div>
      </div>
    </div>
  `,
  styles: `
    .title {
      display: flex;
      align-items: center;
      min-height: var(--touch);
    }

    .lumora-shadow-collapse {
      box-shadow: 0 var(--hairline) var(--line);
    }
  `,
})
export class IconTitleActionV2 extends LumoraWidgetBase<'itemClicked'> {
  @Input() iconName?: string;
  @Input() iconColor?: string;
  @Input() iconVariation?: string;
  @Input() iconTitle?: string;
  /** What the title stands for is folded away: an edge shows in its place. */
  @Input() isCollapsed?: boolean;

  protected override readonly hookKey = 'icon-title-action';

  /** Only what has a role can have a name. */
  protected get titleAria(): Aria {
    // The default role applies only where a11yAria leaves role undefined: a title that is heard
    // becomes a button, any other a group.
    const { role = this.hears('itemClicked') ? 'button' : 'group', ariaLabel } = this.a11yAria ?? {};
    // The spread comes first so that the worked-out role and name replace its own. With
    // itemClicked heard, a11yAria { ariaLabel: '' } and the title 'Add a payee' give the role
    // button and the name 'Add a payee', as || also passes over an empty label.
    return { ...this.a11yAria, role, ariaLabel: ariaLabel || this.iconTitle };
  }
}
