/*
 * Shows a card with one button for each paper it is given, under a title from the loaded texts.
 * The parent supplies the papers, and a tap passes the tapped one on to the shared FundPapers
 * reader.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { FundPapers } from '../../shared/fund-papers';
import type { FundDocument } from '../../shared/fund-records';
import { loadTexts } from '../texts';

/** What the bank has to say to all who buy funds, each in a document of its own. */
@Component({
  selector: 'general-papers',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_Documents">
        @for (paper of papers; track paper.url) {
          <button type="button" list-row icon="document" (click)="openPDF(paper)">{{ paper.title }}</button>
        }
      </card-section>
    }
  `,
})
export class GeneralPapers {
  private readonly reader = inject(FundPapers);
  protected readonly texts$ = loadTexts('FundSearchBeforeWeStartComponent');
  /**
   * Rows are tracked by url, so two papers in one list need different urls.
   */
  @Input({ required: true }) papers!: readonly FundDocument[];

  protected openPDF(paper: FundDocument): void {
    this.reader.open(paper);
  }
}
