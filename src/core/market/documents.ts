import { Injectable } from '@angular/core';
import { map, type Observable, shareReplay, tap } from 'rxjs';
import { json, send } from '#core/calls/request';
import { Lasts } from '#core/session/lasts';

export type Document = Readonly<Record<string, unknown>>;

/** The market's documents: each is fetched once, and answers at once from then on. */
@Injectable({ providedIn: 'root' })
export class Documents {
  @Lasts('page') private readonly requests = new Map<string, Observable<Document>>();
  @Lasts('page') private readonly loaded = new Map<string, Document>();

  /** Fails with a `CallFailure`; the next caller then makes a new request. */
  load(server: string, ...path: string[]): Observable<Document> {
    const address = [server, ...path].join('/');
    const request =
      this.requests.get(address) ??
      send({ method: 'GET', server, path, read: json<Document> }).pipe(
        map((document) => document ?? {}),
        tap((document) => this.loaded.set(address, document)),
        shareReplay(1),
      );
    this.requests.set(address, request);
    return request;
  }

  /** Nothing when the document is not there yet. */
  peek(server: string, ...path: string[]): Document | undefined {
    return this.loaded.get([server, ...path].join('/'));
  }
}
