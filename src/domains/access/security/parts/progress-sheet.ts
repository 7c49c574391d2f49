import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';

/** Covers the screen while something goes on that the customer can't stop. */
@Component({
  selector: 'progress-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="status" [displayHeader]="false" [clickOutsideToClose]="false">
      <task-progress [texts]="{ busy: text }" />
    </zorv-bottomsheet>
  `,
})
export class ProgressSheet {
  @Input() status = false;
  @Input({ required: true }) text!: string;
}
