/*
 * Draws a table for each month and turns taps and keys on its days into `dayTapped` and moves of
 * the focus. A change of any input rebuilds the cells and settles `tabStop`; between changes, the
 * focus itself moves it. The range isn't kept here: a tap goes up, and its outcome comes back
 * through `range`. Each button carries its day in `data-day`, by which a key finds the next one.
 */
import { Component, ElementRef, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import {
  addDays,
  addMonths,
  type Day,
  dayNumberOf,
  monthIndexOf,
  monthOf,
  today,
  weeksOf,
  yearOf,
} from '#base/days';
import type { Names } from './names';
import { isOffered, type Offer, type Range, roleOf } from './range';

/** Where a key leads from a day that stands at that place in its week. */
const moves: Readonly<Record<string, (day: Day, place: number) => Day>> = {
  // Steps in days, not cells, so it passes over the blanks between two months.
  ArrowLeft: (day) => addDays(day, -1),
  ArrowRight: (day) => addDays(day, 1),
  ArrowUp: (day) => addDays(day, -7),
  ArrowDown: (day) => addDays(day, 7),
  // `place` counts from the start of the row, whichever weekday that is: from place 2, Home goes
  // back 2 days and End goes on 6 - 2 = 4.
  Home: (day, place) => addDays(day, -place),
  End: (day, place) => addDays(day, 6 - place),
  // From the first month drawn this leads to a day without a button, and the focus stays where it
  // is.
  PageUp: (day) => addMonths(day, -1),
  PageDown: (day) => addMonths(day, 1),
};

/** Months under each other. They are one stop for the tab key; arrows, Home, End and the page keys move in them. */
@Component({
  selector: 'calendar-months',
  template: `
    @for (month of drawn; track month.first; let monthIndex = $index) {
      <table role="grid" [class]="month.key" [attr.data-month]="month.first" [attr.aria-label]="month.spoken">
        <caption>
          {{
            month.title
          }}
        </caption>
        <thead>
          <tr>
            @for (name of weekdays; track $index) {
              <th scope="col">{{ name }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (week of month.weeks; track $index) {
            <tr class="lvq-attr-cal-week">
              @for (cell of week; track $index) {
                @if (cell) {
                  @let role = roleOf(cell.day, range);
                  @let isEnd = !!role && role !== 'within';
                  <td
                    class="lumora-dateRange-calendar__date"
                    [class.disabled]="cell.isOff"
                    [class.selected]="isEnd"
                    [attr.data-role]="role"
                  >
                    <button
                      type="button"
                      class="calendar__number"
                      [class]="
                        hook + '-daynumber-' + monthIndex + '-' + $index + ' ' + month.key + '-' + cell.number
                      "
                      [class.lumora-from-to-date-selection]="isEnd"
                      [tabIndex]="cell.day === tabStop ? 0 : -1"
                      [attr.data-day]="cell.day"
                      [attr.aria-label]="cell.number + ' ' + month.spoken"
                      [attr.aria-pressed]="!!role"
                      [attr.aria-current]="cell.day === today ? 'date' : null"
                      [attr.aria-disabled]="cell.isOff || null"
                      (click)="cell.isOff || dayTapped.emit(cell.day)"
                      (focus)="tabStop = cell.day"
                      (keydown)="move($event, cell.day, $index)"
                    >
                      {{ cell.number }}
                    </button>
                  </td>
                } @else {
                  <td class="disabled"></td>
                }
              }
            </tr>
          }
        </tbody>
      </table>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    table {
      width: 100%;
      border-spacing: 0 2px;
      table-layout: fixed;
    }

    caption {
      padding: var(--space-3) var(--space-2) var(--space-1);
      font-weight: 600;
      text-align: left;
    }

    th {
      padding: 0;
      color: var(--ink-soft);
      /* Large letters, too, stay within a seventh of the page. */
      font-size: min(var(--text-xs), 4vw);
      font-weight: 400;
    }

    td {
      padding: 0;
    }

    [data-role='within'] {
      background: var(--brand-soft);
    }

    [data-role='from']:not(:last-child) {
      background: linear-gradient(to right, transparent 50%, var(--brand-soft) 50%);
    }

    [data-role='to']:not(:first-child) {
      background: linear-gradient(to left, transparent 50%, var(--brand-soft) 50%);
    }

    button {
      display: block;
      width: min(100%, var(--touch));
      aspect-ratio: 1;
      margin: auto;
      padding: 0;
      border: 0;
      border-radius: 50%;
      outline-offset: 0;
      background: none;
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
      cursor: pointer;
    }

    [aria-current] {
      box-shadow: inset 0 0 0 1px var(--action);
      color: var(--action);
      font-weight: 600;
    }

    [aria-disabled] {
      opacity: 0.35;
      cursor: default;
    }

    .lumora-from-to-date-selection {
      background: var(--action);
      color: var(--on-action);
      font-weight: 600;
    }
  `,
})
export class Months implements OnChanges {
  /**
   * Each has to equal what `monthOf` gives for its days, or `cellOf` leaves that table blank.
   */
  @Input({ required: true }) months!: readonly Day[];
  @Input({ required: true }) names!: Names;
  /**
   * Read while drawing, so a new offer has to come as a new object; a change inside the old one
   * wouldn't redraw the cells.
   */
  @Input({ required: true }) offer!: Offer;
  /** Monday is 0. */
  @Input({ required: true }) firstWeekday!: number;
  /** Begins the test classes of the days. */
  @Input({ required: true }) hook!: string;
  @Input() range?: Range;
  /** A day that is offered. */
  @Output() readonly dayTapped = new EventEmitter<Day>();

  protected readonly today = today();
  /**
   * The template reaches members of the class, not imports.
   */
  protected readonly roleOf = roleOf;
  /**
   * Kept between changes, so that a check of the view doesn't work out the days anew.
   */
  protected drawn: ReturnType<Months['draw']>[] = [];
  protected weekdays: string[] = [];
  /**
   * The day whose button has `tabIndex` 0, while the others have -1.
   */
  protected tabStop?: Day;
  /**
   * `move` searches in here, so that it can't land in another calendar on the page.
   */
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  ngOnChanges(): void {
    const { weekdays } = this.names;
    // With 6 for Sunday, the first slice gives Sunday and the second Monday to Saturday; with 0
    // the order stays.
    this.weekdays = [...weekdays.slice(this.firstWeekday), ...weekdays.slice(0, this.firstWeekday)];
    this.drawn = this.months.map((month) => this.draw(month));
    // The day that last had the focus goes before the start of the range, but either counts only
    // while its month is shown.
    const shown = [this.tabStop, this.range?.from].find((day) => day && this.months.includes(monthOf(day)));
    // Otherwise the first day on offer takes the stop. If none is, the first month's own day does,
    // so that the tab key still gets into the grid.
    this.tabStop =
      shown ??
      this.drawn.flatMap(({ weeks }) => weeks.flat()).find((cell) => cell && !cell.isOff)?.day ??
      this.months[0];
  }

  /**
   * Days that aren't offered take the focus as well, since they are only `aria-disabled`; just
   * their tap is refused.
   */
  protected move(event: KeyboardEvent, day: Day, place: number): void {
    // Keys without an entry, such as Enter, Space and Tab, keep what the browser does with them.
    const next = moves[event.key]?.(day, place);
    if (!next) return;
    // Stops the page from scrolling, even where the search below finds no button.
    event.preventDefault();
    // Focusing also runs the button's focus handler, which moves `tabStop` along.
    this.host.querySelector<HTMLElement>(`[data-day="${next}"]`)?.focus();
  }

  private draw(first: Day) {
    const [index, year] = [monthIndexOf(first), yearOf(first)];
    // A list of names that is too short gives an empty name rather than "undefined" in the title.
    const name = this.names.months[index] ?? '';
    // Days of the neighbouring months become blanks. If a month begins on a Thursday and weeks on
    // Monday, its first row opens with three.
    const cellOf = (day: Day) =>
      monthOf(day) === first
        ? { day, number: dayNumberOf(day), isOff: !isOffered(day, this.offer) }
        : undefined;
    // For "March" in 2027 the key is "March-2027", and the 15th gets the class "March-2027-15".
    // Where no spoken name is given, the shown one is read out.
    return {
      first,
      title: `${name} ${year}`,
      key: `${name}-${year}`,
      spoken: `${this.names.spokenMonths[index] ?? name} ${year}`,
      weeks: weeksOf(first, this.firstWeekday).map((week) => week.map(cellOf)),
    };
  }
}
