/*
 * Keeps the state of a customer's visit to his fund lists and answers the pages that show and
 * change them. onMFWatchlistClick reads the lists and the funds last traded;
 * getMFWatchlistDetailHeaderset then opens one list, or the traded funds when it gets no name.
 * Views draw on the shared road, so a change to it reaches them without a call between methods.
 * Changes to the funds of a list and new lists mark the road as stale, and refresh reads again on
 * return. The page of a fund has a path of its own through ofFund, which needs no open list.
 */
import { inject } from '@angular/core';
import { catchError, EMPTY, forkJoin, ignoreElements, map, merge, type Observable, of, tap } from 'rxjs';
import { perSession } from '#base/session';
import type { CallFailure } from '#core/calls/failure';
import { StorageService } from '#core/device/storage-service';
import type { HeaderView } from '#lumora/engine/views';
import { a11yLevelHeaderText } from '#lumora/providers/a11y';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { FundVisit } from '../fund-explorer/public';
import { ChosenInvestor } from '../shared/chosen-investor';
import { fundLine, returnIn } from '../shared/fund-lines';
import type { ListedFund } from '../shared/fund-records';
import { listText } from '../fund-explorer/public';
import { arranged, type Order, orders, type Period, periods, type View } from './arranged';
import * as tags from './tags';
import { bookmarkText, creationText, dashboardText, deletionText, listPageText, tradedText } from './texts';
import { type FundWatchlist, Watchlists } from './watchlists';

/**
 * These names merge into the rule module's interface. Two of them are declared in
 * lists-provider.ts as well, so their types have to stay the same in both.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers see which funds they have traded last. */
    lastTradedFund: boolean;
    /** Returns over a single month show, too. */
    is1MOptionWLEnabled: boolean;
    /** A fund's page has a bookmark, which puts the fund on a list. */
    isMMFWatchlistEnabled: boolean;
    /** Investors from across the border have simpler lists. */
    isGBAEnchancementEnabled: boolean;
  }
}

/**
 * View adds the search words, the period and the order, so the whole state can be handed to
 * arranged.
 */
interface Road extends View {
  /** Missing until the bank has told them. */
  readonly lists?: readonly FundWatchlist[];
  /** All his lists, each with whether the fund on show is on it. */
  readonly ofFund?: readonly FundWatchlist[];
  /**
   * Stays as the bank told it. Opening the traded funds copies it into funds, which the views of
   * an open list use.
   */
  readonly traded: readonly ListedFund[];
  /** The list that is open. Without a name, what he has traded last. */
  readonly name?: string;
  /**
   * The funds of whatever is open, unfiltered. Search and order are applied on the way to the
   * screen, so clearing the words brings all of them back.
   */
  readonly funds: readonly ListedFund[];
  /** Codes of those that are to go. */
  readonly marked: readonly string[];
  /** The list that is to go, or that is full. */
  readonly concerned?: string;
  /**
   * Just as typed, blanks included; createList trims it when it sends.
   */
  readonly newName: string;
  readonly refusal?: string;
  /** The new list is for the fund on show. */
  readonly isForFund?: boolean;
  /** Something has changed since the lists were read. */
  readonly isStale?: boolean;
  /** The bank could only tell what he has traded. */
  readonly areUntold?: boolean;
}

/** Each page says in its own words how many funds a list has. */
interface CountWords {
  /**
   * Follows the number directly, so any blank between the two has to be part of the text.
   */
  readonly Txt_MFWatchlist_FundCount: string;
}

/** Outlives the session: the hint shows once on each phone. */
const tooltipClosed = 'isWatchlistBookmarkToolTipClose';

/**
 * A named list starts with this view whenever it is opened. The view of traded funds starts with a
 * copy, which then changes with the customer's choices.
 */
const usual: Pick<View, 'period' | 'order'> = { period: '3y', order: 'last_traded_time' };

/** How he wants to see the funds that he has traded last, as long as he is signed on. */
const tradedView = perSession(() => ({ ...usual }));

/** Lists of funds on which a customer keeps an eye, and the funds that he has traded last. */
export class FundWatchlistsFdm extends LumoraProviderBase {
  private readonly watchlists = inject(Watchlists);
  private readonly storage = inject(StorageService);
  private readonly visit = inject(FundVisit);
  private readonly investor = inject(ChosenInvestor);
  private readonly bookmarkText = this.texts(bookmarkText);
  private readonly creationText = this.texts(creationText);
  private readonly dashboardText = this.texts(dashboardText);
  private readonly deletionText = this.texts(deletionText);
  private readonly listPageText = this.texts(listPageText);
  private readonly tradedText = this.texts(tradedText);
  private readonly listText = this.texts(listText);
  /**
   * lists is left out on purpose of the start state: isOpen tells by it whether the dashboard has
   * been read. An empty array here would let the guarded pages open without data.
   */
  private readonly road = this.flow((): Road => ({
    traded: [],
    funds: [],
    marked: [],
    newName: '',
    ...usual,
    words: '',
  }));

  // All lists

  /** Whoever has just deleted his last list sees that he has none. Others without any are asked to create one. */
  onMFWatchlistClick({ params }: Entry) {
    // Comes first because read() below asks for the trades of the investor's relationshipId.
    this.investor.choose(params);
    if (this.mustReadFirst()) return of({ key: 'LANDING', args: { wantsWatchlists: true } } as const);
    return this.read().pipe(
      map(({ lists, traded }) => {
        if (!lists && !traded?.length) return 'RETRIEVE_ERROR' as const;
        // Views can count on arrays from here on. What gets lost by that, whether the customer has
        // no lists or the bank didn't tell, is kept in areUntold.
        this.road.set({ lists: lists ?? [], traded: traded ?? [], isStale: false, areUntold: !lists });
        // Traded funds are enough to show the dashboard: with no lists and one trade hasNone is
        // false, and the customer isn't asked to create a list.
        const hasNone = !lists?.length && !traded?.length;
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
    // Both parts are needed: whoever has relationships in the visit's state, or started elsewhere,
    // passes without being asked.
    const hasMissedIt = this.visit.state.relationships === undefined && this.visit.start === 'LvqEMF2';
    const mustRead = this.commonService.countryCode === 'HK' && this.rule('eMF2DisclaimerPage');
    return hasMissedIt && mustRead && !this.getValue('Disclaimer_Accept');
  }

  /** What the bank can't tell is missing. What the market doesn't have is empty. */
  private read() {
    // Keeps three cases apart: a list of what was found, [] for a rule that is off, and undefined
    // for a failure. onMFWatchlistClick and refresh both treat undefined differently from [].
    const ask = <Data, Found>(
      isOn: boolean,
      request: Observable<Data>,
      ok: (data: Data) => readonly Found[],
    ): Observable<readonly [readonly Found[] | undefined]> =>
      isOn
        ? this.load(request, { ok: (data) => [ok(data)] as const, failed: () => [undefined] as const })
        : of([[]] as const);
    // Both requests run at the same time. As ask turns a failure into a value, one that fails
    // doesn't end the other.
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
   * Inside this function, of is the word for the slash and hides the rxjs function of that name.
   */
  getMFWatchlistDashboardSubHeader = () =>
    this.road.live(({ lists: { length: count } = [], areUntold }) => {
      if (areUntold) return undefined;
      const { Lbl_MFWatchlist_WatchlistLimit: limit, Lbl_Accessibility_Slash: of } = this.dashboardText;
      const spoken = a11yLevelHeaderText(2, `${count} ${of} ${limit}`);
      return { textValue: `${count}/${limit}`, a11yUIUXAria: { textValue: spoken } };
    });

  /**
   * The row of traded funds comes first and has an empty payload, which
   * getMFWatchlistDetailHeaderset takes as the sign to open them. isSimple is settled when the
   * view is asked for, not with each change of the road.
   */
  getWatchlistData = () => {
    const isSimple = this.visit.isAcrossBorder && this.rule('isGBAEnchancementEnabled');
    return this.road.live(({ lists = [], traded }) => [
      ...(traded.length > 0
        ? [
            {
              title: this.tradedText.Lbl_MFWatchlist_LastTraded,
              note: this.countOf(traded.length),
              imageIcon: 'c-history',
              payload: '',
            },
          ]
        : []),
      ...lists.map((list, place) => ({
        sectionTitle: place === 0 ? this.dashboardText.Lbl_MFWatchlist_YourWatchlist : undefined,
        title: list.watchListName,
        note: isSimple ? undefined : this.sizeOf(list),
        imageIcon: 'c-bookmark',
        payload: list.watchListName,
      })),
    ]);
  };

  private countOf = (count: number, words: CountWords = this.dashboardText): string =>
    `${count}${words.Txt_MFWatchlist_FundCount}`;

  /**
   * An unknown count gives no note at all, while a count of 0 is shown as 0.
   */
  private sizeOf = ({ totalFundCount: count }: FundWatchlist, words?: CountWords): string | undefined =>
    count === undefined ? undefined : this.countOf(count, words);

  hasLists = () => this.road.live(({ lists = [] }) => lists.length > 0);
  renderWatchlistDashboardNoWLmsg = () =>
    this.road.live(({ lists = [], traded }) => lists.length === 0 && traded.length === 0);

  /** Where he has been, he may have changed what they hold. */
  refresh() {
    // Runs each time a page shows, so it answers at once unless something has changed. Without a
    // name it asks for no funds and leaves those on show alone.
    const { isStale, name } = this.road.state;
    if (!isStale) return undefined;
    const funds = name
      ? this.load(this.watchlists.getFunds(name), {
          ok: ({ funds: found }) => found,
          failed: () => undefined,
        })
      : of(undefined);
    // Writes everything in one step, so lists and funds change together. A part that failed adds
    // no key and the earlier value remains.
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

  // One of them

  getMFWatchlistDetailHeaderset({ payload: name }: Tap<string>) {
    if (!name) {
      // name is set to undefined explicitly, because leaving it out would keep the last list's
      // name, and the traded funds would pass for that list. No request is needed, as
      // onMFWatchlistClick has already read them.
      this.road.set({ ...tradedView(), words: '', name: undefined, funds: this.road.state.traded });
      return of('lastTrade' as const);
    }
    return this.load(this.watchlists.getFunds(name), {
      ok: ({ funds }) => {
        // Written when the funds have arrived, so a refusal leaves the list that was open before
        // untouched. The search words of the last list are dropped.
        this.road.set({ ...usual, words: '', name, funds });
        return 'watchlist';
      },
      failed: () => 'refused',
    });
  }

  hasName = () => this.road.has('name');
  listName = () => this.road.state.name ?? '';

  search = () => this.road.live(({ words }) => ({ value: words }));

  searchFor({ payload: words }: Tap<string>): void {
    this.road.set({ words });
  }

  /**
   * Counts all funds of the list, even while a search shows fewer.
   */
  getWatchlistFundsCount = () =>
    this.road.live(({ funds }) =>
      this.visit.isAcrossBorder ? '' : this.countOf(funds.length, this.listPageText),
    );
  hasFunds = () => this.road.live(({ funds }) => funds.length > 0);

  /**
   * Tells apart why no row shows. Five funds of which none match the words give the text for a
   * search without result; an empty list and a customer without trades each have their own.
   */
  getWatchlistNoDetails = () =>
    this.road.live(({ name, funds }) => {
      if (funds.length > 0) return this.listPageText.Txt_MFWatchlist_NoResult;
      return name
        ? this.listPageText.Txt_MFWatchlist_BlankWatchlist
        : this.tradedText.Txt_MFWatchlist_NoRecentlyTrade;
    });

  /**
   * Goes with getWatchlistNoDetails and has to test the same cases in the same order, or title and
   * advice would contradict each other.
   */
  wayOut = () =>
    this.road.live(({ name, funds }) => {
      if (funds.length > 0) return this.listPageText.Txt_MFWatchlist_NoResultText;
      return name
        ? this.listPageText.Txt_MFWatchlist_StartToAdd
        : this.tradedText.Txt_MFWatchlist_StartToTrade;
    });

  /**
   * Uses the same arrangement as rows, so the message appears exactly when there are no rows.
   */
  showsNone = () => this.road.live((state) => arranged(state.funds, state).length === 0);

  /**
   * The period picks which return a line shows, so a new choice redraws the lines without a
   * request.
   */
  rows = () =>
    this.road.live((state) =>
      arranged(state.funds, state).map((fund) =>
        fundLine(fund, { ...this.listText, earned: returnIn(fund, periods[state.period]) }, this.appUtils),
      ),
    );

  /**
   * Searches the options for periods and orders as one list, so a value must not occur in both, or
   * the first label would win. A value without a label gives '', which the pickers below use to
   * leave it out.
   */
  private nameOf(choice: Period | Order): string {
    const { DisplayReturn_Options, SortBy_Options } = this.tradedText;
    return [...DisplayReturn_Options, ...SortBy_Options].find(({ value }) => value === choice)?.label ?? '';
  }

  periodName = () => this.road.live(({ period }) => ({ chosen: this.nameOf(period) }));
  orderName = () => this.road.live(({ order }) => ({ chosen: this.nameOf(order) }));

  /**
   * A period needs a label from the market, and '1m' needs its rule as well. The cast is there
   * because Object.keys returns plain strings.
   */
  getMFLastTradedDisplayReturnContent = () =>
    this.road.live(({ period: chosen }) =>
      (Object.keys(periods) as Period[])
        .filter((period) => this.nameOf(period) && (period !== '1m' || this.rule('is1MOptionWLEnabled')))
        .map((period) => ({ title: this.nameOf(period), isChosen: period === chosen, payload: period })),
    );

  getMFLastTradedSortbyContent = () =>
    this.road.live(({ order: chosen }) =>
      orders
        .map((order) => ({ title: this.nameOf(order), isChosen: order === chosen, payload: order }))
        // The market names those that it wants.
        .filter(({ title }) => title),
    );

  choosePeriod({ payload: period }: Tap<Period>): void {
    this.show({ period });
  }

  chooseOrder({ payload: order }: Tap<Order>): void {
    this.show({ order });
  }

  /**
   * Changes the page on show, and for traded funds also the object kept for the session, in place.
   * Someone who picks '1m' there, then opens a list, sees that list with '3y' and finds '1m' again
   * when he returns to his trades.
   */
  private show(view: Partial<typeof usual>): void {
    this.road.set(view);
    if (!this.road.state.name) Object.assign(tradedView(), view);
  }

  // Taking funds out

  startRemoval(): void {
    this.road.set({ marked: [] });
  }

  removalOptions = () =>
    this.road.live(({ funds, marked }) =>
      funds.map(({ fundName, fundCode }) => ({
        title: fundName,
        isTicked: marked.includes(fundCode),
        payload: fundCode,
      })),
    );

  /**
   * A second tap takes the mark away: with A marked, tapping B gives A and B, and tapping A then
   * leaves B. A new array is made each time rather than changing the one in the state.
   */
  mark({ payload: code }: Tap<string>): void {
    const { marked } = this.road.state;
    this.road.set({
      marked: marked.includes(code) ? marked.filter((one) => one !== code) : [...marked, code],
    });
  }

  hasMarked = () => this.road.live(({ marked }) => marked.length > 0);

  markedFunds = () => this.allMarked.map(({ fundName: title }) => ({ title }));

  /**
   * Follows the order of the list, not that of the taps, and skips codes whose fund is no longer
   * in it.
   */
  private get allMarked(): readonly ListedFund[] {
    const { funds, marked } = this.road.state;
    return funds.filter(({ fundCode }) => marked.includes(fundCode));
  }

  /**
   * Needs an open list with a name. Once the bank agrees, the funds are taken out of the state
   * here, so the list is right before it is read again.
   */
  removeMarked() {
    const { marked, funds } = this.road.state;
    return this.change(this.watchlists.removeFunds(this.road.need('name'), marked), () => {
      this.road.set({ funds: funds.filter(({ fundCode }) => !marked.includes(fundCode)), marked: [] });
      return 'removed' as const;
    });
  }

  /**
   * The mark comes before the request, so the next refresh reads again even if the answer is a
   * refusal or never arrives. The const type parameter keeps 'removed' as a literal, to which a
   * page can map a step.
   */
  private change<const Done extends string>(request: Observable<unknown>, ok: () => Done) {
    this.road.set({ isStale: true });
    return this.send(request, { ok, failed: (why) => this.refuse(why) });
  }

  /**
   * An arrow function, so deleteList can hand it on as it is without losing this.
   */
  private refuse = (why: CallFailure) => refused(why, this.dashboardText, this.dashboardText.Err_Other);

  // Deleting and creating lists

  getDynamicWatchLists = () =>
    this.road.live(({ lists = [] }) =>
      lists.map((list) => ({
        title: list.watchListName,
        note: this.sizeOf(list, this.deletionText),
        value: this.deletionText.Btn_MFWatchlist_Remove,
        payload: list.watchListName,
      })),
    );

  chooseDeletion({ payload: concerned }: Tap<string>): void {
    this.road.set({ concerned });
  }

  /**
   * The question and deleteList look at concerned, not at name, so the same steps serve a list
   * chosen from all of them.
   */
  deleteOpenList(): void {
    this.road.set({ concerned: this.road.state.name });
  }

  hasConcerned = () => this.road.has('concerned');

  /**
   * join turns a missing name into nothing. Any blanks or quotes around the name have to come from
   * the two texts.
   */
  getDeleteWatchlistData = (): string =>
    [
      this.deletionText.Txt_MFWatchlist_DeleteList1,
      this.road.state.concerned,
      this.deletionText.Txt_MFWatchlist_DeleteList2,
    ].join('');

  deleteList = () =>
    this.send(this.watchlists.delete(this.road.need('concerned')), {
      // isKnown goes back to onMFWatchlistClick with the customer. If that was his last list, he
      // then sees the empty dashboard instead of the sheet for a new list.
      ok: () => ({ key: 'deleted', args: { isKnown: true } }) as const,
      failed: this.refuse,
      unknown: () => ({ key: 'unknown', args: { isKnown: true } }) as const,
    });

  startCreation(): void {
    this.road.set({ newName: '', refusal: undefined, isForFund: false });
  }

  /**
   * isForFund decides what createList answers: true leads back to the lists of the fund, false to
   * the dashboard.
   */
  startCreationForFund(): void {
    this.road.set({ newName: '', refusal: undefined, isForFund: true });
  }

  nameField = () =>
    this.road.live(({ newName, refusal }) =>
      fieldView({ value: newName, hint: this.creationText.Txt_MFWatchlist_NameHint, error: refusal }),
    );

  typeName({ payload: newName }: Tap<string>): void {
    this.road.set({ newName, refusal: undefined });
  }

  hasNewName = () => this.road.live(({ newName }) => newName.trim() !== '');

  createList() {
    // Both are read up front, as startCreation in ok sets isForFund to false before the answer is
    // chosen.
    const { newName, isForFund } = this.road.state;
    this.road.set({ isStale: true });
    return this.send(this.watchlists.create(newName.trim()), {
      ok: () => {
        this.startCreation();
        if (!isForFund) return { key: 'created', args: { isKnown: true } } as const;
        return 'forFund' as const;
      },
      failed: (why) => {
        // The sheet stays open, so the reason goes into the state for nameField instead of to a
        // page of its own. The name remains for the customer to correct.
        this.road.set({ refusal: this.refuse(why).args?.reason });
        return 'refused';
      },
      unknown: () => ({ key: 'unknown', args: { isKnown: true } }) as const,
    });
  }

  // On the page of a fund

  fundHeader(): Observable<HeaderView> {
    // Needs a fund in the visit. The header appears at once with an empty bookmark, which fills
    // when the bank has answered.
    const { fundName, fundCode } = this.visit.need('fund');
    const isOn = this.rule('isWatchlistEnabled') && this.rule('isMMFWatchlistEnabled');
    // Clears what was read for the fund before; otherwise its bookmark would show on this one
    // until the answer comes.
    this.road.set({ ofFund: undefined });
    // A failed request ends quietly, and the header keeps its empty bookmark. With either rule
    // off, nothing is asked and there is no icon.
    const known = isOn ? this.watchlists.getwatchListData(fundCode).pipe(catchError(() => EMPTY)) : EMPTY;
    // The second stream passes no value on: it writes ofFund to the road, and the first then gives
    // a new header. One list out of three with the fund on it is enough for 'c-bookmark-filled'.
    return merge(
      this.road.live(({ ofFund = [] }) => ({
        titleText: fundName,
        rightBtnIcon: isOn
          ? `c-bookmark${ofFund.some((one) => one.fundPresentIndicator) ? '-filled' : ''}`
          : '',
        headerTooltip: {
          showTooltip: isOn && this.storage.getItemLocalStorage(tooltipClosed) !== true,
          content: this.bookmarkText.Lbl_MFWatchlist_IntroTooltip,
          a11yAria: { closeIcon: { ariaLabel: this.bookmarkText.Lbl_Accessibility_Close } },
        },
      })),
      known.pipe(
        tap(({ watchlists: ofFund }) => this.road.set({ ofFund })),
        ignoreElements(),
      ),
    );
  }

  closeIntroTooltip(): void {
    this.storage.setItemLocalStorage(tooltipClosed, true);
  }

  /**
   * Whoever has used the bookmark no longer needs the hint, so it is closed for good. Without any
   * list the draft is prepared for this fund at once, and 'none' tells the page so.
   */
  openAddRemove() {
    this.closeIntroTooltip();
    return this.load(this.watchlists.getwatchListData(this.visit.need('fund').fundCode), {
      ok: ({ watchlists: ofFund }) => {
        this.road.set({ ofFund });
        if (ofFund.length > 0) return 'lists';
        this.startCreationForFund();
        return 'none';
      },
    });
  }

  hasFund = () => this.road.has('ofFund');

  /**
   * The whole list is the payload, since toggleFund and its tag need to know whether the fund is
   * on it, not just the name.
   */
  getAddRemoveDynamicWatchLists = () =>
    this.road.live(({ ofFund = [] }) =>
      ofFund.map((list) => ({
        title: list.watchListName,
        note: this.sizeOf(list),
        isTicked: list.fundPresentIndicator,
        payload: list,
      })),
    );

  toggleFund({ payload: { watchListName: name, fundPresentIndicator: isIn } }: Tap<FundWatchlist>) {
    const { fundCode } = this.visit.need('fund');
    // concerned is set before the outcome is known, because the sheet for a full list reads it and
    // opens on the answer 'full'.
    this.road.set({ isStale: true, concerned: name });
    return this.send(
      isIn ? this.watchlists.removeFunds(name, [fundCode]) : this.watchlists.addFund(name, fundCode),
      {
        ok: () => {
          // Mirrors the change in the state, so the sheet needs no new request. Adding to a list
          // of 4 funds ticks it and gives 5, removing gives 3, and an unknown count stays unknown.
          // Lists are matched by name, and the others keep their objects.
          this.road.set({
            ofFund: this.road.state.ofFund?.map((one) =>
              one.watchListName === name
                ? {
                    ...one,
                    fundPresentIndicator: !isIn,
                    totalFundCount:
                      one.totalFundCount === undefined ? undefined : one.totalFundCount + (isIn ? -1 : 1),
                  }
                : one,
            ),
          });
          return 'changed';
        },
        // A full list is no failure to report but a choice for the customer, who may go and make
        // room on it.
        failed: (why) => (why.customCode === 'LIST_FULL' ? ('full' as const) : this.refuse(why)),
      },
    );
  }

  /**
   * Opens the list like a tap on the dashboard, so view and search words start afresh.
   */
  editFullList = () => this.getMFWatchlistDetailHeaderset({ payload: this.road.need('concerned') });

  // What the bank's analytics hear

  getMFWatchlistExistingSiteCatalyst = () => tags.dashboardShown((this.road.state.lists?.length ?? 0) > 0);
  getMFWatchlistCreateNewSiteCatalyst = () =>
    this.road.state.lists?.length ? undefined : tags.creationShown;
  /**
   * Gives no tag for the traded funds, whose page shares this block with named lists.
   */
  getMFChangePeriodSiteCatalyst = () => (this.road.state.name ? tags.taps.changePeriod : undefined);
  cancelDeletionTag = () =>
    tags.deletionAnswered(this.isOpenConcerned, this.deletionText.Btn_MFWatchlist_Cancel);
  confirmDeletionTag = () =>
    tags.deletionAnswered(this.isOpenConcerned, this.deletionText.Btn_MFWatchlist_Proceed);

  /**
   * Tells whether the list to be deleted is the one that is open. The test for undefined matters,
   * since name and concerned can both be missing.
   */
  private get isOpenConcerned(): boolean {
    const { name, concerned } = this.road.state;
    return name !== undefined && name === concerned;
  }

  getMFExistingWatchlistSiteCatalyst = (name: string) =>
    name ? tags.listOpened(name) : tags.taps.lastTraded;
  /**
   * Names what the tap is about to do, so it has to be given the list as it was before toggleFund
   * changed it.
   */
  getMFAddFundButtonSiteCatalyst = ({ fundPresentIndicator }: FundWatchlist) =>
    tags.fundToggled(
      fundPresentIndicator ? this.bookmarkText.Btn_MFWatchlist_Remove : this.bookmarkText.Btn_MFWatchlist_Add,
    );
  getMFWatchlistRemovefundsSiteCatalyst = () => tags.fundsMarked(this.allMarked);
  /**
   * A missing name is the sign for traded funds here as well, so the tag can tell the two kinds of
   * page apart.
   */
  sortTag = () => {
    const { name, order } = this.road.state;
    return tags.sorted(name !== undefined, this.nameOf(order));
  };
  periodTag = () => {
    const { name, period } = this.road.state;
    return tags.periodChosen(name !== undefined, this.nameOf(period));
  };
  searchTag = () => tags.listSearched(this.road.state.name !== undefined, this.road.state.words);
}
