import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ServiceConfigService } from '#core/calls/service-config';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig, type MarketRules } from '#core/stores/global-config';
import { type Document, Documents } from './documents';

/** Feature rules by name. A domain declares those it reads, as it does with the keys of the stores. */
export interface FeatureRules {
  [rule: string]: unknown;
}

/** The rules by which a market's app differs from another's. */
@Injectable({ providedIn: 'root' })
export class RuleService {
  private readonly documents = inject(Documents);
  private readonly serviceConfig = inject(ServiceConfigService);
  private readonly store = inject(AppStore);

  /** Empty until `load` is through. */
  featureRules: Readonly<FeatureRules> = {};

  /** Start-up loads the market's rules once; the global configuration is made from them. */
  load(): Observable<void> {
    return this.fetch('common.json').pipe(
      map((document: Partial<MarketRules>) => {
        this.featureRules = document.featureRules ?? {};
        this.store._setGlobalConfig(makeGlobalConfig(document));
      }),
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
