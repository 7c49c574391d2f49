import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type { Bank, Consent, ConsentResult } from './consents';

interface Request {
  /** Code of the bank that the customer wants to link again. */
  readonly wanted?: string;
  /** Codes of the banks that are linked already. */
  readonly linked?: readonly string[];
  readonly bank?: Bank;
  /** That bank's consent, if he renews one. */
  readonly renewed?: Consent;
  readonly hasAgreed?: boolean;
  /** Name of the bank at which he has to answer. */
  readonly awaited?: string;
  readonly result?: ConsentResult;
}

/** What the customer is about to ask another bank for. Each request begins anew, with terms that he has not accepted. */
@Injectable({ providedIn: 'root' })
export class BankRequest extends PageRoad<Request> {
  constructor() {
    super(() => ({}));
  }
}
