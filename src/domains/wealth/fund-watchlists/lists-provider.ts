/*
 * Serves the dashboard of a customer's fund lists and the steps that create or delete one.
 * Everything starts with onMFWatchlistClick, which settles the investor, reads the lists and the
 * funds last traded side by side, and puts both into the injected road, from which the views and
 * tags draw. Deleting and creating send a request and answer with a key that says where to go
 * next. Both mark the road as stale before they send, and refresh reads again when it finds that
 * mark.
 */
import { inject } from '@angular/core';
import { forkJoin, map, type Observable, of } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { a11yLevelHeaderText } from '#lumora/providers/a11y';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { FundVisit } from '../fund-explorer/public';
import { ChosenInvestor } from '../shared/chosen-investor';
import { fundCount, sizeOf } from './arranged';
import { FundWatchlistsRoad } from './road';
import * as tags from './tags';
import { creationText, dashboardText, deletionText, tradedText } from './texts';
import { Watchlists } from './watchlists';

/**
 * Merges with the interface that the rule module declares. The provider in provider.ts declares
 * both names too, which TypeScript accepts as long as the types agree.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see which funds they have traded last. */
    lastTradedFund: boolean;
    /** Investors from across the border have simpler lists. */
    isGBAEnchancementEnabled: boolean;
  }
}

/** Lists of funds on which a customer keeps an eye: which he has, new ones, and those that are to go. */
export class FundWatchlistsFdm extends LumoraProviderBase {
  private readonly watchlists = inject(Watchlists);
  private readonly visit = inject(FundVisit);
  private readonly investor = inject(ChosenInvestor);
  private readonly creationText = this.texts(creationText);
  private readonly dashboardText = this.texts(dashboardText);
  private readonly deletionText = this.texts(deletionText);
  private readonly tradedText = this.texts(tradedText);
  private readonly road = inject(FundWatchlistsRoad);

  /** Whoever has just deleted his last list sees that he has none. Others without any are asked to create one. */
  onMFWatchlistClick({ params }: Entry) {
    // Has to come before read(), which passes investor.relationshipId to the request for traded
    // funds.
    this.investor.choose(params);
    if (this.mustReadFirst()) return of({ key: 'LANDING', args: { wantsWatchlists: true } } as const);
    return this.read().pipe(
      map(({ lists, traded }) => {
        // Missing lists alone are no error: with two traded funds the dashboard still opens, and
        // areUntold records the gap. Without traded funds either, there is nothing to show.
        if (!lists && !traded?.length) return 'RETRIEVE_ERROR' as const;
        this.road.set({ lists: lists ?? [], traded: traded ?? [], isStale: false, areUntold: !lists });
        const hasNone = !lists?.length && !traded?.length;
        // isKnown must be the boolean true, as deleteList and createList pass it. The text 'true'
        // would not count.
        return hasNone && params['isKnown'] !== true
          ? ('LUMORA_WATCHLIST_NEW' as const)
          : ('LUMORA_WATCHLIST_EXISTING' as const);
      }),
    );
  }

  /**
   * A link leads past the page on which customers read what funds risk. In Hong Kong, they have to. Those whom that page
   * doesn't serve need not.
   */
  private mustReadFirst(): boolean {
    const hasMissedIt = this.visit.state.relationships === undefined && this.visit.start === 'LvqEMF2';
    const mustRead = this.commonService.countryCode === 'HK' && this.rule('eMF2DisclaimerPage');
    return hasMissedIt && mustRead && !this.getValue('Disclaimer_Accept');
  }

  /** What the bank can't tell is missing. What the market doesn't have is empty. */
  private read() {
    // Wraps the answer in a tuple of one, so that a failure travels on as [undefined] and doesn't
    // cost the other answer. With lists switched off and a failed request for trades, read() ends
    // with lists: [] and traded: undefined.
    const ask = <Data, Found>(
      isOn: boolean,
      request: Observable<Data>,
      ok: (data: Data) => readonly Found[],
    ): Observable<readonly [readonly Found[] | undefined]> =>
      isOn
        ? this.load(request, { ok: (data) => [ok(data)] as const, failed: () => [undefined] as const })
        : of([[]] as const);
    // forkJoin answers once both have completed. The requests are built even when a rule is off,
    // but then of([[]]) takes their place and nothing here subscribes to them.
    return forkJoin([
      ask(
        this.rule('isWatchlistEnabled'),
        this.watchlists.getwatchListData(),
        ({ watchlists }) => watchlists,
      ),
      ask(
        this.rule('lastTradedFund'),
        this.watchlists.getMFLastTradedFundList(this.investor.relationshipId),
        ({ funds }) => funds,
      ),
    ]).pipe(map(([[lists], [traded]]) => ({ lists, traded })));
  }

  isOpen = () => this.road.has('lists');

  /**
   * After a failure the road holds an empty array, which would read as a count of 0, so areUntold
   * suppresses the header. With three lists and a limit text of 10 it shows 3/10, while the spoken
   * text has Lbl_Accessibility_Slash where the slash stands.
   */
  getMFWatchlistDashboardSubHeader = () =>
    this.road.live(({ lists: { length: count } = [], areUntold }) => {
      if (areUntold) return undefined;
      const { Lbl_MFWatchlist_WatchlistLimit: limit, Lbl_Accessibility_Slash: of } = this.dashboardText;
      const spoken = a11yLevelHeaderText(2, `${count} ${of} ${limit}`);
      return { textValue: `${count}/${limit}`, a11yUIUXAria: { textValue: spoken } };
    });

  /**
   * The row of funds last traded carries an empty payload instead of a list's name, and
   * getMFExistingWatchlistSiteCatalyst tells it apart by that. The section title goes to the first
   * list alone, so it is drawn once above them.
   */
  getWatchlistData = () => {
    const isSimple = this.visit.isAcrossBorder && this.rule('isGBAEnchancementEnabled');
    return this.road.live(({ lists = [], traded }) => [
      ...(traded.length > 0
        ? [
            {
              title: this.tradedText.Lbl_MFWatchlist_LastTraded,
              note: fundCount(traded.length, this.dashboardText),
              imageIcon: 'c-history',
              payload: '',
            },
          ]
        : []),
      ...lists.map((list, place) => ({
        sectionTitle: place === 0 ? this.dashboardText.Lbl_MFWatchlist_YourWatchlist : undefined,
        title: list.watchListName,
        note: isSimple ? undefined : sizeOf(list, this.dashboardText),
        imageIcon: 'c-bookmark',
        payload: list.watchListName,
      })),
    ]);
  };

  hasLists = () => this.road.live(({ lists = [] }) => lists.length > 0);
  renderWatchlistDashboardNoWLmsg = () =>
    this.road.live(({ lists = [], traded }) => lists.length === 0 && traded.length === 0);

  /** Where he has been, he may have changed what they hold. */
  refresh() {
    const { isStale, name } = this.road.state;
    if (!isStale) return undefined;
    const funds = name
      ? this.load(this.watchlists.getFunds(name), {
          ok: ({ funds: found }) => found,
          failed: () => undefined,
        })
      : of(undefined);
    // A part that failed is undefined and spreads to nothing, so the road keeps what it had. An
    // empty array is truthy and does replace the old one, which is how the last list disappears.
    return forkJoin([this.read(), funds]).pipe(
      map(([{ lists, traded }, found]): void =>
        this.road.set({
          ...(lists && { lists }),
          ...(traded && { traded }),
          ...(found && { funds: found }),
          isStale: false,
        }),
      ),
    );
  }

  // Deleting and creating lists

  getDynamicWatchLists = () =>
    this.road.live(({ lists = [] }) =>
      lists.map((list) => ({
        title: list.watchListName,
        note: sizeOf(list, this.deletionText),
        value: this.deletionText.Btn_MFWatchlist_Remove,
        payload: list.watchListName,
      })),
    );

  chooseDeletion({ payload: concerned }: Tap<string>): void {
    this.road.set({ concerned });
  }

  deleteOpenList(): void {
    // deleteList works on concerned alone, so the open list has to be copied there before the
    // customer is asked.
    this.road.set({ concerned: this.road.state.name });
  }

  hasConcerned = () => this.road.has('concerned');

  getDeleteWatchlistData = (): string =>
    [
      this.deletionText.Txt_MFWatchlist_DeleteList1,
      this.road.state.concerned,
      this.deletionText.Txt_MFWatchlist_DeleteList2,
    ].join('');

  deleteList() {
    // Set before sending, so that a refusal or an unknown outcome leads to a fresh read as well.
    this.road.set({ isStale: true });
    const deleted = { key: 'deleted', args: { isKnown: true } } as const;
    return this.send(this.watchlists.delete(this.road.need('concerned')), {
      ok: () => deleted,
      // He may have deleted it on another phone. Either way it is gone.
      failed: (why) => (why.customCode === 'NO_SUCH_LIST' ? deleted : this.refuse(why)),
      unknown: () => ({ key: 'unknown', args: { isKnown: true } }) as const,
    });
  }

  startCreation = (): void => this.road.startCreation({ isForFund: false });
  startCreationForFund = (): void => this.road.startCreation({ isForFund: true });

  nameField = () =>
    this.road.live(({ newName, refusal }) =>
      fieldView({ value: newName, hint: this.creationText.Txt_MFWatchlist_NameHint, error: refusal }),
    );

  typeName({ payload: newName }: Tap<string>): void {
    this.road.set({ newName, refusal: undefined });
  }

  hasNewName = () => this.road.live(({ newName }) => newName.trim() !== '');

  createList() {
    // Taken before the request, because startCreation in ok resets the draft with isForFund:
    // false, and the choice between created and forFund still needs the old value.
    const { newName, isForFund } = this.road.state;
    this.road.set({ isStale: true });
    return this.send(this.watchlists.create(newName.trim()), {
      ok: () => {
        this.startCreation();
        if (!isForFund) return { key: 'created', args: { isKnown: true } } as const;
        return 'forFund' as const;
      },
      failed: (why) => {
        // nameField shows this reason below what was typed, and typeName clears it with the next
        // change.
        this.road.set({ refusal: this.refuse(why).args?.reason });
        return 'refused';
      },
      unknown: () => ({ key: 'unknown', args: { isKnown: true } }) as const,
    });
  }

  private refuse = (why: CallFailure) => refused(why, this.dashboardText, this.dashboardText.Err_Other);

  // What the bank's analytics hear

  getMFWatchlistExistingSiteCatalyst = () => tags.dashboardShown((this.road.state.lists?.length ?? 0) > 0);
  getMFWatchlistCreateNewSiteCatalyst = () =>
    this.road.state.lists?.length ? undefined : tags.creationShown;
  cancelDeletionTag = () =>
    tags.deletionAnswered(this.isOpenConcerned, this.deletionText.Btn_MFWatchlist_Cancel);
  confirmDeletionTag = () =>
    tags.deletionAnswered(this.isOpenConcerned, this.deletionText.Btn_MFWatchlist_Proceed);

  private get isOpenConcerned(): boolean {
    const { name, concerned } = this.road.state;
    // Without the first test, two undefined values would match, and the tag would report an open
    // list where there is none.
    return name !== undefined && name === concerned;
  }

  getMFExistingWatchlistSiteCatalyst = (name: string) =>
    name ? tags.listOpened(name) : tags.taps.lastTraded;
}
