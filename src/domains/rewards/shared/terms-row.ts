import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { SharedService } from '#core/market/shared-service';
import { AppStore } from '#core/stores/app-store';

type Redeeming = 'pointsTransfer' | 'convertToCash';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** These terms are at an address of their own. All others are among the app's documents. */
    externalPDFRule?: Readonly<Partial<Record<Redeeming, boolean>>>;
  }
}

interface Terms {
  /** Heading of the viewer. */
  readonly Dynamic_Hdr: string;
  readonly Txt_PDF_URL: string;
  readonly Txt_PDF_ExternalURL: string;
}

/** Opens the terms to which the customer agrees by going on. */
@Component({
  selector: 'terms-row',
  imports: [controls],
  template: `
    <div class="card">
      <button type="button" list-row icon="document" (click)="open()">{{ name }}</button>
    </div>
  `,
})
export class TermsRow {
  private readonly shared = inject(SharedService);
  private readonly store = inject(AppStore);
  @Input({ required: true }) name!: string;
  @Input({ required: true }) of!: Redeeming;
  @Input({ required: true }) terms!: Terms | null;
  @Output() readonly opened = new EventEmitter<void>();

  protected open(): void {
    if (!this.terms) return;
    const { externalPDFRule } = this.store.getGlobalConfig().functionsEligible;
    this.shared.pdfReader({ ...this.terms, isExternalURLEnabled: externalPDFRule?.[this.of] === true });
    this.opened.emit();
  }
}
