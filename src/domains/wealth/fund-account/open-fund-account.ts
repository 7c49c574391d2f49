/*
 * Loads the accounts that a customer may link, lets him choose among them, and asks the bank to
 * open a fund account with his choice. A new relationshipId starts the loading; the accounts
 * become rows, and the rows become one link for each card. The cards change these links in place,
 * and the button hands the same objects to the request. The parent hears of the two ends through
 * events: no account can be linked, or the account is open. All other outcomes are dealt with
 * here, by an error above the button or by leaving for home.
 */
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
import { combineLatest, EMPTY, map, type Observable, take, tap } from 'rxjs';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { accountRow } from '../shared/account-row';
import { type Link, linkedFor, linksAmong, termsIn } from '../shared/fund-account-opening';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { FundPapers } from '../shared/fund-papers';
import type { FundAccountKind, FundDocument, FundRecord, LinkableAccount } from '../shared/fund-records';
import { AccountLink, type LinkRow } from './account-link';
import { type Ordered, type Paper, tellOpen, tellOpened, tellPaper } from './tags';
import { loadPapers, loadTexts, type Papers, type Texts } from './texts';

/**
 * The whole object goes to FundPapers to be opened, while the kind of paper only picks the
 * analytics tag.
 */
interface PaperToRead extends FundDocument {
  /** For analytics. */
  readonly paper: Paper;
}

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
          <p>{{ texts.Txt_Why[openedKind] }}</p>
          @for (link of offered(links); track link) {
            @if ($index < 2) {
              <h2>
                @if ($first) {
                  {{ texts.Hdr_MFAcctOpening_Account }}
                } @else {
                  {{ isHk ? texts.Txt_MFAcctOpening_Title : texts.Txt_OptionalSettAccount_Title }}
                }
              </h2>
              @if (!$first) {
                <p [markup]="texts.Txt_OptionalSettAccount_Desc | safeMarkup: 'content'"></p>
                <p role="status">{{ choiceAmong(links, texts) }}</p>
              }
            }
            <account-link [link]="link" [isBusy]="opening.isBusy" />
          }
          <h2>{{ texts.Txt_ImpDocuments_Title }}</h2>
          <div class="card">
            @for (one of papersIn(texts, papers$ | async); track one.title) {
              <button type="button" list-row icon="document" (click)="openPDF(one)">{{ one.title }}</button>
            }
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
  private readonly papers = inject(FundPapers);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly investors = inject(FundInvestorsApi);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eMFAccountOpening-200');
  /**
   * Loaded in each market, but papersIn uses them in Singapore only.
   */
  protected readonly papers$ = loadPapers();
  protected readonly isHk = this.common.countryCode === 'HK';
  protected readonly fillIn = fillIn;
  protected readonly localCurrency = this.utils.getLocalCurrency();
  /**
   * Worked out once, when the component is made. Both the building of the links and the consent
   * flag of the request rest on these terms.
   */
  private readonly terms = termsIn(
    this.common.countryCode,
    this.common.isKrqFlow,
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.linkAllCurrenciesEnabled,
  );
  /**
   * Its isBusy turns the button's spinner on and blocks the cards, so the links stay as they were
   * sent while the request is under way.
   */
  protected readonly opening = screenSubmission<object>();
  protected error = '';
  /**
   * Given as a function because the inputs have no values yet when the fields are set up. With an
   * empty relationshipId it yields EMPTY, so the bank isn't asked for the accounts of nobody.
   */
  protected readonly links = new Loading(() =>
    this.relationshipId ? this.linksOf(this.relationshipId) : EMPTY,
  );

  /** Who will own it. */
  @Input({ required: true }) relationshipId!: string;
  /** What he will do with it. */
  @Input({ required: true }) kind!: FundAccountKind;
  /**
   * Matters to analytics only; the request doesn't contain it.
   */
  @Input() ordered: Ordered = 'fund';
  /** What he buys. */
  @Input() fund?: Pick<FundRecord, 'fundCurrencyCode' | 'fundIndicator'>;
  /** No account of his can be linked. Where nobody listens, he reads it here. */
  @Output() readonly lacksAccount = new EventEmitter<void>();
  /** What he has now: the order can go on. */
  @Output() readonly opened = new EventEmitter<FundAccountKind>();

  ngOnChanges({ relationshipId }: SimpleChanges): void {
    // Angular sets the inputs before this hook runs, so the first load already sees the
    // relationship and the fund. Loading again builds new links, and choices made on the old ones
    // are gone; that is why changes of other inputs don't trigger it.
    if (relationshipId) this.links.again();
  }

  /** How many accounts in other currencies he links, and in which. */
  protected choiceAmong(
    [, ...others]: readonly Link<LinkRow>[],
    texts: Texts['eMFAccountOpening-200'],
  ): string {
    // The first link is left out, as it stands under the main heading and isn't an optional one.
    // With USD and CNY linked beside it, the text starts with 2 and ends with "USD, CNY".
    const linked = others.filter(({ isLinked }) => isLinked).map(({ currencyCode }) => currencyCode);
    if (linked.length === 0) return texts.Txt_MFAcctOpening_Optional;
    return `${linked.length} ${texts.Txt_MFAcctOpening_Selected} ${linked.join(', ')}`;
  }

  /** One for funds from abroad, or only for others, is for single orders. */
  protected get openedKind(): FundAccountKind {
    // A fundIndicator outweighs the kind that the parent asked for. The explanation on the page,
    // the request and the opened event all read this getter, so they name the same kind.
    return this.fund?.fundIndicator ? 'MUTUAL_FUND' : this.kind;
  }

  /** An account for several currencies needs no others beside it. */
  protected offered(links: readonly Link<LinkRow>[]): readonly Link<LinkRow>[] {
    // Read again at each rendering, since the first card can switch to or from an umbrella account
    // at any time. This trims only what is shown: the other links keep their state, and open()
    // still passes the full list to linkedFor.
    return this.common.isKrqFlow || !links[0]?.chosen.isUmbrella ? links : links.slice(0, 1);
  }

  protected papersIn(
    texts: Texts['eMFAccountOpening-200'],
    inSingapore: Papers | null,
  ): readonly PaperToRead[] {
    const [terms, notice] = [texts.Disclosure_OpenAcc_URL, texts.Important_Notice_OpenAcc_URL];
    // The async pipe gives null until the papers have come, so customers in Singapore see the two
    // general papers until then.
    if (this.common.countryCode !== 'SG' || !inSingapore)
      return [
        { title: texts.Link_MFAcctOpening_TnC, url: terms, paper: 'terms' },
        { title: texts.Link_MFAcctOpening_Important_Notice, url: notice, paper: 'notice' },
      ];
    // Only the titles of the first two differ from the general ones; their addresses are the same.
    // The third brings its own address and counts as a notice in analytics. The template tracks
    // the papers by title, so the titles should differ from each other.
    return [
      { title: inSingapore.Link_MFAO_TnC, url: terms, paper: 'terms' },
      { title: inSingapore.Link_MFAO_AdditionalLink1, url: notice, paper: 'notice' },
      {
        title: inSingapore.Link_MFAO_AdditionalLink2,
        url: inSingapore.Url_MFAO_AdditionalLink2,
        paper: 'notice',
      },
    ];
  }

  protected openPDF(document: PaperToRead): void {
    const { title, paper } = document;
    tellPaper(this.analytics, paper, { title, ordered: this.ordered, isKrqFlow: this.common.isKrqFlow });
    this.papers.open(document);
  }

  /**
   * Clears the last error first, so that a new attempt doesn't show an old reason. The tap is
   * reported before the request goes out, whatever becomes of it.
   */
  protected open(links: readonly Link<LinkRow>[], texts: Texts['eMFAccountOpening-200']): void {
    const { isKrqFlow } = this.common;
    const { fundIndicator } = this.fund ?? {};
    this.error = '';
    tellOpen(this.analytics, isKrqFlow);
    // Optional fields are spread in, so they are absent rather than false when they don't apply.
    // With a fundIndicator both the consent flag and the accountIndicator are sent; where it is
    // undefined, terms.linksAll alone decides on the consent. Of each account only the accountId
    // goes out.
    const request = {
      relationshipId: this.relationshipId,
      mutualFundAccountType: this.openedKind,
      account: linkedFor(links, isKrqFlow, this.fund).map(({ accountId }) => ({ accountId })),
      ...((fundIndicator ?? this.terms.linksAll) && { consentGivenFlag: true }),
      ...(fundIndicator && { accountIndicator: fundIndicator }),
    };
    // A refusal keeps the customer here with the bank's reason or a general text, so he can try
    // again. An unknown outcome leads home instead of back to the button. Only "done" reaches the
    // last two lines, where analytics comes before the event because the parent may replace this
    // component in response.
    this.opening.send(this.investors.openMutualFundAccount(request)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Open;
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind !== 'done') return;
      tellOpened(this.analytics, isKrqFlow);
      this.opened.emit(this.openedKind);
    });
  }

  private linksOf(relationshipId: string): Observable<Link<LinkRow>[]> {
    // Waits until both the texts and the accounts are there, as the rows need both. Then take(1)
    // ends it: a later emission of the texts would otherwise build fresh links and wipe out what
    // the customer has set on the cards.
    return combineLatest([this.texts$, this.investors.getAccountOpeningEligibility(relationshipId)]).pipe(
      take(1),
      map(([texts, linkable]) => {
        const accounts = linkable.map((account) => this.rowFor(account, texts));
        return linksAmong(accounts, this.localCurrency, this.terms, this.fund);
      }),
      tap((links) => {
        // Runs once for each load at most. The template shows its own warning for the empty list,
        // so a parent that ignores the event still leaves the customer with an explanation.
        if (links.length === 0) this.lacksAccount.emit();
      }),
    );
  }

  /** One for several currencies goes by what it is for. */
  private rowFor(account: LinkableAccount, texts: Texts['eMFAccountOpening-200']): LinkRow {
    // The shared row supplies all other fields. An umbrella account gets a label of its own text
    // and its displayAccountNumber, and each note is led by the text for the available balance.
    const row = accountRow(account, this.utils);
    return {
      ...row,
      label: account.isUmbrella
        ? joined(' ', texts.Txt_CurrManagerAcct, account.displayAccountNumber)
        : row.label,
      note: joined(' ', texts.Txt_SettlementAccount_AvailBal, row.note),
    };
  }
}
