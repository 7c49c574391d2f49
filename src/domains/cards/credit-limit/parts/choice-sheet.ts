/*
 * Shows a searchable list in a bottom sheet and reports what is picked. The parent owns `status`:
 * a pick emits `chosenChange` and then `closed`, and the sheet stays open until the parent answers
 * by setting `status` to false. The list is drawn on opening and taken away only after the sheet
 * has had time to sink.
 */
import {
  Component,
  DestroyRef,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Subscription, timer } from 'rxjs';
import { controls } from '#core/controls/controls';
import type { SelectorTexts } from '#core/controls/list-search-selector';
import type { Choice } from '../form';

/** Milliseconds until a sheet is surely out of sight. */
export const sheetSinks = 305;

/** A long list over the page. What was chosen last stands on top, and each visit begins with an empty search. */
@Component({
  selector: 'choice-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet modalHeight="100dvh" [status]="status" (resetContent)="closed.emit()">
      @if (isDrawn) {
        <zorv-listsearchselector
          [headerTxt]="title"
          [labels]="labels"
          [listContent]="rows"
          [defaultSelection]="rows[0] === chosen ? chosen : undefined"
          (listEmitter)="chosenChange.emit($event); closed.emit()"
        />
      }
    </zorv-bottomsheet>
  `,
  styles: `
    /* Takes no room in the page. */
    :host {
      position: absolute;
    }

    /* The list brings its own. */
    zorv-listsearchselector {
      margin-inline: calc(-1 * var(--space-4));
    }
  `,
})
export class ChoiceSheet implements OnChanges {
  private readonly destroyRef = inject(DestroyRef);
  /**
   * The pending removal of the list, if the sheet was closed a moment ago.
   */
  private sinking?: Subscription;

  @Input() status = false;
  @Input({ required: true }) title!: string;
  @Input() labels: SelectorTexts = {};
  @Input() options: readonly Choice[] = [];
  @Input() chosen?: Choice;
  @Output() readonly chosenChange = new EventEmitter<Choice>();
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * Lags behind `status` on closing, so that the list doesn't vanish while the sheet is still
   * moving.
   */
  isDrawn = false;
  /**
   * Fixed at the moment of opening. New `options` or a new `chosen` don't reorder the list under
   * the customer's finger.
   */
  rows: readonly Choice[] = [];

  /**
   * Acts only when `status` itself has changed; other inputs wait for the next opening.
   */
  ngOnChanges({ status }: SimpleChanges): void {
    if (!status) return;
    // Without this, a sheet reopened within 305 milliseconds would lose its list when the old
    // timer ran out.
    this.sinking?.unsubscribe();
    if (this.status) {
      const { chosen } = this;
      // With A, B and C as options and B chosen, the rows are B, A, C. Objects are compared by
      // identity, so `chosen` has to be one of `options` itself; an equal copy would be listed
      // twice.
      this.rows = chosen ? [chosen, ...this.options.filter((one) => one !== chosen)] : this.options;
      this.isDrawn = true;
    } else
      this.sinking = timer(sheetSinks)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe(() => (this.isDrawn = false));
  }
}
