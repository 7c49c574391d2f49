/*
 * Turns a mixed list of plain strings and styled records into a row of labels after an optional
 * icon; both kinds are brought to one record form first, so the template handles a single shape,
 * and one state goes to icon and labels alike.
 */
import { Component, Input } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import { isPlaceholder, type State } from '../../../primitives/core/uiux-base';
import { Icon } from '../../../primitives/icon/icon';
import { Label } from '../../../primitives/label/label';

interface StyledText {
  readonly text?: string;
  readonly variation?: string;
  readonly labelAria?: Aria;
}

export type LineEntry = string | StyledText;

export interface DescImage {
  readonly iconName?: string;
  readonly iconColor?: string;
  readonly svgAria?: Aria;
}

/** Short texts after an icon. */
@Component({
  selector: 'lumora-entry-line',
  imports: [Icon, Label],
  host: { class: 'lv-cluster lv-note' },
  template: `
    @if (image) {
      <lumora-uiux-v2-image-loader-component
        [class]="[imageCssClass ?? '', 'lvq-attr-cell-temp-img-ldr1-' + image.iconName].join(' ')"
        [src]="image.iconName"
        [color]="image.iconColor"
        [variation]="imageVariation ?? 'xsmall'"
        [state]="state"
        [svgAria]="image.svgAria"
      />
    }
    @for (entry of texts; track $index) {
      <lumora-uiux-v2-label
        shimmerSize="small"
        [contentValue]="entry.text"
        [variation]="entry.variation"
        [state]="state"
        [labelAria]="entry.labelAria"
      />
    }
  `,
})
export class EntryLine {
  @Input() entries?: readonly LineEntry[];
  @Input() state?: State;
  @Input() image?: DescImage;
  @Input() imageVariation?: string;
  @Input() imageCssClass?: string;

  protected get texts(): readonly StyledText[] {
    // Only a missing list falls back: in a placeholder state it becomes one entry, so that a
    // single label is there to show the waiting, and otherwise none. A list that is given but has
    // no entries stays that way, even while waiting.
    const entries = this.entries ?? (isPlaceholder(this.state) ? [''] : []);
    return entries.map((entry) => (typeof entry === 'string' ? { text: entry } : entry));
  }
}
