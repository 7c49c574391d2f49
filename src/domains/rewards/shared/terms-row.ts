import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { SharedService } from '#core/market/shared-service';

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
  @Input({ required: true }) name!: string;
  @Input({ required: true }) address!: string;
  @Output() readonly opened = new EventEmitter<void>();

  protected open(): void {
    this.shared.pdfReader({
      Dynamic_Hdr: this.name,
      Txt_PDF_ExternalURL: this.address,
      isExternalURLEnabled: true,
    });
    this.opened.emit();
  }
}
