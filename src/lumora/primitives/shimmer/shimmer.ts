import { Component, Input } from '@angular/core';
import { LumoraUiuxBase } from '../core/uiux-base';
import { vocabulary } from '../core/variations';

const tilesOf = vocabulary({ single: 1, list: 4, page: 8 });

/** Stands in for content of any shape: two tiles of bars, or as many as `single`, `list` or `page` say. */
@Component({
  selector: 'lumora-uiux-shimmer',
  host: { 'aria-hidden': 'true', '[hidden]': '!showShimmer', '[style.z-index]': 'zIndex' },
  template: `
    @for (_ of tiles; track $index) {
      <div
        class="lumora-shimmer-loading lumora-shimmer-loader1"
        [class]="'lvq-attr-shm-02-' + $index + ($last ? ' partial-tile' : ' full-tile')"
      >
        @for (_ of lines; track $index) {
          <span class="shimmer"></span>
        }
      </div>
    }
  `,
  styles: `
    :host,
    div {
      position: relative;
      display: grid;
      gap: var(--space-2);
    }

    span {
      height: var(--space-4);
    }

    div:has(span + span) + div {
      margin-top: var(--space-3);
    }

    .partial-tile {
      width: 60%;
    }
  `,
})
export class Shimmer extends LumoraUiuxBase {
  /** Without it nothing is drawn. */
  @Input() showShimmer?: boolean;
  /** The bars of each tile. */
  @Input() numOfLines?: number = 1;
  /** Its place among what lies over the page. */
  @Input() zIndex?: number = 1;

  protected get tiles(): unknown[] {
    return Array.from({ length: tilesOf(this.look) ?? 2 });
  }

  protected get lines(): unknown[] {
    return Array.from({ length: this.numOfLines ?? 1 });
  }
}
