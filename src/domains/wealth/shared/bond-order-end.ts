import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondOrderPlaced } from './bond-records';
import { loadBondOrderTexts } from './bond-order-texts';
import { isWaiting, stageOf } from './bond-stages';

interface Words {
  readonly title: string;
  readonly text: string;
}

/** What has come of an order that the bank has taken. Until it says so, the order is under way. */
@Component({
  selector: 'bond-order-end',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @switch (placed.orderStatus ? stageOf(placed) : 'waits') {
        @case ('done') {
          <result-message [title]="done.title" [text]="done.text" />
        }
        @case ('waits') {
          <result-message
            [title]="waits.title"
            [text]="isForLater || isWaiting(placed) ? waits.text : texts.Txt_Unknown"
          />
        }
        @case ('over') {
          <result-message [hasFailed]="true" [title]="texts.Hdr_Over" [text]="texts.Txt_Over" />
        }
        @default {
          <result-message [isPending]="true" [title]="texts.Hdr_Unknown" [text]="texts.Txt_Unknown" />
        }
      }
    }
  `,
  styles: ':host { display: contents; }',
})
export class BondOrderEnd {
  protected readonly texts$ = loadBondOrderTexts('orderEnd');
  protected readonly isWaiting = isWaiting;
  protected readonly stageOf = stageOf;

  @Input({ required: true }) placed!: BondOrderPlaced;
  /** Of one that is carried out. */
  @Input({ required: true }) done!: Words;
  /** Of one that waits. */
  @Input({ required: true }) waits!: Words;
  /** Before he confirmed it, he heard that the bank deals with it later. */
  @Input({ required: true }) isForLater!: boolean;
}
