import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  type OnDestroy,
  Output,
} from '@angular/core';
import type { PreparedWidget } from '../metadata/prepare';
import { BlockFailure } from '../primitives/block-failure/block-failure';
import type { Values } from './binding';
import { ListRow } from './list-row';
import type { ListEntry } from './views';

/** Rows that are drawn at once. Those of a longer list follow in pieces, between which the page takes taps. */
const piece = 5;

/** A list whose items follow one another, each under its heading if it has one. */
@Component({
  selector: 'lumora-list-view',
  imports: [BlockFailure, ListRow],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (item of items.slice(0, drawn); track $index) {
      @if (item.sectionTitle) {
        <h2
          [attr.aria-label]="item.a11yUIUXAria?.ariaLabel"
          [attr.aria-level]="item.a11yUIUXAria?.ariaLevel"
          [attr.aria-hidden]="item.a11yUIUXAria?.ariaHidden"
        >
          {{ item.sectionTitle }}
        </h2>
      }
      @if (!item.error) {
        <lumora-list-row [block]="block" [item]="item" [index]="$index" />
      } @else if (block.widgetOnFailure['error']; as failure) {
        <lumora-list-row [block]="failure" [item]="item" [index]="$index" />
      } @else {
        <lumora-block-failure (retry)="retry.emit()" />
      }
    }
  `,
  styles: `
    :host(:not(.lumora-scroller)) {
      display: block;
    }

    /* Long lists are laid out and painted only where they show. */
    :host(:not(.lumora-scroller)) > lumora-list-row:nth-of-type(n + 20) {
      content-visibility: auto;
      contain-intrinsic-height: auto 4rem;
    }

    h2 {
      padding: var(--space-4) var(--space-4) var(--space-1);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class ListView implements OnChanges, OnDestroy {
  private readonly detector = inject(ChangeDetectorRef);

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items: readonly (Values & ListEntry)[] = [];
  /** The customer wants the list again, for an entry that has failed. */
  @Output() readonly retry = new EventEmitter<void>();

  protected drawn = piece;
  private next?: ReturnType<typeof setTimeout>;

  ngOnChanges(): void {
    clearTimeout(this.next);
    if (this.drawn >= this.items.length) return;
    this.next = setTimeout(() => {
      this.drawn += piece;
      this.detector.detectChanges();
      this.ngOnChanges();
    });
  }

  ngOnDestroy(): void {
    clearTimeout(this.next);
  }
}
