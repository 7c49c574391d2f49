import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { CertificateDepositApiService } from '../certificate-api';
import type { CertificateRecord } from '../records';
import { certificateRoad, keyIn, type Paper, papers, steps } from '../road';
import { documentTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

const titles = {
  Facts: 'Txt_eCDTradeAgrmt_Facts',
  Prospectus: 'Txt_eCDTradeAgrmt_Prospectus',
  Termsheet: 'Txt_eCDTradeAgrmt_Termsheet',
  InvRisk: 'Txt_eCDTradeAgrmt_InvRisk',
} as const satisfies Record<Paper, keyof Texts>;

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
          @if (certificate.value; as certificate) {
            <p>{{ texts.Txt_Why }}</p>
            <div class="card">
              @for (paper of papersOf(certificate); track paper) {
                <button
                  type="button"
                  list-row
                  icon="document"
                  (click)="showDetails(paper, certificate, texts)"
                >
                  {{ texts[titles[paper]] }}
                  <small [class.viewed]="opened.has(paper)">{{
                    opened.has(paper) ? texts.Txt_eCDTradeAgrmt_Viewed : texts.Txt_eCDTradeAgrmt_Review
                  }}</small>
                </button>
              }
            </div>
          } @else {
            <loading-state [of]="certificate" [failure]="texts.Err_Documents" />
          }
        </main>
        @if (certificate.value; as certificate) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Agree"
              [disabled]="isToRead(certificate)"
              (onTapEmitter)="doAgree()"
            />
          </div>
        }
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
  private readonly certificates = inject(CertificateDepositApiService);
  private readonly common = inject(CommonService);
  private readonly order = certificateRoad.state.order;
  private readonly tags = documentTags();
  protected readonly texts$ = loadTexts();
  protected readonly titles = titles;
  protected readonly opened: Set<Paper>;
  protected showDetail = false;
  /** The text that the sheet shows, also while it sinks. */
  protected read: 'Facts' | 'InvRisk' = 'Facts';
  protected readonly certificate = loadingByAddress((address) =>
    this.certificates.getCredIPO(keyIn(address)),
  );

  constructor() {
    const { opened } = certificateRoad.state;
    const { securityCode } = this.order.key;
    const known = opened.get(securityCode);
    this.opened = known ?? new Set();
    opened.set(securityCode, this.opened);
    // Whoever comes back to them has not begun anew.
    if (!known) this.tags.open();
  }

  /** Without those that the bank doesn't have. */
  protected papersOf({ documents }: CertificateRecord): readonly Paper[] {
    return papers.filter((paper) => !isFile(paper) || documents[paper]);
  }

  protected isToRead(certificate: CertificateRecord): boolean {
    return !this.papersOf(certificate).every((paper) => this.opened.has(paper));
  }

  protected showDetails(paper: Paper, { documents }: CertificateRecord, texts: Texts): void {
    this.tags.read(paper);
    this.opened.add(paper);
    if (isFile(paper)) {
      return this.common.openPDF({ docTitle: texts[titles[paper]], docUrl: documents[paper] ?? '' });
    }
    this.read = paper;
    this.showDetail = true;
  }

  /** The order begins anew. */
  protected doAgree(): void {
    this.tags.agree();
    Object.assign(this.order, {
      ...{ hasAgreed: true, amount: undefined, account: undefined },
      ...{ settlementAccount: undefined, reviewed: undefined },
    });
    this.animation.routingService('forward', '', steps.order, { queryParams: this.order.key });
  }
}
