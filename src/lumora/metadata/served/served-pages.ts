import { inject, Injectable } from '@angular/core';
import { catchError, defer, forkJoin, map, type Observable, of, shareReplay, switchMap, timeout } from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { publicPath } from '#core/app/addresses';
import { json, send } from '#core/calls/request';
import type { PageDocument } from '#core/domains/page';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';

/** The pages, and what they share. */
const files = {
  SL_LAZY_PRELOAD: `${publicPath}metadata/preload.json`,
  SL_LAZY_SHARED: `${publicPath}metadata/shared.json`,
};

/** Milliseconds that a page waits to learn whether the bank has one in its place. */
const patience = 10_000;

/**
 * The pages that the bank serves. Its files are asked for once, with the first page; a market that has none says so in
 * its rules, and nothing is asked.
 */
@Injectable({ providedIn: 'root' })
export class ServedPages {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('MS');

  private readonly schema = defer(() => this.open()).pipe(shareReplay(1));

  /** Whether the bank serves any. */
  readonly areThere = this.schema.pipe(map(Boolean));

  /** Nothing when the bank has no such page. Never fails: the app has its own. */
  page(id: string): Observable<PageDocument | undefined> {
    return this.schema.pipe(
      map((pageOf) => pageOf?.(id)),
      catchError((error: unknown) => {
        this.logger.error('getPreparedMeta()', id, String(error));
        return of(undefined);
      }),
    );
  }

  private open() {
    if (this.common.getLumoraProperty('defaultSchemaStrategy', false) === true) return of(undefined);
    return this.fetch('SL_LAZY_PRELOAD').pipe(
      switchMap((preload) => forkJoin([of(preload), this.fetch('SL_LAZY_SHARED')])),
      switchMap(async (found) => {
        const { openSchema } = await import('./schema');
        return openSchema(found, (what) => this.logger.error('getPreparedMeta()', what));
      }),
      timeout(patience),
      catchError((error: unknown) => {
        this.logger.info('default load strategy', String(error));
        return of(undefined);
      }),
    );
  }

  private fetch(file: keyof typeof files): Observable<unknown> {
    // In a web view of its own the phone has the files, and takes such requests for its own.
    const headers = this.store.getValue('isWKbinary') ? { isLocal: 'true' } : undefined;
    return send({ method: 'GET', server: files[file], path: [], headers, read: json });
  }
}
