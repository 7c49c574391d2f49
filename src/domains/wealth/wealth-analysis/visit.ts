import { Injectable } from '@angular/core';
import { Lasts } from '#core/session/lasts';

export const tabs = ['OVERVIEW', 'INVESTMENT', 'DEPOSIT', 'READINESS'] as const;

export type Tab = (typeof tabs)[number];

/** At what the customer looks. He finds it again when he comes back from where it has led him. */
@Injectable({ providedIn: 'root' })
export class AnalysisVisit {
  @Lasts('session') tab: Tab = 'OVERVIEW';
}
