/*
 * Opens the document of a statement, asking first for a proof of identity and for a confirmation
 * where they are needed. A tap comes in through pdfClick, which either opens the paper at once or
 * keeps it on the page road and answers with the key of the confirming sheet. That sheet then
 * calls download, which takes the paper from the road, so pdfClick has to come before it. Both
 * ways end in open, and failed calls become an answer in notAvailable.
 */
import { inject } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { CallFailure } from '#core/calls/failure';
import { DeviceService } from '#core/device/device-service';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { EStatementService } from './e-statement-service';
import { fileText, pdfText } from './page-texts';
import { filePrefix, type Paper } from './relationship';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Phones that save what they show ask first. */
    TWCOToggle?: boolean;
  }
}

/**
 * Success needs no more than its key, while a failure can bring the reason along as an argument
 * for the next page.
 */
type Opened = 'pdfAvailable' | { readonly key: 'pdfNotAvailable'; readonly args?: { reason: string } };

/** Opens the document of a statement for whoever proves himself, whichever page lists it. */
export class StatementPdfFdm extends LumoraProviderBase {
  private readonly statements = inject(EStatementService);
  private readonly device = inject(DeviceService);
  private readonly text = this.texts(pdfText);
  private readonly fileText = this.texts(fileText);
  private readonly road = this.pageRoad((): { readonly paper?: Paper } => ({}));

  hasPaper = () => this.road.has('paper');

  /** A closed step-up leads nowhere. */
  pdfClick({ payload: paper }: Tap<Paper>): Observable<Opened | 'noPDFSupport' | 'showConfirmPDFDownload'> {
    // Comes before the proof, so that nobody has to prove himself for a document that doesn't
    // exist.
    if (paper.statementOnDemandStatus) return of('noPDFSupport');
    return (this.needsProof(paper) ? this.stepUp('statementsPDF') : of(true)).pipe(
      filter(Boolean),
      switchMap(() => {
        // Without isKnown, the desktop and the phones that save documents get the confirming
        // sheet; elsewhere the paper opens directly.
        if (paper.isKnown || !(this.isDesktop || this.savesDocuments)) return this.open(paper);
        this.road.begin({ paper });
        return of('showConfirmPDFDownload' as const);
      }),
      catchError((error: unknown) => this.notAvailable(error)),
    );
  }

  /**
   * The sheet is reached just on the desktop or on Android phones that save documents, so two
   * headers are enough.
   */
  getShowConfirmPDFDownloadHeader = () =>
    this.isDesktop ? this.text.Txt_KESL_PDF_DownloadHeader : this.text.Txt_PDF_DownloadAndroidHeader;

  /** The customer has proved himself already. */
  download(): Observable<Opened> {
    return this.open(this.road.need('paper')).pipe(catchError((error: unknown) => this.notAvailable(error)));
  }

  getPDFNotAvailableSiteCatalyst = () => {
    const dashboard = `MobileApp|Lumora|${this.commonService.dashboardName}`;
    const pageName = `${dashboard}|Statement Details|Error`;
    return {
      overwriteData: {
        pageName,
        site_section1: 'MobileApp|',
        site_section2: 'MobileApp|Lumora| ',
        site_section3: `${dashboard}| `,
        site_section4: `${dashboard}|Statement Details| `,
        pagecat: 'wesl error',
        cust_error: 'PDF not available: PDF not available',
        page_type: 'bottom drawer',
      },
      action: pageName,
    };
  };

  /** On the desktop site, the document of an account always asks for it. */
  private needsProof({ isOpen, stmtType }: Paper): boolean {
    // A paper without isOpen needs a proof everywhere. An open one of type "CC" needs none on the
    // desktop, but an open "BS" does; on a phone that saves documents both do.
    return !isOpen || this.savesDocuments || (this.isDesktop && stmtType !== 'CC');
  }

  private get savesDocuments(): boolean {
    const { TWCOToggle } = this.appStore.getGlobalConfig().functionsEligible;
    // A missing toggle counts as off.
    return TWCOToggle === true && this.device.getDeviceInfo().device === 'android';
  }

  private open(paper: Paper): Observable<'pdfAvailable'> {
    return this.withLoader(this.statements.getDocument(paper)).pipe(
      map((pdf) => {
        const description = {
          title: showDay(paper.statementDate, 'MMMM YYYY'),
          filePrefix: filePrefix(paper.stmtType, this.fileText),
          isLumora: 'YES',
        } as const;
        // Runs apart from the returned stream, which answers "pdfAvailable" without waiting for
        // it. A failure to show the document can therefore no longer change the answer and is told
        // in a toast.
        this.statements
          .showDocument(pdf, paper, description)
          .subscribe({ error: () => this.toast(this.fileText.Txt_NotShown) });
        return 'pdfAvailable';
      }),
    );
  }

  private notAvailable(error: unknown): Observable<Opened> {
    // Just failures of calls become an answer; anything else is thrown again and stays an error of
    // the stream.
    if (!(error instanceof CallFailure)) throw error;
    // The key stands after the spread, so that it wins over a key from there.
    return of({ ...refused(error, this.text), key: 'pdfNotAvailable' });
  }
}
