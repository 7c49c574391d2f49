/*
 * Offers the ways into bonds: the lists by category, the opening of an account, the watchlist, the
 * questions and the chat with a manager. The page waits only for its texts; `day`, `opening` and
 * `managerIsThere$` load beside it and add their parts when they arrive. A tap is first reported
 * and then followed, by `gotoBondListing` to a list with a new search, or by `leadOn` to another
 * page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { filter, map, switchMap } from 'rxjs';
import { lookUp } from '#base/words';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { chat } from '#domains/information/help/public';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { BondRules } from '../../shared/bond-rules';
import { BondsApi } from '../../shared/bonds-api';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { DealingDay } from '../../shared/dealing-day';
import { DayNotices } from '../parts/day-notices';
import { searchFor, steps } from '../road';
import { type Category, kinds } from '../search';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['eBondsBondsCategories_100'];

/** What the bank's reports call these, unlike the bank itself. */
const reported = { All: 'ALL', TopPicks: 'OFFER' } as const;

/** Where the customer begins to look: the bank's own choice, or all bonds of a kind. */
@Component({
  selector: 'bond-categories',
  imports: [AsyncPipe, controls, DayNotices, DealingDay],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          <dealing-day
            [day]="day.value"
            [normal]="texts.Txt_eBondsBondsCategories_Normal_Cutoff"
            [before]="texts.Txt_eBondsBondsCategories_Cutoff_Time_body1"
            [after]="texts.Txt_eBondsBondsCategories_Cutoff_Time_body2"
          />
          <div class="card">
            <button type="button" list-row icon="star" (click)="gotoBondListing('TopPicks')">
              {{ texts.Txt_eBondsBondsCategories_TopPicks }}<small>{{ texts.Txt_TopPicks }}</small>
            </button>
          </div>
          <card-section [title]="texts.Hdr_Categories">
            @for (category of kinds; track category) {
              <button type="button" list-row [icon]="icons[category]" (click)="gotoBondListing(category)">
                {{ nameOf(category, texts) }}<small>{{ texts.Categories[category] }}</small>
              </button>
            }
          </card-section>
          <div class="card">
            @if (opening.value; as opening) {
              <button
                type="button"
                list-row
                icon="account"
                (click)="leadOn(steps.openAccount, 'Open account')"
              >
                {{ texts.Txt_eBondsBondsCategories_OpenAcct }}
                <small>{{
                  opening.isPending ? texts.Txt_eBondsBondsCategories_PendingTile : texts.Txt_OpenAccount
                }}</small>
              </button>
            }
            <button type="button" list-row icon="push" (click)="leadOn(steps.watchlist, 'Watchlist')">
              {{ texts.Btn_Watchlist }}
            </button>
            <button type="button" list-row icon="help" (click)="leadOn(steps.questions, 'FAQ')">
              {{ texts.Btn_Questions }}
            </button>
            @if (managerIsThere$ | async) {
              <button type="button" list-row icon="email" (click)="leadOn(chat, 'Contact RM')">
                {{ texts.Txt_eBondsBondsCategories_ContactRM }}
              </button>
            }
          </div>
        </main>
        <day-notices [day]="day.value" />
      </zorv-page>
    }
  `,
})
export class Categories {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(BondsApi);
  /**
   * Asked up to twice for `opening`: for the customer's relationships, and then for a pending
   * application, but only if the chosen one has no investment account. The last answer is wrapped
   * in an object so that a plain false still shows the row.
   */
  private readonly investors = inject(BondInvestorsApi);
  /**
   * Its `isChosen` is handed to `find` as a bare function, so it must work without `this`. If none
   * is chosen, `find` gives undefined, the filter lets nothing through, and no row for an account
   * shows.
   */
  private readonly investor = inject(ChosenInvestor);
  /**
   * Where `opensAccounts` is false, the filter stops `opening` before it asks for an application.
   */
  private readonly rules = inject(BondRules);
  private readonly tags = bondTags();
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsBondsCategories_100');
  protected readonly kinds = kinds;
  /**
   * Each kind must have its icon here, or `satisfies` fails to compile. The top picks are no kind:
   * they have a row of their own above the others.
   */
  protected readonly icons = {
    All: 'search',
    HighYield: 'cash',
    InvestmentGrade: 'shield',
    ShortTenor: 'clock',
  } as const satisfies Readonly<Record<(typeof kinds)[number], IconName>>;
  /**
   * Here for the template, which passes the addresses to `leadOn`.
   */
  protected readonly steps = steps;
  protected readonly chat = chat;
  /**
   * Until it gives true, the row for the chat is left out.
   */
  protected readonly managerIsThere$ = inject(ManagerChat).isThere$;
  /** Nobody has to wait for it. */
  protected readonly day = new Loading(() => this.bonds.getDealingDay());

  /** Of whoever has no account yet. Asked for with each visit: he may have opened one in between. */
  protected readonly opening = new Loading(() =>
    this.investors.getCustomerValidation().pipe(
      map((all) => all.find(this.investor.isChosen)),
      filter((investor) => this.rules.opensAccounts && investor?.investmentAccount.length === 0),
      switchMap(() => this.investors.fetchPendingApplication()),
      map((isPending) => ({ isPending })),
    ),
  );

  constructor() {
    this.tags.open('categories');
  }

  protected nameOf(category: (typeof kinds)[number], texts: PageTexts): string {
    // The key is put together from the category, HighYield giving
    // `Txt_eBondsBondsCategories_HighYield`. The compiler checks it, so a new kind needs a text of
    // that name, besides its entry in `Categories`.
    return texts[`Txt_eBondsBondsCategories_${category}`];
  }

  protected gotoBondListing(category: Category): void {
    // All is reported as ALL and TopPicks as OFFER; a category that `reported` lacks, such as
    // ShortTenor, goes under its own name.
    this.tags.tap('category', lookUp(reported, category, category));
    // `searchFor` does more than give the address: it drops the search kept in `bondRoad`, so the
    // list begins without the filters of an earlier one.
    this.animation.routingService('forward', '', searchFor(category));
  }

  /** @param option What the bank's reports call it. */
  protected leadOn(address: string, option: string): void {
    this.tags.tap('option', option);
    // Unlike the lists, these pages are reached through `WayBack`, and the kept search stays as it
    // is.
    this.wayBack.leadOn(address);
  }
}
