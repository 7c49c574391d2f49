import { AsyncPipe } from '@angular/common';
import {
  Component,
  EventEmitter,
  inject,
  Input,
  type OnChanges,
  Output,
  type SimpleChanges,
} from '@angular/core';
import { EMPTY, map, type Observable } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { screenSubmission } from '#core/step-up/submission';
import { accountRow } from '../shared/account-row';
import { type Link, linksFor, termsIn } from '../shared/fund-account-opening';
import type { FundAccount, FundAccountKind } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { AccountLink, type LinkRow } from './account-link';
import { type Ordered, type Paper, tellOpen, tellOpened, tellPaper } from './tags';
import { loadTexts, type Texts } from './texts';

/**
 * Opens the fund account that an order needs: the customer says from where he will pay for funds. It stands on a screen
 * or a sheet of the order, under a title of its own.
 */
@Component({
  selector: 'open-fund-account',
  imports: [AccountLink, AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (links.value; as links) {
        @if (links.length) {
          <p>{{ texts.Txt_Why[kind] }}</p>
          @for (link of links; track link.currencyCode) {
            @if ($index < 2) {
              <h2>{{ $first ? texts.Hdr_MFAcctOpening_Account : texts.Txt_MFAcctOpening_Title }}</h2>
              @if (!$first) {
                <p>{{ texts.Txt_OptionalSettAccount_Desc }}</p>
              }
            }
            <account-link [link]="link" [isBusy]="opening.isBusy" />
          }
          <h2>{{ texts.Txt_ImpDocuments_Title }}</h2>
          <div class="card">
            <button type="button" list-row icon="document" (click)="openPDF('terms', texts)">
              {{ texts.Link_MFAcctOpening_TnC }}
            </button>
            <button type="button" list-row icon="document" (click)="openPDF('notice', texts)">
              {{ texts.Link_MFAcctOpening_Important_Notice }}
            </button>
          </div>
          <p>{{ texts.Txt_Consent }}</p>
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Open"
            [spinnerBtn]="opening.isBusy"
            (onTapEmitter)="open(links, texts)"
          />
        } @else {
          <notice-box kind="warn" [text]="fillIn(texts.Err_NoLocalAccount, { currency: localCurrency })" />
        }
      } @else {
        <loading-state [of]="links" [failure]="texts.Err_Load" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class OpenFundAccount implements OnChanges {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly funds = inject(MutualFundApiService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eMFAccountOpening200Content');
  protected readonly fillIn = fillIn;
  protected readonly localCurrency = this.utils.getLocalCurrency();
  protected readonly opening = screenSubmission<FundAccount>();
  protected error = '';
  protected readonly links = new Loading(() =>
    this.relationshipId ? this.linksOf(this.relationshipId) : EMPTY,
  );

  /** Who will own it. */
  @Input({ required: true }) relationshipId!: string;
  /** What he will do with it. */
  @Input({ required: true }) kind!: FundAccountKind;
  @Input() ordered: Ordered = 'fund';
  /** The order can go on. */
  @Output() readonly opened = new EventEmitter<FundAccount>();

  ngOnChanges({ relationshipId }: SimpleChanges): void {
    if (relationshipId) this.links.again();
  }

  protected openPDF(paper: Paper, texts: Texts['eMFAccountOpening200Content']): void {
    const [title, address] =
      paper === 'terms'
        ? [texts.Link_MFAcctOpening_TnC, texts.Disclosure_OpenAcc_URL]
        : [texts.Link_MFAcctOpening_Important_Notice, texts.Important_Notice_OpenAcc_URL];
    tellPaper(this.analytics, paper, { title, ordered: this.ordered, isKrqFlow: this.common.isKrqFlow });
    this.common.openPDF({ docTitle: title, docUrl: address });
  }

  protected open(links: readonly Link<LinkRow>[], texts: Texts['eMFAccountOpening200Content']): void {
    const { isKrqFlow } = this.common;
    this.error = '';
    tellOpen(this.analytics, isKrqFlow);
    const request = {
      relationshipId: this.relationshipId,
      mutualFundAccountType: this.kind,
      account: links.filter(({ isLinked }) => isLinked).map(({ chosen: { accountId } }) => ({ accountId })),
    };
    this.opening.send(this.funds.openMutualFundAccount(request)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Open;
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind !== 'done') return;
      tellOpened(this.analytics, isKrqFlow);
      this.opened.emit(outcome.reply);
    });
  }

  private linksOf(relationshipId: string): Observable<Link<LinkRow>[]> {
    const terms = termsIn(this.common.countryCode, this.common.isKrqFlow);
    return this.funds.getAccountOpeningEligibility(relationshipId).pipe(
      map((reply) => {
        const accounts = rsData(reply).accounts.map((account) => accountRow(account, this.utils));
        return linksFor(accounts, this.localCurrency, terms);
      }),
    );
  }
}
