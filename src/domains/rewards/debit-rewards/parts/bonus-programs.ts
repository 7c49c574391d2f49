/*
 * Shows the bonus programmes of one card under two tabs, and offers to add more where the bank
 * allows it. Tapping a tab only emits its id; the list changes when the parent hands that id back
 * as `activeTab`. Adding works the same way: the parent opens the screen for it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { map } from 'rxjs';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import type { BonusProgramsData } from '../debit-rewards';
import { loadTexts } from '../texts';
import { ProgramRow } from './program-row';

/**
 * Serves as the id of a toggle button, as the event's value and as the parent's state, so the
 * three can't differ.
 */
export type ProgramsTab = 'active' | 'past';

/**
 * Narrows the id, so that what the toggle hands back can be emitted as a `ProgramsTab`.
 */
interface Tab extends ToggleButton {
  readonly id: ProgramsTab;
}

/** The bonus programmes of a card: those in which it is, and those that have ended. */
@Component({
  selector: 'bonusprograms',
  imports: [AsyncPipe, controls, ProgramRow],
  template: `
    @if (texts$ | async; as texts) {
      @let allowed = bonusProgramsData.newBonusProgram.maxAllowedCategories;
      <h2>{{ texts.Txt_ActiveProgram_BonusProgram }}</h2>
      <zorv-button-toggle
        [attr.aria-label]="texts.Lbl_Programs"
        [buttonList]="(tabs$ | async) ?? []"
        (selectedOptionBtn)="switchTabEmitter.emit($event.id)"
      />
      @if (activeTab === 'past') {
        @if (bonusProgramsData.inactiveBonusPrograms.length) {
          <p>{{ texts.Txt_ActiveProgram_ViewBonusText }}</p>
        }
        <div class="card">
          @for (program of bonusProgramsData.inactiveBonusPrograms; track program.bonusProgramCode) {
            <div list-row>
              <program-row [program]="program" [validity]="texts.Txt_AddBonusProgram_Validity" />
            </div>
          } @empty {
            <p class="empty-list">{{ texts.Txt_NoPast }}</p>
          }
        </div>
      } @else {
        @if (bonusProgramsData.activeBonusPrograms.length) {
          <div class="card">
            @for (program of bonusProgramsData.activeBonusPrograms; track program.bonusProgramCode) {
              <div list-row icon="star">
                <program-row [program]="program" [validity]="texts.Txt_AddBonusProgram_Validity" />
              </div>
            }
          </div>
        } @else {
          <div class="page-message card">
            <line-icon class="picture" name="star" />
            <p>{{ allowed ? texts.Txt_ActiveProgram_AddBonusText : texts.Txt_NoActive }}</p>
            @if (allowed) {
              <zorv-button
                [text]="texts.Btn_ActiveProgram_AddBonusOffer"
                (onTapEmitter)="addProgramEmitter.emit()"
              />
            }
          </div>
        }
        @if (allowed) {
          <div class="card">
            <button type="button" list-row icon="offer" (click)="addProgramEmitter.emit()">
              {{ allowed }}
              {{ allowed === 1 ? texts.Txt_AddBonusProgram_Text1 : texts.Txt_AddBonusProgram_Text2 }}
            </button>
          </div>
        }
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class BonusPrograms {
  /**
   * Has to stay above `tabs$`: fields are initialised in order, and that one reads this one.
   */
  protected readonly texts$ = loadTexts('DebitRewards');
  /**
   * The preselected tab matches the 'active' with which the card screen starts; changing one calls
   * for changing the other.
   */
  protected readonly tabs$ = this.texts$.pipe(
    map((texts): readonly Tab[] => [
      { id: 'active', label: texts.Lbl_Active, selected: true },
      { id: 'past', label: texts.Lbl_Past },
    ]),
  );

  /**
   * A `maxAllowedCategories` of 0 hides every way to add. With 1, the row has the first of the two
   * wordings, with 2 or more the second. Without active programmes, a limit above 0 brings both
   * the large button and the row.
   */
  @Input({ required: true }) bonusProgramsData!: BonusProgramsData;
  /**
   * Owned by the parent. Only 'past' shows the ended programmes; the other value leads to the
   * active ones.
   */
  @Input({ required: true }) activeTab!: ProgramsTab;
  @Output() readonly switchTabEmitter = new EventEmitter<ProgramsTab>();
  /** The customer wants to add some. */
  @Output() readonly addProgramEmitter = new EventEmitter<void>();
}
