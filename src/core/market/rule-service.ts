import { inject, Injectable } from '@angular/core';
import { map, type Observable, of, tap } from 'rxjs';
import { ServiceConfigService } from '#core/calls/service-config';
import { PHONE } from '#core/device/phone';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig, type MarketRules, type Rules } from '#core/stores/global-config';
import { type Document, Documents } from './documents';

/** Feature rules by name. A domain declares those it reads, as it does with the keys of the stores. */
export interface FeatureRules {
  /** False keeps the log's lines on the phone. */
  serverLog: boolean;
}

/** The rules by which a market's app differs from another's. */
@Injectable({ providedIn: 'root' })
export class RuleService {
  private readonly documents = inject(Documents);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly store = inject(AppStore);
  private readonly phone = inject(PHONE);

  /** Empty until `load` is through. */
  @Lasts('page') featureRules: Rules = {};
  @Lasts('page') private areMissing = false;

  /** Start-up loads the market's rules once; the global configuration is made from them. */
  load(): Observable<void> {
    // What the phone says of itself holds even when there are no rules to be had.
    this.install({});
    return this.fetchRules();
  }

  /** Asks again for rules that have not come at the start. Fails while they can't be had. */
  catchUp(): Observable<void> {
    return this.areMissing ? this.fetchRules() : of(undefined);
  }

  private fetchRules(): Observable<void> {
    return this.fetch('common.json').pipe(
      tap({ next: () => (this.areMissing = false), error: () => (this.areMissing = true) }),
      map((rules: Partial<MarketRules>) => this.install(rules)),
    );
  }

  private install(rules: Partial<MarketRules>): void {
    this.featureRules = rules.featureRules ?? {};
    const isThick = this.phone !== undefined;
    const device = { isThick, isFromApp: isThick, hasFaceId: this.phone?.nativeValues.hasFaceId };
    this.store._setGlobalConfig(
      makeGlobalConfig({ ...rules, globalConfig: { ...rules.globalConfig, ...device } }),
    );
  }

  /** A further rules document, or the part of it under the rule key. Fails when it can't be had. */
  getRuleInfo(module: string, page: string, ruleKey: string, name: string): Observable<Document> {
    return this.fetch(module, page, `${name}.json`).pipe(
      map((document) => (ruleKey ? ((document[ruleKey] ?? {}) as Document) : document)),
    );
  }

  private fetch(...path: string[]): Observable<Document> {
    return this.documents.load(this.serviceConfig.config.ruleServiceConfig.ruleServiceURI, ...path);
  }
}
