/*
 * Lets the customer choose the accounts that pay for a new bond account, collects his consents and
 * sends the application. The payers and his eligibility are loaded together into one form, from
 * which the page takes either a notice, the obstacles or the choices. If the tax form is missing,
 * its sheet comes first, and both signing and putting it off lead to the application. The outcome
 * is written into the road's state before he is led on, because the next screen reads it from
 * there.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { foremost, proposed } from '#base/told';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { AccountLink, type LinkRow } from '../../fund-account/public';
import { accountRow } from '../../shared/account-row';
import { type Link, linksFor } from '../../shared/fund-account-opening';
import type { FundAccount, LinkableAccount } from '../../shared/fund-records';
import { type AccountTexts, loadAccountTexts } from '../account-texts';
import { type AccountEligibility, BondAccounts } from '../bond-accounts';
import { AccountObstacles } from '../parts/account-obstacles';
import { TaxFormSheet } from '../parts/tax-form-sheet';
import { addressOf, bondPurchaseRoad, noteAccount, noteAccounts, steps } from '../road';
import { preferring } from '../settlement';
import { orderTags } from '../tags';

/**
 * Adds to an interface of the store's module, so that the config read through `AppStore` knows
 * these fields. They are optional: a market that leaves one out gets the plainer behaviour.
 */
declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** An account can be linked for each currency, and not only one for all. */
    readonly showCCYAccountSelectionInAO?: boolean;
    /** The customer reads what the account that pays is for. */
    readonly showSettlementAccInfoInAO?: boolean;
    /** Under which the bank knows the accounts for bonds. */
    readonly pendingApplicationProductCode?: string;
    /** Accounts bear their currency before their names. */
    readonly showCCYInDisplayAccountName?: boolean;
  }
}

const dollars = 'USD';

type Texts = AccountTexts['eBondsAccountOpening_200'];

/**
 * What the page works on once loaded. `payers` stays the full sorted list, from which `links` is
 * built again whenever the main account changes, so `links` alone can be assigned.
 */
interface Form extends AccountEligibility {
  /** Those that can pay. */
  readonly payers: readonly LinkRow[];
  /** From where he pays: one main account, and where the market lets him others in further currencies. */
  links: readonly Link<LinkRow>[];
}

/** Opens the account that holds bonds. Whoever has come with a bond then goes on with his order. */
@Component({
  selector: 'open-bond-account',
  imports: [AccountLink, AccountObstacles, AsyncPipe, controls, TaxFormSheet],
  template: `
    @let texts = texts$ | async;
    @let waiting = waiting$ | async;
    @if (texts && waiting) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Open" />
        <main class="page-body">
          @if (form.value; as form) {
            @if (!form.links.length) {
              <notice-box
                kind="warn"
                [title]="texts.Hdr_eBondsAO_NoCashAcct"
                [text]="texts.Txt_eBondsAO_NoCashAcct"
              />
            } @else if (!form.controlFlowId) {
              <account-obstacles
                [reasons]="form.reasons"
                [relationshipId]="order.relationshipId"
                (solved)="goOnSigned($event)"
              />
            } @else {
              <p>{{ texts.Txt_Why }}</p>
              @let main = form.links[0]!;
              <h2>{{ texts.Hdr_Main }}</h2>
              <div class="card">
                <choice-row
                  [label]="labelOf(main, texts)"
                  [options]="main.accounts"
                  [chosen]="main.chosen"
                  [isFixed]="order.opening.isBusy"
                  (chosenChange)="payFrom($event, form)"
                />
              </div>
              @for (link of form.links.slice(1); track link.currencyCode) {
                @if ($first) {
                  <h2>{{ texts.Hdr_Others }}</h2>
                }
                <account-link [link]="link" [isBusy]="order.opening.isBusy" />
              }
              @if (rules.showSettlementAccInfoInAO) {
                <small>{{ texts.Txt_SettlementAccount }}</small>
              }
              @if (isByCurrency && !hasReadReminder) {
                <div class="reminder">
                  <small>{{ texts.Txt_CCY_Reminder }}</small>
                  <button
                    type="button"
                    class="icon-button"
                    [attr.aria-label]="texts.Btn_CloseReminder"
                    (click)="hasReadReminder = true"
                  >
                    <line-icon name="close" />
                  </button>
                </div>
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
                <button type="button" list-row icon="document" (click)="openPDF(riskDisclosureIn(texts))">
                  {{ texts.Lbl_eBondsAO_RiskDisclosure }}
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
            @if (order.opening.isBusy) {
              <small role="status">{{
                isFormMissing ? waiting.Txt_ebonds_AO_PendingQueue : waiting.Txt_ebonds_AO_Processing
              }}</small>
            }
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
      align-items: start;
      padding-block: var(--space-3);
    }

    .reminder {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
    }
  `,
})
export class BondAccountOpeningScreen {
  private readonly accounts = inject(BondAccounts);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly tags = orderTags();
  protected readonly texts$ = loadAccountTexts('eBondsAccountOpening_200');
  protected readonly waiting$ = loadAccountTexts('eBondsAccountOpening_210');
  /**
   * Shared with the other steps of the road. Its `opening` also says whether a request is under
   * way, which locks the choices and turns the button's spinner on.
   */
  protected readonly order = bondPurchaseRoad.state;
  protected readonly rules = inject(AppStore).getGlobalConfig().functionsEligible.ebonds ?? {};
  /**
   * Must stand below `rules`, as fields are set from top to bottom. A missing flag counts as no:
   * then one account pays for all currencies.
   */
  protected readonly isByCurrency = this.rules.showCCYAccountSelectionInAO === true;
  /**
   * Tags of the boxes that are ticked now. The button compares their number with that of the
   * consents.
   */
  protected readonly given = new Set<string>();
  /**
   * Tags ticked at least once. Nothing is taken out again, so a document doesn't reopen when a box
   * is cleared and ticked anew.
   */
  private readonly opened = new Set<string>();
  protected hasReadReminder = false;
  protected isFormOpen = false;
  /** The tax form, since the bank was asked for it. */
  protected hasSigned = false;
  protected error = '';
  /**
   * `forkJoin` gives a form only when both requests have answered, and fails if either does. So
   * the page can't offer accounts without knowing whether he may apply.
   */
  protected readonly form = new Loading(() => {
    const { relationshipId = '' } = this.order;
    return forkJoin([
      this.accounts.fetchSettlementAccount(relationshipId),
      this.accounts.fetchAccountOpenEligibility(relationshipId, this.rules.pendingApplicationProductCode),
    ]).pipe(
      map(([all, eligibility]): Form => {
        // Sorted before the links are made, since `linksTo` takes the rows in the order it finds
        // them.
        const payers = this.sorted(all.map((payer) => this.rowOf(payer)));
        return { ...eligibility, payers, links: this.linksTo(payers) };
      }),
    );
  });

  constructor() {
    this.tags.open('openAccount');
  }

  /**
   * With the flag, an SGD account labelled 'Savings' reads 'SGD Savings'. The row is copied, and
   * its other fields stay.
   */
  private rowOf(payer: LinkableAccount): LinkRow {
    const row = accountRow(payer, this.utils);
    return this.rules.showCCYInDisplayAccountName
      ? { ...row, label: `${payer.currencyCode} ${row.label}` }
      : row;
  }

  /**
   * Where one account pays for all, its currency says nothing, so the label is general.
   */
  protected labelOf({ currencyCode }: Link<LinkRow>, texts: Texts): string {
    if (!this.isByCurrency) return texts.Lbl_Main;
    return currencyCode === dollars ? texts.Lbl_eBondsAO_USD_Account : texts.Lbl_eBondsAO_Currency_Account;
  }

  /** What he has linked besides stays, unless it is in the same currency. */
  protected payFrom(main: LinkRow, form: Form): void {
    // The present links go along as the known ones. Without them, a new main account would undo
    // what he has set for the other currencies.
    form.links = this.linksTo(form.payers, main, form.links);
  }

  /**
   * Called anew by the template at each check, so the objects differ every time. Whatever must
   * last is therefore kept by tag, not by consent.
   */
  protected consentsIn(texts: Texts): readonly Consent[] {
    const consents = [
      { tag: 'consent', text: texts.Txt_eBondsAO_Consent },
      {
        tag: 'terms',
        text: texts.Txt_eBondsAO_TnC_Consent,
        document: { docTitle: texts.Txt_eBondsAO_TnC, docUrl: texts.Link_eBondsAO_TnC },
      },
      { tag: 'risks', text: texts.Txt_eBondsAO_Risk_Consent, document: this.riskDisclosureIn(texts) },
    ];
    // By currency there are four boxes to tick, otherwise three. The button follows the length of
    // this list, so a consent added here is required at once.
    return this.isByCurrency
      ? [...consents, { tag: 'declaration', text: texts.Txt_eBondsAO_Cus_Declaration }]
      : consents;
  }

  protected riskDisclosureIn(texts: Texts): Paper {
    return { docTitle: texts.Lbl_eBondsAO_RiskDisclosure, docUrl: texts.Link_eBondsAO_RiskDisclosure };
  }

  protected selectCheckBox({ tag, document }: Consent): void {
    // `delete` says whether the tag was there. If so, the tap has cleared the box, and there is
    // nothing to open.
    if (this.given.delete(tag)) return;
    this.given.add(tag);
    // Must come before the tag is noted below, or the document would never open by itself.
    if (document && !this.opened.has(tag)) this.openPDF(document);
    this.opened.add(tag);
  }

  protected openPDF(paper: Paper): void {
    this.common.openPDF(paper);
  }

  /**
   * Only an explicit false counts: while nothing is loaded, or the bank doesn't say, no form is
   * asked for. The loaded answer is older than a signature given here, so `hasSigned` overrules
   * it.
   */
  protected get isFormMissing(): boolean {
    return !this.hasSigned && this.form.value?.isFormValid === false;
  }

  /**
   * The button is disabled until all boxes are ticked, so the consents can be reported together
   * here.
   */
  protected goOpenAccount(texts: Texts): void {
    for (const tap of ['consent', 'accountTerms', 'risks', 'bondRisks', 'allTerms', 'openAccount'] as const)
      this.tags.tap(tap);
    // Decides both whether the sheet shows and whether the application must wait. With the sheet
    // open nothing is sent yet: its 'signed' and 'later' call `open`.
    this.isFormOpen = this.isFormMissing;
    if (this.isFormOpen) this.tags.open('taxForm');
    else this.open(texts);
  }

  /** Without the tax form, the account waits for it. */
  protected open(texts: Texts): void {
    // `isFormMissing` is still true here if he has put the form off, and false if he has signed.
    // That decides below where to look for the account and what `lacksForm` becomes.
    const { controlFlowId, links = [] } = this.form.value ?? {};
    this.isFormOpen = false;
    this.error = '';
    // Without this id the bank has not cleared him to apply. The page then shows the obstacles in
    // place of the button.
    if (!controlFlowId) return;
    // The main link is linked from the start, the others by proposal or by his choice. With USD as
    // main, SGD linked and HKD not, the USD and SGD accounts are sent, in that order.
    const payers = links.filter(({ isLinked }) => isLinked).map(({ chosen }) => chosen);
    // One that waits for the form isn't among his accounts yet.
    const whereToLook = this.isFormMissing ? { text: texts.Txt_WhereToLook } : 'accounts';
    const plan = this.accounts.fetchAccountOpening(controlFlowId, payers, whereToLook);
    // A refusal keeps him on the page with the reason, so he can try again. If the outcome is
    // unknown he is led home, as the page can't say whether an account was opened.
    this.order.opening.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Open;
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind !== 'done') return;
      // Written before `goOn`, because the result screen reads `lacksForm` once, when it is
      // created.
      Object.assign(this.order, { payers, lacksForm: this.isFormMissing });
      // Any other state leaves `isAccountNew` as it was. For a first application that is false,
      // and `goOn` leads to the result screen, not to the order.
      if (outcome.reply.state === 'open') noteAccount(foremost(outcome.reply.accounts));
      this.goOn(payers);
    });
  }

  /** An account that has waited for the tax form is open now. */
  protected goOnSigned(accounts: readonly FundAccount[]): void {
    // Comes first, since `goOn` reads the account from the order. If the account remains unnamed,
    // he goes to the result screen even with a bond.
    noteAccounts(accounts);
    this.goOn();
  }

  /** Who has linked no account in the bond's currency can't order it yet: he is back where he has found it. */
  private goOn(payers?: readonly LinkableAccount[]): void {
    const { bond, account, isAccountNew } = this.order;
    // No list at all, as after a signature for an earlier application, counts as able to pay,
    // since the linked currencies aren't known here. An empty list would count as unable.
    const canPay = payers?.some(({ currencyCode }) => currencyCode === bond?.securityCurrencyCode) ?? true;
    const isOrdering = bond && account && isAccountNew;
    // Applies only where accounts are linked by currency. For a USD bond with just SGD and HKD
    // linked, he is sent back. Where one account pays for all, the same choice leads on to the
    // order.
    if (isOrdering && this.isByCurrency && !canPay) this.animation.routingService('backward', '', '');
    else this.wayBack.replace(addressOf(isOrdering ? steps.order : steps.accountResult));
  }

  /**
   * The bond's currency goes first, then SGD, then the local one. For an HKD bond, rows in USD,
   * SGD and HKD come out as HKD, SGD, USD.
   */
  private sorted(payers: readonly LinkRow[]): readonly LinkRow[] {
    const { bond } = this.order;
    return preferring(payers, [bond?.securityCurrencyCode, 'SGD', this.utils.getLocalCurrency()]);
  }

  /** Where there are several, the main one is in dollars if he has any: most bonds are. */
  private linksTo(
    payers: readonly LinkRow[],
    main?: LinkRow,
    known: readonly Link<LinkRow>[] = [],
  ): readonly Link<LinkRow>[] {
    // Empty unless accounts are linked by currency, so that a market with one account for all
    // offers every payer as the main one, not just those in dollars.
    const inDollars = payers.filter(({ currencyCode }) => this.isByCurrency && currencyCode === dollars);
    const accounts = inDollars.length > 0 ? inDollars : payers;
    // On the first call there is no main account, so the test matches no row and the choice is
    // left to `proposed`.
    const chosen = proposed(accounts, ({ accountId }) => accountId === main?.accountId);
    // The page takes an empty list as having no account to pay from: it shows the notice and hides
    // the button.
    if (!chosen) return [];
    const { currencyCode } = chosen;
    // The first entry is dropped because the main link is built below, with its own accounts and
    // choice. Without linking by currency there are no others.
    const [, ...others] = this.isByCurrency ? linksFor(payers, currencyCode, { proposes: 'first' }) : [];
    return [
      { currencyCode, accounts, isFixed: true, isLinked: true, chosen },
      ...others.map((one) => {
        // Proposes the link that the order will need: for an HKD bond with a USD main account, HKD
        // starts linked and SGD doesn't. `goOn` later looks for this currency among the payers.
        const isWanted = one.currencyCode === this.order.bond?.securityCurrencyCode;
        // A former main link is fixed and must not be reused among the others, where he may leave
        // a currency out. If the main account moves from SGD to HKD, SGD gets a fresh entry.
        const before = known.find((link) => !link.isFixed && link.currencyCode === one.currencyCode);
        // A known link is kept whole, with its chosen account and whether it is linked, so his own
        // decision outweighs the proposal.
        return before ?? { ...one, isLinked: isWanted };
      }),
    ];
  }
}

interface Paper {
  readonly docTitle: string;
  readonly docUrl: string;
}

interface Consent {
  /**
   * Must differ within the list. Two consents with one tag would share a tick, and `given` could
   * never reach the number that the button waits for.
   */
  readonly tag: string;
  readonly text: string;
  /** Opens the first time that it is agreed to. */
  readonly document?: Paper;
}
