/*
 * Gives a fund's page its bookmark and toggles the fund on the customer's lists. The lists are
 * kept on the road as ofFund, which header, sheet and toggle share: fundHeader and openAddRemove
 * load it, toggleFund patches it, and the live readers turn it into the icon and the options. The
 * fund itself comes from the visit, which must hold one before these methods run.
 */
import { inject } from '@angular/core';
import { catchError, EMPTY, ignoreElements, merge, type Observable, tap } from 'rxjs';
import type { CallFailure } from '#core/calls/failure';
import { StorageService } from '#core/device/storage-service';
import type { HeaderView } from '#lumora/engine/views';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { FundVisit } from '../fund-explorer/public';
import { sizeOf } from './arranged';
import { FundWatchlistsRoad } from './road';
import * as tags from './tags';
import { bookmarkText, dashboardText } from './texts';
import { type FundWatchlist, Watchlists } from './watchlists';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A fund's page has a bookmark, which puts the fund on a list. */
    isMMFWatchlistEnabled: boolean;
  }
}

/** Outlives the session: the hint shows once on each phone. */
const tooltipClosed = 'isWatchlistBookmarkToolTipClose';

/** On the page of a fund: the lists on which the customer has it, or could have it. */
export class FundBookmarkFdm extends LumoraProviderBase {
  private readonly watchlists = inject(Watchlists);
  private readonly storage = inject(StorageService);
  private readonly visit = inject(FundVisit);
  private readonly bookmarkText = this.texts(bookmarkText);
  private readonly dashboardText = this.texts(dashboardText);
  private readonly road = inject(FundWatchlistsRoad);

  /**
   * The title shows at once, and the bookmark fills as soon as a loaded list has
   * fundPresentIndicator set. If the lists can't be loaded, the error is swallowed and the
   * bookmark stays unfilled, so the page doesn't fail over it.
   */
  fundHeader(): Observable<HeaderView> {
    const { fundName, fundCode } = this.visit.need('fund');
    const isOn = this.rule('isWatchlistEnabled') && this.rule('isMMFWatchlistEnabled');
    // Drops the lists of the fund seen before; otherwise its filled bookmark would show on this
    // page until the new lists arrive.
    this.road.set({ ofFund: undefined });
    const known = isOn ? this.watchlists.getwatchListData(fundCode).pipe(catchError(() => EMPTY)) : EMPTY;
    // The second stream works only through the road: ignoreElements keeps its raw lists from being
    // emitted as headers, and merge ties the loading to the header's subscription.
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

  openAddRemove() {
    // Whoever opens the lists has found the bookmark, so the hint is done with.
    this.closeIntroTooltip();
    return this.load(this.watchlists.getwatchListData(this.visit.need('fund').fundCode), {
      ok: ({ watchlists: ofFund }) => {
        // Stored before the outcome is returned, because the sheet that "lists" opens takes its
        // entry check and its options from ofFund.
        this.road.set({ ofFund });
        if (ofFund.length > 0) return 'lists';
        this.road.startCreation({ isForFund: true });
        return 'none';
      },
    });
  }

  hasFund = () => this.road.has('ofFund');

  getAddRemoveDynamicWatchLists = () =>
    this.road.live(({ ofFund = [] }) =>
      ofFund.map((list) => ({
        title: list.watchListName,
        note: sizeOf(list, this.dashboardText),
        isTicked: list.fundPresentIndicator,
        payload: list,
      })),
    );

  /**
   * Both flags are set before the answer comes: isStale then holds even if the outcome stays
   * unknown, and the sheet for a full list finds its name in concerned.
   */
  toggleFund({ payload: { watchListName: name, fundPresentIndicator: isIn } }: Tap<FundWatchlist>) {
    const { fundCode } = this.visit.need('fund');
    this.road.set({ isStale: true, concerned: name });
    return this.send(
      isIn ? this.watchlists.removeFunds(name, [fundCode]) : this.watchlists.addFund(name, fundCode),
      {
        ok: () => {
          // Patches the list by name instead of loading again. A list without the fund and with a
          // count of 4 becomes ticked with 5; an unknown count stays undefined, so no size is
          // shown.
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
        failed: (why) => (why.customCode === 'LIST_FULL' ? ('full' as const) : this.refuse(why)),
      },
    );
  }

  private refuse = (why: CallFailure) => refused(why, this.dashboardText, this.dashboardText.Err_Other);

  /**
   * The tag bears the label of what the tap is about to do, so it needs the list as it was before
   * the toggle: one that holds the fund gives the text for removing.
   */
  getMFAddFundButtonSiteCatalyst = ({ fundPresentIndicator }: FundWatchlist) =>
    tags.fundToggled(
      fundPresentIndicator ? this.bookmarkText.Btn_MFWatchlist_Remove : this.bookmarkText.Btn_MFWatchlist_Add,
    );
}
