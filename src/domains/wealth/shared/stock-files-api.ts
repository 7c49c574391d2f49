/*
 * Fetches spreadsheets from the bank and hands them to the phone under the name that the caller
 * gives. The two downloads differ in their service and query, and both end in `saved`.
 */
import { Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Request } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import { saveFile } from './save-file';

/** Shares and orders as spreadsheets. */
@Injectable({ providedIn: 'root' })
export class StockFilesApi extends ApiBase {
  /** Answers once the phone has the file. */
  downloadStkHoldingExcel(
    selectedAccountIndex: string,
    selectedMarketIndex: string,
    fileName: string,
  ): Observable<'success'> {
    const query = { selectedAccountIndex, selectedMarketIndex };
    return this.saved(this.bank.readFile('ebrokerage/getStockHoldingsExcel', { query }), fileName);
  }

  downloadStockHistoryExcel(
    query: Omit<
      Request<'ebrokerage/getStockHistroyExcel'>['query'],
      'dateRangeSelected' | 'selectedDateRangeIndex'
    >,
    fileName: string,
  ): Observable<'success'> {
    // Spread after the caller's query, so that these two win. The type of the parameter leaves
    // them out, as callers have no say in them.
    const range = { dateRangeSelected: false, selectedDateRangeIndex: '' };
    return this.saved(
      this.bank.readFile('ebrokerage/getStockHistroyExcel', { query: { ...query, ...range } }),
      fileName,
    );
  }

  /**
   * Saving happens inside the stream: nothing is saved until somebody subscribes, and where
   * reading fails, the error passes on without a file or a 'success'.
   */
  private saved(file$: Observable<Blob>, fileName: string): Observable<'success'> {
    return file$.pipe(
      map((file) => {
        saveFile(file, fileName);
        return 'success' as const;
      }),
    );
  }
}
