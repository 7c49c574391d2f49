/*
 * Lists the papers on a certificate, marks those opened, and lets the customer agree once he has
 * opened them all. Two are texts that a sheet shows, and count at once; the other two are files,
 * and count only when they have really opened. The marks are kept on the road by the certificate's
 * code, so they outlast this screen. Agreeing writes to the order on the road, which the next step
 * goes on with.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { CertificateFiles } from '../files';
import { certificateRoad, type Paper, papers, steps } from '../road';
import { documentTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * `satisfies` makes the compiler refuse a paper without a title, and a title that the texts don't
 * have.
 */
const titles = {
  Facts: 'Txt_eCDTradeAgrmt_Facts',
  Prospectus: 'Txt_eCDTradeAgrmt_Prospectus',
  Termsheet: 'Txt_eCDTradeAgrmt_Termsheet',
  InvRisk: 'Txt_eCDTradeAgrmt_InvRisk',
} as const satisfies Record<Paper, keyof Texts>;

/**
 * Narrows the type both ways: what isn't a file can only be "Facts" or "InvRisk", which is what
 * `read` takes. A new paper that is left out here won't compile in `showDetails`.
 */
const isFile = (paper: Paper): paper is 'Prospectus' | 'Termsheet' =>
  paper === 'Prospectus' || paper === 'Termsheet';

/** What the customer has to read of a certificate, and to agree to, before he orders it. */
@Component({
  selector: 'certificate-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Documents" />
        <main class="page-body">
          <p>{{ texts.Txt_Why }}</p>
          <div class="card">
            @for (paper of papers; track paper) {
              <button type="button" list-row icon="document" (click)="showDetails(paper, texts)">
                {{ texts[titles[paper]] }}
                <small [class.viewed]="opened.has(paper)">{{
                  opened.has(paper) ? texts.Txt_eCDTradeAgrmt_Viewed : texts.Txt_eCDTradeAgrmt_Review
                }}</small>
              </button>
            }
          </div>
          <notice-box kind="bad" [text]="hasFailed ? texts.Err_Documents : ''" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Agree"
            [disabled]="opened.size < papers.length"
            (onTapEmitter)="doAgree()"
          />
        </div>
        <zorv-bottomsheet [status]="showDetail" (resetContent)="showDetail = false">
          <h2>{{ read === 'Facts' ? texts.Txt_BuyCDFacts_Title : texts.Txt_BuyCDRisk_Title }}</h2>
          <div
            [markup]="
              (read === 'Facts' ? texts.Txt_BuyCDFacts_Desc : texts.Txt_BuyCDRisk_Desc)
                | safeMarkup: 'content'
            "
          ></div>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
  styles: `
    .viewed {
      color: var(--good);
    }
  `,
})
export class CertificateDocuments {
  private readonly animation = inject(AnimationService);
  private readonly destroyed = inject(DestroyRef);
  private readonly files = inject(CertificateFiles);
  /**
   * The same object that the road holds, so what `doAgree` changes in it is seen by the guards
   * made with `needs`.
   */
  private readonly order = certificateRoad.state.order;
  private readonly tags = documentTags();
  protected readonly texts$ = loadTexts();
  protected readonly papers = papers;
  protected readonly titles = titles;
  /**
   * Shared with the road: a paper added here is still marked when he comes back.
   */
  protected readonly opened: Set<Paper>;
  protected showDetail = false;
  /** The text that the sheet shows, also while it sinks. */
  protected read: 'Facts' | 'InvRisk' = 'Facts';
  /** One that he wants to read hasn't opened. */
  protected hasFailed = false;

  constructor() {
    const { opened } = certificateRoad.state;
    const { securityCode } = this.order.key;
    // Undefined only on his first time with this certificate. The set then made has to be stored
    // on the road, or its marks would go with the screen.
    const known = opened.get(securityCode);
    this.opened = known ?? new Set();
    opened.set(securityCode, this.opened);
    // Whoever comes back to them has not begun anew.
    if (!known) this.tags.open();
  }

  protected showDetails(paper: Paper, texts: Texts): void {
    // Tells of the tap, whether or not a file then opens.
    this.tags.read(paper);
    // Clears the message of an earlier try, so that it doesn't stand beside another paper.
    this.hasFailed = false;
    // Returns before the paper is marked, as `showPdf` does that itself, and only after it has
    // opened.
    if (isFile(paper)) return this.showPdf(paper, texts);
    this.opened.add(paper);
    this.read = paper;
    this.showDetail = true;
  }

  /** What he couldn't open he hasn't read. */
  private showPdf(type: 'Prospectus' | 'Termsheet', texts: Texts): void {
    const { securityCode } = this.order.key;
    // The code comes from the address of the page, so it is encoded before it goes into another
    // one. `type` can only be one of two plain words.
    const docUrl = fillIn(texts.Url_Document, { securityCode: encodeURIComponent(securityCode), type });
    // Listening ends with the screen, so an answer that comes after he has left changes nothing.
    // `destroyed` has to be passed in, because a click handler runs outside Angular's injection
    // context.
    this.files
      .open({ docTitle: texts[titles[type]], docUrl }, texts.Btn_Done)
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe((hasOpened) => {
        // A file that didn't open stays unmarked. With three of the four papers opened, the button
        // to agree remains disabled, and the message shows until he tries a paper again.
        if (hasOpened) this.opened.add(type);
        this.hasFailed = !hasOpened;
      });
  }

  /** The order begins anew. */
  protected doAgree(): void {
    this.tags.agree();
    // Changed in place, since the road holds this very object. Clearing the amount, the accounts
    // and the review keeps a second round from going on with what was entered or reviewed in the
    // first. The key and the `purchase` stay.
    Object.assign(this.order, {
      hasAgreed: true,
      amount: undefined,
      account: undefined,
      settlementAccount: undefined,
      reviewed: undefined,
    });
    this.animation.routingService('forward', '', steps.order, { queryParams: this.order.key });
  }
}
