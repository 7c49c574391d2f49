import { inject, Injectable } from '@angular/core';
import { map, type Observable, switchMap } from 'rxjs';
import { trusted } from '#base/addresses';
import { BridgeService } from '#core/bridge/bridge-service';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { type TransactionItem, withViewed } from './items';
import type { Texts } from './texts';
import { TransactionCornerAPIService } from './transaction-corner-api-service';

/** The phone shows the paper at once: no note before it, and no word on permissions. */
const unasked = ['', '', '', '', '', '', '', ''] as const;

export const documentTitle = (item: TransactionItem, index: number, texts: Texts): string =>
  item.documentDetails?.[index]?.documentDescription || texts.TC_Txt_DefaultDocumentName;

/**
 * What there is to read: the documents of an order, and papers that hold for all orders of a kind. The bank has those
 * in the market's languages.
 */
@Injectable({ providedIn: 'root' })
export class OrderPapers {
  private readonly common = inject(CommonService);
  private readonly servers = inject(ServiceConfigService);
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly phone = inject(BridgeService);

  /** The phone shows the document, which from then on counts as read: the order comes back with that. */
  readDocument(item: TransactionItem, index: number, texts: Texts): Observable<TransactionItem> {
    const pdfHeaderLabel = documentTitle(item, index, texts);
    const description = { pdfHeaderLabel, pdfFileName: `${pdfHeaderLabel}.pdf` };
    return this.calls.getDocument(item, index).pipe(
      switchMap((pdf) => this.phone.r47GetpdfStatment(pdf, description)),
      map(() => withViewed(item, index)),
    );
  }

  openDisclaimerPDF(index: number, { Txt_Disclaimer_keys, Txt_Disclaimer_titles }: Texts): void {
    this.open(Txt_Disclaimer_keys[index], Txt_Disclaimer_titles[index]);
  }

  openTerms({ Txt_Terms_key, Lnk_Terms }: Texts): void {
    this.open(Txt_Terms_key, Lnk_Terms);
  }

  private open(key: string | undefined, docTitle = ''): void {
    if (!key) return;
    const name = `${key.replaceAll(' ', '_')}_${this.common.getCurrentLocale()}.pdf`;
    // The phone knows no page to which an address could be relative.
    const docUrl = trusted(`${this.servers.getApiServerUrl()}/QVRWEB/QVJ/transactioncorner/${name}`);
    this.phone.showEcdPdf(
      docTitle,
      docUrl,
      docTitle,
      'Done',
      ...unasked,
      () => {},
      () => {},
    );
  }
}
