/*
 * Asks until which day an order for a bond stays open and whether it also counts at night. The day
 * and the night setting belong to the parent: the component shows what it is given, emits what the
 * customer picks, and shows the new choice once the parent has bound it again. Its own state is
 * just which of the two sheets is open, and the calendar options worked out from the inputs. The
 * side decides the wording about the night, and nothing is rendered until the texts and both
 * market pages have arrived.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, type OnChanges, Output } from '@angular/core';
import type { Day } from '#base/days';
import { controls } from '#core/controls/controls';
import { showBondDay } from './bond-days';
import { loadBondOrderTexts } from './bond-order-texts';
import type { BondSide } from './bond-limits';
import { calendarOf } from './calendar-options';
import { DatePicker } from './date-picker';

/** Until when an order for a bond waits for its price, and whether the bank also deals with it at night. */
@Component({
  selector: 'bond-duration',
  imports: [AsyncPipe, controls, DatePicker],
  template: `
    @let texts = texts$ | async;
    @let buying = buying$ | async;
    @let dealing = dealing$ | async;
    @if (texts && buying && dealing) {
      @let night =
        side === 'BUY'
          ? dealing.Txt_eBondsInpBuy_Drawer_IncNightOrd
          : dealing.Txt_eBondsInpSell_Drawer_IncNightOrd;
      <div class="card">
        <button type="button" list-row icon="calendar" (click)="isCalendarOpen = true">
          <small>{{ texts.Lbl_GoodTill }}</small>
          {{ day ? showBondDay(day) : texts.Txt_Later }}
        </button>
        <div class="night">
          <zorv-switch
            [toggleSwitchLabel]="night"
            [toggleState]="isNightOrder ?? false"
            (toggleOutPut)="isNightOrderChange.emit($event.switchState)"
          />
          <button
            type="button"
            class="icon-button"
            aria-haspopup="dialog"
            [attr.aria-label]="texts.Lbl_AboutNight"
            (click)="isExplained = true"
          >
            <line-icon name="info" />
          </button>
          <small>{{
            isNightOrder === undefined
              ? texts.Txt_NightUntold
              : isNightOrder
                ? texts.Txt_NightOn
                : texts.Txt_NightOff
          }}</small>
        </div>
      </div>
      <zorv-bottomsheet [status]="isCalendarOpen" (resetContent)="isCalendarOpen = false">
        <h2>{{ texts.Lbl_GoodTill }}</h2>
        <date-picker [options]="calendar" (selectedDate)="choose($event)" />
      </zorv-bottomsheet>
      <question-sheet
        [status]="isExplained"
        [title]="night"
        [text]="
          side === 'BUY'
            ? (buying.Txt_eBondsInpBuy_Drawer_IncNightOrd_On_Desc | safeMarkup: 'content')
            : dealing.Txt_eBondsInpSell_Drawer_IncNightOrd_On_Desc
        "
        [noText]="texts.Btn_Close"
        (no)="isExplained = false"
      />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .night {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      border-top: var(--hairline) solid var(--line);
    }

    zorv-switch {
      flex: 1;
    }

    .night > small {
      flex-basis: 100%;
      padding-block-end: var(--space-3);
      color: var(--ink-soft);
    }

    /* In front of the switch, which stands at the right of every card. */
    .icon-button {
      order: -1;
      margin-inline-start: calc(-1 * var(--space-3));
    }
  `,
})
export class BondDuration implements OnChanges {
  protected readonly texts$ = loadBondOrderTexts('duration');
  protected readonly buying$ = loadBondOrderTexts('ebondsInputBuyContent');
  protected readonly dealing$ = loadBondOrderTexts('eBondsBuySell_100');
  protected readonly showBondDay = showBondDay;
  protected isCalendarOpen = false;
  protected isExplained = false;
  /**
   * Holds the place until the inputs are there. The first ngOnChanges replaces it before the
   * template is rendered.
   */
  protected calendar = calendarOf([]);

  @Input({ required: true }) side!: BondSide;
  @Input({ required: true }) offered!: readonly Day[];
  /** Empty: the later day until which the order waits already. */
  @Input({ required: true }) day!: Day;
  /** Missing: nobody has said so yet. */
  @Input({ required: true }) isNightOrder?: boolean;
  /**
   * Carries a day picked in the calendar; closing the sheet without picking one emits nothing.
   */
  @Output() readonly dayChange = new EventEmitter<Day>();
  /**
   * As long as nobody has said anything, the switch stands at off while the line below it says
   * that the choice is open. The first use of the switch turns that into a plain yes or no.
   */
  @Output() readonly isNightOrderChange = new EventEmitter<boolean>();

  ngOnChanges(): void {
    // The options need the offered days and the chosen one together, so they are made here, where
    // Angular has set all the inputs, and not in a setter that could run before the other input is
    // there. Kept in a field, they remain the same object for the date picker until an input
    // changes. Days added to the same array in place go unnoticed; the parent has to bind a new
    // one.
    this.calendar = calendarOf(this.offered, this.day);
  }

  protected choose(day: Day): void {
    // Picking a day is also the way out of the sheet, so there is no button to confirm it. The day
    // itself isn't set here: the button shows the old one until the parent answers.
    this.isCalendarOpen = false;
    this.dayChange.emit(day);
  }
}
