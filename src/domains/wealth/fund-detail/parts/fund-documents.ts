/*
 * Lists a fund's documents as buttons, with one more for having them sent by e-mail. A click on a
 * document reports it to the tags and opens it through FundPapers. The button for e-mail sets
 * isSending, which shows the part that does the sending, and that part's closing event resets it.
 * Unless the page passes a list in sent, the mail covers just the fund on show.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { EmailDocuments } from '../../shared/email-documents';
import { AppStore } from '#core/stores/app-store';
import { FundPapers } from '../../shared/fund-papers';
import type { FundDocument, FundRecord } from '../../shared/fund-records';
import { fundTags } from '../tags';
import { loadTexts } from '../texts';

/** What there is to read of a fund. The bank sends it by e-mail, too. */
@Component({
  selector: 'fund-documents',
  imports: [AsyncPipe, controls, EmailDocuments],
  template: `
    @if (texts$ | async; as texts) {
      @for (document of fund.documents; track document.url) {
        <button type="button" list-row icon="document" (click)="openPDF(document)">
          {{ document.title }}
        </button>
      }
      @if (canSend) {
        <button type="button" list-row icon="email" (click)="openMail()">
          {{ texts.Link_FundDocument_SendToEmail }}
          @if (texts.Txt_PortfolioDocs_EmailMe; as note) {
            <small>{{ note }}</small>
          }
        </button>
      }
      <mutualfund-editable-email
        [showEmail]="isSending"
        [funds]="sent ?? [fund]"
        (sending)="tags.sendDocuments()"
        (refused)="tags.failToSend()"
        (closeEmailEmitter)="isSending = false"
      />
    }
  `,
})
export class FundDocuments {
  private readonly papers = inject(FundPapers);
  protected readonly tags = fundTags();
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  /**
   * Only an explicit false takes the button away. If the setting or the whole mutualFund entry is
   * missing, it shows. It is read once, when the component is made.
   */
  protected readonly canSend =
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.enableEmailAlert !== false;
  /**
   * Goes back to false through closeEmailEmitter, without which a second click on the button would
   * change nothing.
   */
  protected isSending = false;
  @Input({ required: true }) fund!: FundRecord;
  /** Whose documents go out by e-mail, if not only its own. */
  @Input() sent?: readonly Pick<FundRecord, 'fundCode' | 'fundName'>[];

  protected openMail(): void {
    this.tags.openMail(this.fund);
    this.isSending = true;
  }

  protected openPDF(document: FundDocument): void {
    this.tags.openDocument(this.fund, document.title);
    this.papers.open(document);
  }
}
