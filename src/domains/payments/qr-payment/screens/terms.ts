/*
 * Shows the shared scan terms under this domain's own header, once the texts have loaded, and
 * leads back to the enabling screen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { ScanTerms, scanTerms } from '../../shared/scan-terms';
import { steps } from '../road';
import { loadTexts } from '../texts';

/** What the customer agrees to when he switches it on. */
@Component({
  selector: 'qr-payment-terms',
  imports: [AsyncPipe, controls, ScanTerms],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Enable" (back)="goBack()" />
        <main class="page-body"><scan-terms [terms]="terms" /></main>
      </zorv-page>
    }
  `,
})
export class QrPaymentTerms {
  private readonly animation = inject(AnimationService);
  readonly texts$ = loadTexts('SnP_Enable_600');
  readonly terms = scanTerms();

  /**
   * Goes to a fixed address, whatever page came before, and replaces the current one, so that the
   * terms don't stay in the history behind the enabling screen.
   */
  goBack(): void {
    this.animation.routingService('backward', '', steps.enable, { replaceUrl: true });
  }
}
