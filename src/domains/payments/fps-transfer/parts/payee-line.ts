import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { shownNumber } from '../proxies';
import { loadTexts } from '../texts';
import type { Payee } from '../transfers';

/** Who gets the money, and by what he is known. */
@Component({
  selector: 'payee-line',
  imports: [AsyncPipe, controls],
  template: `
    <zorv-label-value [labelValue]="label" [contentValue]="payee.accountName" />
    <small>{{ (kinds$ | async)?.[payee.regType] }} | {{ shownNumber(payee) }}</small>
  `,
  styles: `
    small {
      padding-bottom: var(--space-2);
      overflow-wrap: anywhere;
    }
  `,
})
export class PayeeLine {
  protected readonly kinds$ = loadTexts('ProxyKinds');
  protected readonly shownNumber = shownNumber;
  @Input({ required: true }) payee!: Payee;
  @Input({ required: true }) label!: string;
}
