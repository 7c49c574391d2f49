import { Component, Input } from '@angular/core';
import { showDay } from '#base/days';
import type { BonusProgram } from '../debit-rewards';

/** What a bonus programme gives, and until when. */
@Component({
  selector: 'program-row',
  template: `
    {{ program.bonusProgramDescription }}
    @if (program.bonusProgramEndDate) {
      <small>{{ validity }} {{ showDay(program.bonusProgramEndDate, 'DD.MM.YYYY') }}</small>
    }
  `,
})
export class ProgramRow {
  protected readonly showDay = showDay;
  @Input({ required: true }) program!: BonusProgram;
  /** The words before the day. */
  @Input({ required: true }) validity!: string;
}
