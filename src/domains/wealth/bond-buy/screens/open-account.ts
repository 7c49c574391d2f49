import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { AccountLink, type LinkRow } from '../../fund-account/public';
import { accountRow } from '../../shared/account-row';
import type { BondAccountEligibility } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { type Link, linksFor } from '../../shared/fund-account-opening';
import type { FundAccount } from '../../shared/fund-records';
import { AccountObstacles } from '../parts/account-obstacles';
import { TaxFormSheet } from '../parts/tax-form-sheet';
import { addressOf, bondPurchaseRoad, noteAccounts, steps } from '../road';
import { preferring } from '../settlement';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** An account can be linked for each currency, and not only one for all. */
    readonly showCCYAccountSelectionInAO?: boolean;
  }
}

interface Form extends BondAccountEligibility {
  /** From where he pays. The first has to be. */
  readonly links: readonly Link<LinkRow>[];
}

/** Opens the account that holds bonds. Whoever has come with a bond then goes on with his order. */
@Component({
  selector: 'open-bond-account',
  imports: [AccountLink, AccountObstacles, AsyncPipe, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Open" />
        <main class="page-body">
          @if (form.value; as form) {
            @if (!form.links.length) {
              <notice-box kind="warn" [title]="texts.Hdr_NoCashAcct" [text]="texts.Txt_NoCashAcct" />
            } @else if (!form.controlFlowId) {
              <account-obstacles
                [reasons]="form.reasons"
                [relationshipId]="order.relationshipId"
                (solved)="goOnSigned($event)"
              />
            } @else {
              <p>{{ texts.Txt_Why }}</p>
              @for (link of form.links; track link.currencyCode) {
                @if ($index < 2) {
                  <h2>{{ $first ? texts.Hdr_Main : texts.Hdr_Others }}</h2>
                }
                @if (isByCurrency) {
                  <account-link [link]="link" [isBusy]="order.opening.isBusy" />
                } @else {
                  <div class="card">
                    <choice-row
                      [label]="texts.Lbl_Main"
                      [options]="link.accounts"
                      [chosen]="link.chosen"
                      [isFixed]="order.opening.isBusy"
                      (chosenChange)="link.chosen = $event"
                    />
                  </div>
                }
              }
              <div class="card">
                @for (consent of consentsIn(texts); track consent.tag) {
                  <label>
                    <input
                      type="checkbox"
                      class="tick-box"
                      [checked]="given.has(consent.tag)"
                      (change)="selectCheckBox(consent)"
                    />
                    {{ consent.text }}
                  </label>
                }
                <button type="button" list-row icon="document" (click)="openPDF(texts.RiskDisclosure)">
                  {{ texts.RiskDisclosure.title }}
                </button>
              </div>
            }
          } @else {
            <loading-state [of]="form" [failure]="texts.Err_Load" />
          }
        </main>
        @if (form.value?.controlFlowId && form.value?.links?.length) {
          <div class="page-actions">
            <notice-box kind="bad" [text]="error" />
            <zorv-button
              [text]="texts.Btn_Open"
              [disabled]="given.size < consentsIn(texts).length"
              [spinnerBtn]="order.opening.isBusy"
              (onTapEmitter)="goOpenAccount(texts)"
            />
          </div>
        }
        <tax-form-sheet
          [status]="isFormOpen"
          (signed)="hasSigned = true; open(texts)"
          (later)="open(texts)"
          (closed)="isFormOpen = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    label {
      display: flex;
      gap: var(--space-3);
      padding-block: var(--space-3);
    }
  `,
})
export class BondAccountOpeningScreen {
  private readonly bonds = inject(EbondsApiService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly tags = orderTags();
  protected readonly texts$ = loadTexts('openAccount');
  protected readonly order = bondPurchaseRoad.state;
  protected readonly isByCurrency =
    inject(AppStore).getGlobalConfig().functionsEligible.ebonds?.showCCYAccountSelectionInAO === true;
  protected readonly given = new Set<string>();
  private readonly opened = new Set<string>();
  protected isFormOpen = false;
  /** The tax form, since the bank was asked for it. */
  protected hasSigned = false;
  protected error = '';
  protected readonly form = new Loading(() =>
    forkJoin([
      this.bonds.fetchSettlementAccount().pipe(map(rsData)),
      this.bonds.fetchAccountOpenEligibility(this.order.relationshipId ?? '').pipe(map(rsData)),
    ]).pipe(
      map(([{ settlementAccountDetails: accounts }, eligibility]): Form => {
        const rows = accounts.map((account) => accountRow(account, this.utils));
        return { ...eligibility, links: this.linksTo(rows) };
      }),
    ),
  );

  constructor() {
    this.tags.open('openAccount');
  }

  protected consentsIn({ Consents, Declaration }: Texts['openAccount']): readonly Consent[] {
    return this.isByCurrency ? [...Consents, Declaration] : Consents;
  }

  protected selectCheckBox({ tag, document }: Consent): void {
    if (this.given.delete(tag)) return;
    this.given.add(tag);
    if (document && !this.opened.has(tag)) this.openPDF(document);
    this.opened.add(tag);
  }

  protected openPDF({ title, url }: Paper): void {
    this.common.openPDF({ docTitle: title, docUrl: url });
  }

  protected goOpenAccount(texts: Texts['openAccount']): void {
    for (const tap of ['consent', 'accountTerms', 'risks', 'bondRisks', 'allTerms', 'openAccount'] as const)
      this.tags.tap(tap);
    this.isFormOpen = !this.hasSigned && this.form.value?.w8BenCheckResult === 'INVALID';
    if (this.isFormOpen) this.tags.open('taxForm');
    else this.open(texts);
  }

  /** Without the tax form, the account waits for it. */
  protected open(texts: Texts['openAccount']): void {
    const { controlFlowId, links = [] } = this.form.value ?? {};
    this.isFormOpen = false;
    this.error = '';
    if (!controlFlowId) return;
    const linked = links.filter(({ isLinked }) => isLinked).map(({ chosen }) => chosen);
    const opening = {
      controlFlowId,
      bondsSettlementAccount: linked.map(({ accountId }) => ({
        accountId,
        preferenceIndicator: 'DEFAULT' as const,
      })),
    };
    this.order.opening.send(this.bonds.fetchAccountOpening(opening)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Open;
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind !== 'done') return;
      noteAccounts(outcome.reply.bondsAccount ?? []);
      this.goOn(linked);
    });
  }

  /** An account that has waited for the tax form is open now. */
  protected goOnSigned(accounts: readonly FundAccount[]): void {
    noteAccounts(accounts);
    this.goOn();
  }

  /** Who has linked no account in the bond's currency may want another bond, and is asked. */
  private goOn(linked?: readonly LinkRow[]): void {
    const { bond, isAccountNew } = this.order;
    const canPay = linked?.some(({ currencyCode }) => currencyCode === bond?.securityCurrencyCode) ?? true;
    const goesOn = bond !== undefined && isAccountNew && (canPay || !this.isByCurrency);
    this.wayBack.replace(addressOf(goesOn ? steps.order : steps.accountResult));
  }

  private linksTo(accounts: readonly LinkRow[]): readonly Link<LinkRow>[] {
    const currencies = [this.order.bond?.securityCurrencyCode, this.utils.getLocalCurrency()];
    const sorted = preferring(accounts, currencies);
    const [chosen] = sorted;
    if (!chosen) return [];
    const { currencyCode } = chosen;
    return this.isByCurrency
      ? linksFor(sorted, currencyCode, { proposes: 'first' })
      : [{ currencyCode, accounts: sorted, isFixed: true, isLinked: true, chosen }];
  }
}

interface Paper {
  readonly title: string;
  readonly url: string;
}

interface Consent {
  readonly tag: string;
  readonly text: string;
  /** Opens the first time that it is agreed to. */
  readonly document?: Paper;
}
