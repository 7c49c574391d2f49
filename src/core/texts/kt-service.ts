import { inject, Injectable } from '@angular/core';
import { ContentService } from './content-service';
import type { Document } from '#core/market/documents';
import { memberAt } from '#base/member-at';

/** Texts that providers read by page and key, each with a fallback of its own. */
@Injectable({ providedIn: 'root' })
export class KtService {
  private readonly content = inject(ContentService);

  readonly ukhelpContents = () => this.content.getPages('ukhelp');
  readonly getCFCAEnrollmentContents = () => this.content.getPages('cfcaenrollment');
  readonly getDebitCardConetents = () => this.content.getPages('debitcard');
  readonly twReportContents = () => this.content.getPages('twreport');
  readonly getPinResetContents = () => this.content.getPages('pinreset');
  readonly getManageCardsContents = () => this.content.getPages('managecards');
  readonly getSupplementaryCardContents = () => this.content.getPages('supplementarycard');
  readonly getAccLinkageContents = () => this.content.getPages('acctlinkage');
  readonly getDBLimitContents = () => this.content.getPages('debitcardlimit');
  /** Its pages stand inside a page of the texts for signed-on customers. */
  readonly getCardActivationContents = () =>
    this.content.loadAndGetContents<Document>('postlogin', 'Card_Activation');

  getContentValue(pages: Document | undefined, page: string, key: string, fallback: string): string {
    const text = memberAt(pages?.[page], key);
    return typeof text === 'string' ? text : fallback;
  }
}
