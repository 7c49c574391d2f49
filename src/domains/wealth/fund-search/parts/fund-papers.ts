import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { FundPapers as Papers } from '../../shared/fund-papers';
import { loadTexts } from '../texts';

/** What the bank has to say to all who buy funds, each in a document of its own. */
@Component({
  selector: 'fund-papers',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_Documents">
        @for (paper of texts.Documents.slice(first, last); track paper.url) {
          <button type="button" list-row icon="document" (click)="openPDF(paper)">{{ paper.title }}</button>
        }
      </card-section>
    }
  `,
})
export class FundPapers {
  private readonly papers = inject(Papers);
  protected readonly texts$ = loadTexts('FundSearchBeforeWeStartComponent');
  /** Of the list, where not all are wanted. */
  @Input() first = 0;
  @Input() last?: number;

  protected openPDF({ title, url }: { readonly title: string; readonly url: string }): void {
    this.papers.open({ docTitle: title, docUrl: url });
  }
}
