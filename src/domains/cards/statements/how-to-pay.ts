/*
 * Shows a bottom sheet with one button per payment channel and opens the tapped channel's link
 * through CommonService. The parent owns the open state: it sets isOpen and has to clear it when
 * closed emits.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { loadTexts } from './texts';

/** The ways to pay a card outside of the app. */
@Component({
  selector: 'how-to-pay',
  imports: [AsyncPipe, controls],
  template: `
    <zorv-bottomsheet [status]="isOpen" (resetContent)="closed.emit()">
      @if (texts$ | async; as texts) {
        <h2>{{ texts.Txt_HowToPayHeading }}</h2>
        <p>{{ texts.Txt_HowToPayDesc }}</p>
        <div>
          @for (channel of texts.GroupList; track channel.link) {
            <button type="button" list-row (click)="GotoWebsite(channel.link)">{{ channel.label }}</button>
          }
        </div>
      }
    </zorv-bottomsheet>
  `,
})
export class HowToPay {
  private readonly common = inject(CommonService);

  readonly texts$ = loadTexts('PaymentOption100');
  @Input() isOpen = false;
  @Output() readonly closed = new EventEmitter<void>();

  GotoWebsite(link: string): void {
    this.common.openInBrowser(link);
  }
}
