import { ChangeDetectionStrategy, Component, EventEmitter, Input, Output } from '@angular/core';
import type { PreparedWidget } from '../metadata/prepare';
import { BlockFailure } from '../primitives/block-failure/block-failure';
import { AriaAttributes } from '../primitives/core/aria';
import type { Values } from './binding';
import { ListRow } from './list-row';
import type { ListEntry } from './views';

/** Neighbours in a list, each under its heading if it has one. */
@Component({
  selector: 'lumora-list-piece',
  imports: [AriaAttributes, BlockFailure, ListRow],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (item of items.slice(start, end); track $index) {
      @if (item.sectionTitle) {
        <h2 [lumoraAria]="item.a11yUIUXAria">{{ item.sectionTitle }}</h2>
      }
      @if (!item.error) {
        <lumora-list-row [block]="block" [item]="item" [index]="start + $index" />
      } @else if (block.widgetOnFailure['error']; as failure) {
        <lumora-list-row [block]="failure" [item]="item" [index]="start + $index" />
      } @else {
        <lumora-block-failure (retry)="retry.emit()" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      padding: var(--space-4) var(--space-4) var(--space-1);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class ListPiece {
  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items!: readonly (Values & ListEntry)[];
  /** Where they stand in the list. */
  @Input({ required: true }) start!: number;
  @Input({ required: true }) end!: number;
  /** The customer wants the list again, for an entry that has failed. */
  @Output() readonly retry = new EventEmitter<void>();
}
