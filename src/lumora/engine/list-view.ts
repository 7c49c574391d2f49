import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  type OnDestroy,
  Output,
} from '@angular/core';
import type { PreparedWidget } from '../metadata/prepare';
import type { Values } from './binding';
import { ListPiece } from './list-piece';
import type { ListEntry } from './views';

/** Rows that are drawn at once. Those of a longer list follow, and the page takes taps in between. */
const first = 5;
/** Milliseconds for which rows are drawn until the page takes taps again: a slow phone gets through fewer of them. */
const spell = 12;
/** Rows that the browser lays out and paints together, where they show: it asks for each piece whether it does. */
const size = 10;

/** A list whose items follow one another. Rows that come leave alone what is drawn: only their own piece is checked. */
@Component({
  selector: 'lumora-list-view',
  imports: [ListPiece],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (piece of pieces; track piece.start) {
      <lumora-list-piece
        [block]="block"
        [items]="items"
        [start]="piece.start"
        [end]="piece.end"
        (retry)="retry.emit()"
      />
    }
  `,
  styles: `
    :host(:not(.lumora-scroller)) {
      display: block;
    }

    :host(:not(.lumora-scroller)) > lumora-list-piece:not(:first-child) {
      display: block;
      content-visibility: auto;
      contain-intrinsic-height: auto 40rem;
      /* A focus ring reaches over their edge. */
      overflow-clip-margin: 5px;
    }
  `,
})
export class ListView implements OnChanges, OnDestroy {
  private readonly detector = inject(ChangeDetectorRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  @Input({ required: true }) block!: PreparedWidget;
  @Input({ required: true }) items: readonly (Values & ListEntry)[] = [];
  /** The customer wants the list again, for an entry that has failed. */
  @Output() readonly retry = new EventEmitter<void>();

  private drawn = first;
  private next?: ReturnType<typeof setTimeout>;

  protected get pieces(): readonly { readonly start: number; readonly end: number }[] {
    const drawn = Math.min(this.drawn, this.items.length);
    return Array.from({ length: Math.ceil(drawn / size) }, (_, index) => ({
      start: index * size,
      end: Math.min((index + 1) * size, drawn),
    }));
  }

  ngOnChanges(): void {
    clearTimeout(this.next);
    const isWhole = this.drawn >= this.items.length;
    // For the page, which may have to know how long it is.
    this.element.classList.toggle('growing', !isWhole);
    if (isWhole) return;
    this.next = setTimeout(() => {
      // Where a row can't be drawn the list ends, and the page must not wait for the rest.
      this.element.classList.remove('growing');
      const end = performance.now() + spell;
      do {
        this.drawn++;
        this.detector.detectChanges();
      } while (this.drawn < this.items.length && performance.now() < end);
      this.ngOnChanges();
    });
  }

  ngOnDestroy(): void {
    clearTimeout(this.next);
  }
}
