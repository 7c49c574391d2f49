/*
 * Lets the customer tick entries of one filter list in a bottom sheet and reports the result to
 * the parent. The ticks are a draft: they start from `chosen`, change with each tap, and leave
 * through chosenChange when he selects. An empty list means all, both coming in and going out. The
 * sheet does not open or close itself; the parent owns isOpen and hears of a dismissal through
 * `closed`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import { holdsWords } from '#base/text';
import { controls } from '#core/controls/controls';
import type { Loading } from '#core/controls/loading';
import type { FundCriterion } from '#domains/wealth/shared/fund-records';
import { type Dimension, toggled } from '../search';
import { searchHere } from '../road';
import { loadFilterTexts, namesOfFilters } from '../texts';

/** Digital wealth has words for each list. */
const standardSheet = { select: 'Txt_Filter_Select', reset: 'Btn_Reset' } as const;

/** Takes one or more entries of a list, or all. What is ticked counts once it is selected. */
@Component({
  selector: 'choice-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="closed.emit()">
        @if (dimension) {
          @let names = namesOfFilters[dimension];
          @let words = isKrq ? names.krqSheet : standardSheet;
          <h2>{{ texts[names.title] }}</h2>
          @if (loading && !loading.value) {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          } @else {
            @if (dimension === 'fundHouses') {
              <zorv-textbox
                [labelText]="texts.Lbl_FindHouse"
                [value]="typed"
                (onChangeEmitter)="typed = $event"
              />
            }
            <div role="group" [attr.aria-label]="texts[names.title]">
              <label>
                <input
                  type="checkbox"
                  class="tick-box"
                  [checked]="!ticked.length"
                  (change)="tickAll($event)"
                />
                {{ texts[names.entry] }}
              </label>
              <p>{{ texts.Txt_OneOrMore }}</p>
              @for (entry of entries; track entry.code) {
                <label [hidden]="!holdsWords(entry.description, typed)">
                  <input
                    type="checkbox"
                    class="tick-box"
                    [checked]="ticked.includes(entry.code)"
                    (change)="ticked = toggled(ticked, entry.code)"
                  />
                  {{ entry.description }}
                </label>
              }
            </div>
            <div class="page-actions">
              <zorv-button [text]="texts[words.select]" (onTapEmitter)="chosenChange.emit(ticked)" />
              <zorv-button quiet [text]="texts[words.reset]" (onTapEmitter)="chosenChange.emit([])" />
            </div>
          }
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    label {
      min-height: calc(var(--touch) + var(--space-1));
    }

    p {
      padding-top: var(--space-2);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }

    .page-actions {
      margin-inline: calc(-1 * var(--space-4));
      background: linear-gradient(transparent, var(--paper) var(--space-4));
    }
  `,
})
export class ChoiceSheet implements OnChanges {
  /**
   * Decides which words the two buttons get: those of the filter itself for krq, the common ones
   * otherwise.
   */
  protected readonly isKrq = searchHere().isKrq;
  protected readonly texts$ = loadFilterTexts();
  /**
   * The template sees members of the class and not imports, so helpers and tables are repeated as
   * fields.
   */
  protected readonly holdsWords = holdsWords;
  protected readonly namesOfFilters = namesOfFilters;
  protected readonly standardSheet = standardSheet;
  protected readonly toggled = toggled;
  /**
   * Codes, not descriptions. It may be the very array in `chosen`, so it is replaced and not
   * changed in place.
   */
  protected ticked: readonly string[] = [];
  /**
   * Hides entries that do not match, but leaves their ticks. An entry ticked before typing is
   * still sent when hidden.
   */
  protected typed = '';

  @Input() isOpen = false;
  /** What the list is of. It stays while the sheet sinks. */
  @Input() dimension?: Dimension;
  @Input() entries: readonly FundCriterion[] = [];
  /** Brings the entries, where they may still be on their way. */
  @Input() loading?: Loading<unknown>;
  /** None stands for all. */
  @Input() chosen: readonly string[] = [];
  /**
   * Carries the whole list of codes, not the change. The reset button sends an empty one at once,
   * without going through `ticked`.
   */
  @Output() readonly chosenChange = new EventEmitter<readonly string[]>();
  /** The customer has left it as it was. */
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * Runs when an input changes, opening and closing included, and throws the draft away. With
   * ["A"] chosen, a tick at B makes ["A", "B"]; if he leaves without selecting, the parent's
   * change of isOpen brings back ["A"]. For the same reason a new `chosen` array handed in while
   * the sheet is open would undo his ticks.
   */
  ngOnChanges(): void {
    this.ticked = this.chosen;
    this.typed = '';
  }

  /** Where all are chosen already, the tick stays. */
  protected tickAll({ target }: Event): void {
    this.ticked = [];
    // The browser has already flipped the box by now. If `ticked` was empty before, the bound
    // value stays true, Angular sees no change and writes nothing, so the box would stay unticked
    // without this line.
    (target as HTMLInputElement).checked = true;
  }
}
