import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadingByAddress } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { CertificateDepositApiService } from '../certificate-api';
import type { CertificateRecord } from '../records';
import { certificateRoad, type Paper, papers, steps } from '../road';
import { documentTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the customer has to read of a certificate, and to agree to, before he orders it. */
@Component({
  selector: 'certificate-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @if (certificate.value; as certificate) {
            <p>{{ texts.Txt_Why }}</p>
            <div class="card">
              @for (paper of papers; track paper) {
                <button
                  type="button"
                  list-row
                  icon="document"
                  (click)="showDetails(paper, certificate, texts)"
                >
                  {{ texts.Papers[paper] }}
                  <small [class.viewed]="opened.has(paper)">{{
                    opened.has(paper) ? texts.Txt_Viewed : texts.Txt_Review
                  }}</small>
                </button>
              }
            </div>
          } @else {
            <loading-state [of]="certificate" [failure]="texts.Err_Load" />
          }
        </main>
        @if (certificate.value) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Agree"
              [disabled]="opened.size < papers.length"
              (onTapEmitter)="doAgree()"
            />
          </div>
        }
        <zorv-bottomsheet [status]="showDetail" (resetContent)="showDetail = false">
          <h2>{{ texts.Papers[read] }}</h2>
          @for (line of texts.Bodies[read]; track line) {
            <p>{{ line }}</p>
          }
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
  protected readonly texts$ = loadTexts('documents');
  protected readonly papers = papers;
  protected readonly opened: Set<Paper>;
  protected showDetail = false;
  /** The text that the sheet shows, also while it sinks. */
  protected read: 'Facts' | 'InvRisk' = 'Facts';
  protected readonly certificate = loadingByAddress((address) =>
    this.certificates.getCredIPO(address.get('securityCode') ?? ''),
  );

  constructor() {
    const { opened } = certificateRoad.state;
    const { securityCode } = this.order;
    const known = opened.get(securityCode);
    this.opened = known ?? new Set();
    opened.set(securityCode, this.opened);
    // Whoever comes back to them has not begun anew.
    if (!known) this.tags.open();
  }

  protected showDetails(paper: Paper, { documents }: CertificateRecord, texts: Texts['documents']): void {
    this.tags.read(paper);
    this.opened.add(paper);
    if (paper === 'Prospectus' || paper === 'Termsheet') {
      return this.common.openPDF({ docTitle: texts.Papers[paper], docUrl: documents[paper] });
    }
    this.read = paper;
    this.showDetail = true;
  }

  protected doAgree(): void {
    const { securityCode } = this.order;
    this.tags.agree();
    this.order.hasAgreed = true;
    this.animation.routingService('forward', '', steps.order, { queryParams: { securityCode } });
  }
}
