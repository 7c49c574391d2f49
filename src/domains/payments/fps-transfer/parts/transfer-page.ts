import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { fpsTransferRoad } from '../road';

/** The frame of each screen: red when the money is a gift. */
@Component({
  selector: 'transfer-page',
  imports: [controls],
  template: `
    <zorv-page [class.angbao]="state.isAngbao">
      @if (title) {
        <page-header [title]="title" (back)="back.emit()" />
      }
      <ng-content />
    </zorv-page>
  `,
  styles: `
    .angbao {
      --action: var(--bad);
      --action-pressed: var(--bad);
      --brand-soft: var(--bad-soft);
      --ground: var(--bad-soft);
    }

    .angbao > page-header {
      --paper: var(--bad);
      color: var(--on-action);
    }
  `,
})
export class TransferPage {
  protected readonly state = fpsTransferRoad.state;
  /** Without one, there is no way back. */
  @Input() title = '';
  @Output() readonly back = new EventEmitter<void>();
}
