/*
 * Passes the address to `send` as the server with no path segments, so it goes out unencoded, and
 * delivers the body as a `Blob`.
 */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { type HeaderSet, send } from './request';

/** Fetches files by their whole address. */
@Injectable({ providedIn: 'root' })
export class RestClient {
  /** Fails with a `CallFailure`. */
  get(
    address: string,
    { headers }: { readonly responseType: 'blob'; readonly headers?: HeaderSet },
  ): Observable<Blob> {
    return send({
      method: 'GET',
      server: address,
      path: [],
      headers,
      read: (response) => response.blob(),
    });
  }
}
