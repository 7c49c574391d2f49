/*
 * Edits the first day, rhythm and end of a transfer on copies taken from the shared state. Saving
 * writes them back together, while going back drops them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { addDays, addMonths, type Day } from '#base/days';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { PayDate } from '../../shared/pay-date';
import { TransferPage } from '../parts/transfer-page';
import { fpsTransferRoad } from '../road';
import { loadTexts, type Texts } from '../texts';
import type { Recurrence } from '../transfers';

/**
 * Both the type below and the options of the list come from this tuple, so a new rhythm needs a
 * text and a step of its own. "once" exists only on this page: the state keeps it as no
 * recurrence.
 */
const rhythms = ['once', 'weekly', 'monthly'] as const;
type Rhythm = (typeof rhythms)[number];

/** How a payment repeats. Nothing counts until the customer saves it. */
@Component({
  selector: 'repeat-transfer',
  imports: [AsyncPipe, controls, PayDate, TransferPage],
  template: `
    @if (texts$ | async; as texts) {
      <transfer-page [title]="texts.Hdr_Repeat" (back)="goBack()">
        <main class="page-body">
          <zorv-custom-select
            [desc]="texts.Lbl_Frequency"
            [options]="optionsIn(texts)"
            [chosen]="selectedFreq"
            (newValue)="selectedFreq = $event"
          />
          <pay-date [label]="texts.Lbl_First" [(day)]="transferDate" />
          @if (selectedFreq !== 'once') {
            <zorv-switch
              [toggleSwitchLabel]="texts.Lbl_Ends"
              [toggleState]="hasEnd"
              (toggleOutPut)="hasEnd = $event.switchState"
            />
            @if (hasEnd) {
              <pay-date
                [label]="texts.Lbl_Last"
                [first]="second"
                [last]="latest"
                [day]="lastDay"
                (dayChange)="untilDate = $event"
              />
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Save" (onTapEmitter)="save()" />
        </div>
      </transfer-page>
    }
  `,
})
export class RepeatTransfer {
  private readonly animation = inject(AnimationService);
  private readonly state = fpsTransferRoad.state;

  readonly texts$ = loadTexts('FPS_Recurring');
  selectedFreq: Rhythm = this.state.recurrence?.frequency ?? 'once';
  transferDate: Day = this.state.transferDate;
  hasEnd = this.state.recurrence?.untilDate !== undefined;
  /**
   * Has a value even without an end, so that turning the switch on proposes a day six months after
   * the first. It needs the first day, so it must be initialised after it.
   */
  untilDate: Day = this.state.recurrence?.untilDate ?? addMonths(this.transferDate, 6);

  /**
   * The earliest end that can be chosen. From 1 March it is 8 March for weekly and 1 April for
   * monthly.
   */
  get second(): Day {
    return this.selectedFreq === 'weekly' ? addDays(this.transferDate, 7) : addMonths(this.transferDate, 1);
  }

  /**
   * An end can be picked up to 60 months, or five years, after the first day.
   */
  get latest(): Day {
    return addMonths(this.transferDate, 60);
  }

  /** It can't end before it has repeated, whenever it begins. */
  get lastDay(): Day {
    // The chosen end is raised for display and saving but not overwritten. Monthly from 10 June
    // with an end on 1 July gives 10 July, and an earlier first day brings 1 July back.
    return this.untilDate < this.second ? this.second : this.untilDate;
  }

  optionsIn({ frequencies }: Texts['FPS_Recurring']) {
    return rhythms.map((value) => ({ value, label: frequencies[value] }));
  }

  save(): void {
    // The end is taken from the corrected day, not from the field of the same name, which may lie
    // too early.
    const { selectedFreq: frequency, transferDate, hasEnd, lastDay: untilDate } = this;
    const recurrence: Recurrence | undefined =
      frequency === 'once' ? undefined : { frequency, ...(hasEnd && { untilDate }) };
    // For "once" the undefined recurrence is written too, which removes one that was saved before.
    Object.assign(this.state, { recurrence, transferDate });
    this.goBack();
  }

  goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
