import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, timeout } from 'rxjs';
import * as v from 'valibot';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppStore } from '#core/stores/app-store';
import type { BondDocument, BondRecord } from '../shared/bond-records';

/** Where the phone finds the bank's content service. Names of its environments are the service's own. */
interface ContentService {
  readonly drupalReqBaseUrl?: string;
  readonly drupalUrlBusinessId?: string;
  readonly drupalReqParamEnvMapping?: Readonly<Record<string, string>>;
  readonly drupalResEnvMapping?: Readonly<Record<string, string>>;
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    ebonds?: EbondsRules;
  }
  interface EbondsRules extends ContentService {
    /** The third agency's ratings are shown, too. */
    readonly isShowFitch?: boolean;
  }
}

export const termsKey = 'Terms-Conditions';
export const isTerms = ({ documentTypeKey }: BondDocument): boolean => documentTypeKey === termsKey;

const related = v.object({ data: v.object({ id: v.string() }) });
const file = v.object({
  data: v.object({ meta: v.object({ uri: v.object({ base: v.string() }) }) }),
});
const published = v.object({
  data: v.array(v.object({ relationships: v.object({ document_type: related, file }) })),
  included: v.array(
    v.object({
      type: v.string(),
      id: v.string(),
      attributes: v.optional(v.object({ code: v.string(), name: v.string() })),
    }),
  ),
  meta: v.object({ DMZ: v.record(v.string(), v.string()) }),
});

/** The first document of each kind. Without a host there is none. */
export function documentsIn(reply: unknown, hostKey = ''): readonly BondDocument[] {
  const { success, output } = v.safeParse(published, reply);
  const host = success && output.meta.DMZ[hostKey];
  if (!host) return [];
  return output.included.flatMap(({ type, id, attributes }) => {
    const entry = output.data.find(({ relationships }) => relationships.document_type.data.id === id);
    if (type !== 'document_type' || !entry || !attributes) return [];
    const url = host + entry.relationships.file.data.meta.uri.base;
    return [{ documentTypeKey: attributes.code, title: attributes.name, url }];
  });
}

/** Milliseconds until the bank's own documents have to do. */
const patience = 10_000;

/** The terms of dealing in bonds, and the documents of one bond: from the phone's content service, or the bank. */
@Injectable({ providedIn: 'root' })
export class BondPapers {
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);

  documentsOf({ documents, securityCode }: BondRecord): Observable<readonly BondDocument[]> {
    const service = this.store.getGlobalConfig().functionsEligible.ebonds;
    if (!service?.drupalReqBaseUrl || !this.phone.isCoreApp) return of(documents);
    const terms = this.ask(service, { 'filter[document_type.code]': termsKey }).pipe(
      map((found) => (found.length ? found.slice(-1) : documents.filter(isTerms))),
    );
    const own = this.ask(service, { 'filter[product_code]': securityCode }).pipe(
      map((found) => (found.length ? found : documents.filter((one) => !isTerms(one)))),
    );
    return forkJoin([terms, own]).pipe(map((all) => all.flat()));
  }

  /** Nothing where the service has no answer. */
  private ask(
    { drupalReqBaseUrl = '', drupalUrlBusinessId, ...service }: ContentService,
    filter: Readonly<Record<string, string>>,
  ): Observable<readonly BondDocument[]> {
    return this.phone.getEnvironmentName().pipe(
      switchMap((environment) => {
        const query = {
          businessId: drupalUrlBusinessId,
          applicationId: 'ebonds',
          include: 'document_type,file',
          ...filter,
          'filter[env]': service.drupalReqParamEnvMapping?.[environment],
          sort: 'name',
        };
        return this.phone
          .getEbondsDrupalResponse(drupalReqBaseUrl, JSON.stringify(query))
          .pipe(map((reply) => documentsIn(reply, service.drupalResEnvMapping?.[environment])));
      }),
      timeout(patience),
      catchError(() => of([])),
    );
  }
}
