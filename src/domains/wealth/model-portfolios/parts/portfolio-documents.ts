import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { closeOthers } from '../../shared/close-others';
import { EmailDocuments } from '../../shared/email-documents';
import { FundPapers } from '../../shared/fund-papers';
import type { FundDocument, FundRecord } from '../../shared/fund-records';
import { inPortfolio } from '../portfolio';
import { portfolioTags } from '../tags';
import { loadTexts } from '../texts';

/** What there is to read of each fund. The bank sends all of it by e-mail, too. */
@Component({
  selector: 'portfolio-documents',
  imports: [AsyncPipe, controls, EmailDocuments],
  template: `
    @let papersAt = address ?? (addresses$ | async)?.Ostrel_Fund_DocURL;
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (fund of funds; track fund.fundCode) {
          <details #papers [open]="funds.length === 1" (toggle)="turn(papers, fund)">
            <summary list-row>{{ fund.fundName }}</summary>
            @for (paper of fund.documents; track paper.url) {
              <button
                type="button"
                list-row
                icon="document"
                (click)="openPDF(inPortfolio(paper, fund, papersAt), fund)"
              >
                {{ paper.title }}
              </button>
            }
          </details>
        }
        @for (paper of terms; track paper.url) {
          <button type="button" list-row icon="document" (click)="openPDF(paper)">{{ paper.title }}</button>
        }
        <button type="button" list-row icon="email" (click)="sendByEmail()">
          {{ texts.Btn_Email }}
        </button>
      </div>
      <mutualfund-editable-email
        [showEmail]="isSending"
        [infoText]="(portfolio$ | async)?.Txt_EmailID_Disclaimer ?? ''"
        [funds]="sent ?? funds"
        (closeEmailEmitter)="isSending = false"
      />
    }
  `,
  styles: `
    details + * {
      border-top: var(--hairline) solid var(--line);
    }

    summary {
      font-weight: 600;
    }
  `,
})
export class PortfolioDocuments {
  private readonly fundPapers = inject(FundPapers);
  protected readonly tags = portfolioTags();
  protected readonly texts$ = loadTexts('portfolioDocuments');
  protected readonly addresses$ = loadTexts('pdfContent');
  protected readonly portfolio$ = loadTexts('eMFPortfolioTrade_220_krq');
  protected readonly inPortfolio = inPortfolio;
  protected isSending = false;
  @Input({ required: true }) funds!: readonly FundRecord[];
  /** Whose documents go out by e-mail, if not only theirs. */
  @Input() sent?: readonly Pick<FundRecord, 'fundCode' | 'fundName'>[];
  /** Where the papers of funds lie, if a page has an address of its own for them. */
  @Input() address?: string;
  /** Those of one fund show at a time. */
  @Input() opensOne = false;
  /** Of no single fund. */
  @Input() terms: readonly FundDocument[] = [];
  /** By the names of the fund and the document. */
  @Output() readonly opened = new EventEmitter<string>();
  /** He wants them by e-mail. */
  @Output() readonly mailed = new EventEmitter<void>();

  protected openPDF(paper: FundDocument, fund?: FundRecord): void {
    this.opened.emit(fund ? `${fund.fundName}:${paper.title}` : paper.title);
    this.fundPapers.open(paper);
  }

  protected turn(papers: HTMLDetailsElement, { fundName }: FundRecord): void {
    if (this.opensOne) closeOthers(papers);
    else if (!papers.open) this.tags.closeDocuments(fundName);
  }

  protected sendByEmail(): void {
    this.mailed.emit();
    this.tags.open('sendDocuments');
    this.isSending = true;
  }
}
