import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, take, timeout } from 'rxjs';
import * as v from 'valibot';
import { lookUp } from '#base/words';
import { BridgeService } from '#core/bridge/bridge-service';
import { needed } from '#core/calls/reply';
import type { PdfTexts } from '#core/device/pdf';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { ContentService } from '#core/texts/content-service';
import type { BondDocument, BondPaper, BondRecord } from '../shared/bond-records';
import { BondsApi } from '../shared/bonds-api';
import { loadTexts, type Texts } from './texts';

/** Where the phone finds the bank's content service. Names of its environments are the service's own. */
interface Publisher {
  readonly drupalReqBaseUrl?: string;
  readonly drupalUrlBusinessId?: string;
  readonly drupalReqParamEnvMapping?: Readonly<Record<string, string>>;
  readonly drupalResEnvMapping?: Readonly<Record<string, string>>;
}

declare module '#core/stores/global-config' {
  interface EbondsRules extends Publisher {
    /** The third agency's ratings are shown, too. */
    readonly isShowFitch?: boolean;
  }
}

export const termsKey = 'Terms-Conditions';
export const isTerms = ({ documentTypeKey }: BondDocument): boolean => documentTypeKey === termsKey;

/** The bank writes its kinds in several ways, as "Term-Sheet". */
export const kindOf = ({ documentTypeKey }: BondPaper): string =>
  documentTypeKey.replaceAll('-', '').toUpperCase();

/** Nobody deals in a bond whose terms he can't read. */
export class NoTerms extends Error {}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** Where the terms of dealing in bonds are. */
    EBONDS_Terms_Conditions: string;
  }
}

const related = v.object({ data: v.object({ id: v.string() }) });
const file = v.object({
  data: v.object({ meta: v.object({ uri: v.object({ base: v.string() }) }) }),
});
const text = v.fallback(v.optional(v.string()), undefined);
const kind = v.object({
  type: v.literal('document_type'),
  id: v.string(),
  attributes: v.fallback(v.optional(v.object({ code: text, name: text })), undefined),
});
const entry = v.object({ relationships: v.object({ document_type: related, file }) });
const published = v.object({
  data: v.array(v.unknown()),
  included: v.array(v.unknown()),
  meta: v.object({ DMZ: v.record(v.string(), v.string()) }),
});

const only = <Entry>(schema: v.GenericSchema<unknown, Entry>, all: readonly unknown[]): readonly Entry[] =>
  all.filter((one) => v.is(schema, one)) as readonly Entry[];

/**
 * What there is of each kind. What is no document, or of no kind, is passed over. Without a host there is none.
 * @param code of the only kind that was asked for, whatever it calls itself: of that, the first counts.
 */
export function documentsIn(reply: unknown, hostKey = '', code = ''): readonly BondPaper[] {
  const { success, output } = v.safeParse(published, reply);
  const host = success && output.meta.DMZ[hostKey];
  if (!host) return [];
  const files = only(entry, output.data);
  return only(kind, output.included).flatMap(({ id, attributes }) => {
    const found = files.filter(({ relationships }) => relationships.document_type.data.id === id);
    return (code ? found.slice(0, 1) : found).map(({ relationships }) => ({
      documentTypeKey: code || (attributes?.code ?? id),
      title: attributes?.name,
      url: host + relationships.file.data.meta.uri.base,
    }));
  });
}

/** What the market says around a document. */
const aroundPdf = (texts: Texts['eBonds_PDF']): PdfTexts => ({
  loading: texts.Txt_EbondsPDF_ProgressToast,
  loaded: texts.Txt_EbondsPDF_SuccessToast,
  failed: texts.Txt_EbondsPDF_ErrToast,
  noteTitle: texts.Txt_EbondsPDF_PDFNoteTitle,
  noteText: texts.Txt_EbondsPDF_PDFNoteText,
  noteOk: texts.Txt_EbondsPDF_PDFNoteButtonOK,
  noteCancel: texts.Txt_EbondsPDF_PDFNoteButtonCancel,
  deniedTitle: texts.Txt_EbondsPDF_DeniedTitle,
  deniedText: texts.Txt_EbondsPDF_DeniedMessage,
  deniedCancel: texts.Txt_EbondsPDF_DeniedCancel,
  deniedSettings: texts.Txt_EbondsPDF_DeniedSettings,
});

/** Milliseconds until the bank's own documents have to do. */
const patience = 10_000;

/** The terms of dealing in bonds, and the documents of one bond: from the phone's content service, or the bank. */
@Injectable({ providedIn: 'root' })
export class BondPapers {
  private readonly bonds = inject(BondsApi);
  private readonly common = inject(CommonService);
  private readonly content = inject(ContentService);
  private readonly phone = inject(BridgeService);
  private readonly store = inject(AppStore);
  private readonly texts$ = loadTexts('ebonds200Content');
  private readonly pdfTexts$ = loadTexts('eBonds_PDF');

  /** Fails as `NoTerms` where they can't be had. */
  documentsOf({ securityCode }: Pick<BondRecord, 'securityCode'>): Observable<readonly BondDocument[]> {
    const own = this.ask({ 'filter[product_code]': securityCode }).pipe(
      switchMap((found) => (found.length > 0 ? of(found) : this.bonds.getDocuments(securityCode))),
    );
    return this.titled(
      forkJoin([this.terms(), own]).pipe(map(([terms, documents]) => [terms, ...documents])),
    );
  }

  /** The terms alone. */
  getTnC(): Observable<BondDocument> {
    return this.titled(this.terms().pipe(map((terms) => [terms]))).pipe(map(([terms]) => needed(terms)));
  }

  /** In the phone's viewer, or a window of the browser. */
  open({ title: docTitle, url: docUrl }: Pick<BondDocument, 'title' | 'url'>): void {
    const texts = this.content.getContentFromStore<Texts['eBonds_PDF']>('ebonds', 'ebonds', 'eBonds_PDF');
    this.common.openPDF({ docTitle, docUrl }, texts && aroundPdf(texts));
  }

  private titled(found: Observable<readonly BondPaper[]>): Observable<readonly BondDocument[]> {
    return forkJoin([found, this.texts$.pipe(take(1)), this.pdfTexts$.pipe(take(1))]).pipe(
      map(([papers, { Titles }, { Txt_EbondsPDF_DefaultDocumentName: untitled }]) =>
        papers.map((one, place) => {
          const { documentTypeKey: kind, title = lookUp(Titles, kindOf(one), untitled) } = one;
          const number = papers.slice(0, place + 1).filter((paper) => paper.documentTypeKey === kind).length;
          return number === 1
            ? { ...one, title, item: kind }
            : { ...one, title: `${title} (${number})`, item: `${kind} ${number}` };
        }),
      ),
    );
  }

  /** One document holds the terms of all bonds, and so it is asked for once. */
  private terms(): Observable<BondPaper> {
    const known = this.store.getCustStore('EBONDS_Terms_Conditions');
    if (known) return of({ documentTypeKey: termsKey, url: known });
    return this.ask({ 'filter[document_type.code]': termsKey }, termsKey).pipe(
      switchMap((found) =>
        found.length > 0 ? of(found) : this.bonds.getTCDocument().pipe(catchError(() => of([]))),
      ),
      map((found) => {
        const terms = found.findLast(({ documentTypeKey }) => documentTypeKey === termsKey);
        if (!terms) throw new NoTerms();
        this.store.addCustStore('EBONDS_Terms_Conditions', terms.url);
        return terms;
      }),
    );
  }

  /** Nothing where there is no such service, or it has no answer. */
  private ask(filter: Readonly<Record<string, string>>, code?: string): Observable<readonly BondPaper[]> {
    const { drupalReqBaseUrl, drupalUrlBusinessId, ...service }: Publisher =
      this.store.getGlobalConfig().functionsEligible.ebonds ?? {};
    if (!drupalReqBaseUrl || !this.phone.isCoreApp) return of([]);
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
          .pipe(map((reply) => documentsIn(reply, service.drupalResEnvMapping?.[environment], code)));
      }),
      timeout(patience),
      catchError(() => of([])),
    );
  }
}
