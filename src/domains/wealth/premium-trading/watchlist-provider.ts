/*
 * Loads a premium client's watchlists and creates, renames and deletes them, with all state in the
 * shared road. Names pass through it too: startNaming fills in the name, typeName changes it, and
 * create or rename sends it trimmed. Creation has a submission of its own, while the other changes
 * share the one from nextChange. Loading the lists renews both, so a change without a known
 * outcome is settled by a fresh look at the bank's lists.
 */
import { of, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, refused } from '#lumora/providers/views';
import type { Share } from './premium-trades';
import type { Watchlist } from './premium-watchlists';
import * as tags from './tags';
import { newWatchlistText } from './texts';
import { PremiumWatchlistProvider } from './watchlist-provider-base';
import { asOpened } from './watchlist-road';

/** How many lists of his own he can have, and how many letters of its name are in a message. */
const most = { lists: 10, letters: 12 } as const;

/** The watchlists of a premium client: which he has, new ones, their names, and those that are to go. */
export class TqnWatchlistFdm extends PremiumWatchlistProvider {
  private readonly newText = this.texts(newWatchlistText);

  loadAndRefreshWatchlists() {
    return this.load(this.watchlists.tqnGetWatchLists(), {
      ok: (lists) => {
        this.road.state.change.renew();
        this.road.state.creation.renew();
        // The share goes as well, so that a list made from here on is opened and not taken as one
        // made for that share.
        this.road.set({ lists, share: undefined });
        return 'shown';
      },
      failed: (why) => this.fail(why),
    });
  }

  private get own(): readonly Watchlist[] {
    return (this.road.state.lists ?? []).filter(({ defaultWatchlistFlag }) => !defaultWatchlistFlag);
  }

  /**
   * Lists not loaded yet are not the same as none: until then this and hasSome are both false.
   * With only the list of last-traded shares, this is true.
   */
  hasNone = () => this.road.live(({ lists }) => lists !== undefined && this.own.length === 0);
  hasSome = () => this.road.live(() => this.own.length > 0);

  listRows = () =>
    this.road.live(({ lists }) =>
      lists?.map((payload) => ({
        title: payload.watchlistName,
        note: this.text.Lbl_WL_Viewlist,
        imageIcon: payload.defaultWatchlistFlag ? 'c-history' : this.text.Lbl_Watchlist_FullList_Icon,
        payload,
      })),
    );

  // A new one, and its name

  /** He can have so many, and no more. */
  getCreateNewWatchlistStatus() {
    const { creation } = this.road.state;
    // One that isn't done stays as it is until loadAndRefreshWatchlists renews it.
    if (creation.isDone) creation.renew();
    this.startNaming();
    // The list of last-traded shares doesn't count: with 10 of his own he gets 'limit', with 9
    // 'ready'.
    return this.own.length >= most.lists ? 'limit' : 'ready';
  }

  private startNaming(formerName?: string): void {
    this.road.set({ name: formerName ?? '', formerName, nameFault: undefined });
  }

  nameField = () =>
    this.road.live(({ name, nameFault }) =>
      fieldView({ value: name, hint: this.newText.Txt_WL_txt1, error: nameFault }),
    );

  typeName({ payload: name }: Tap<string>): void {
    this.road.set({ name, nameFault: undefined });
  }

  /**
   * Spaces around it don't make a new name: " Tech " for the list "Tech" leaves the button off. A
   * new list has no formerName, so there whatever isn't blank will do.
   */
  hasName = () => this.road.live(({ name, formerName }) => name.trim() !== '' && name.trim() !== formerName);

  create() {
    const { share } = this.road.state;
    const watchlistName = this.road.state.name.trim();
    // Set only when the bank has accepted the list and given its id. The switchMap below relies on
    // it: after a refusal it is still undefined, and the key goes through without an attempt to
    // add the share.
    let made: Watchlist | undefined;
    return this.send(this.watchlists.create(watchlistName, this.whereToLook), {
      once: this.road.state.creation,
      ok: ({ watchlistId }) => {
        if (!watchlistId) return 'listed';
        made = { watchlistId, watchlistName, defaultWatchlistFlag: false };
        this.road.set({ lists: [...(this.road.state.lists ?? []), made] });
        // With a share, the open list stays what it was, since he returns to his order and not to
        // the new list.
        if (!share) this.road.set({ ...asOpened, open: made });
        return 'created';
      },
      failed: (why) => this.refuseName(why),
    }).pipe(switchMap((key) => (made && share ? this.addFirst(made, share) : of(key))));
  }

  /** Who has made the list for a share stays at the order that he is filling in. */
  private addFirst({ watchlistId, watchlistName: list }: Watchlist, { stockCode }: Share) {
    // By now the list exists. If only this step fails, the list stays in the road, and the answer
    // is that of a failed change, not of a refused name.
    return this.send(this.watchlists.add(watchlistId, stockCode, this.whereToLook), {
      once: this.road.nextChange(),
      ok: () => {
        this.toast(fillIn(this.text.Txt_Added, { list }), { variation: 'positive' });
        return 'added';
      },
      failed: (why) => this.fail(why),
    });
  }

  /**
   * Whatever the failure, the answer is 'refused' and the form stays; the reason goes to the road,
   * where nameField shows it until he types again.
   */
  private refuseName(why: CallFailure) {
    const { args } = refused(why, this.newText, this.newText.Err_BAD_NAME);
    this.road.set({ nameFault: args?.reason });
    return 'refused' as const;
  }

  nameErrorTag = () => (this.road.state.nameFault ? tags.nameRefused(this.road.state.nameFault) : undefined);

  // The one that is open

  initTQNWatchlistRename(): void {
    // Sets name and formerName alike, so hasName is false until he changes something.
    this.startNaming(this.road.state.open?.watchlistName);
  }

  rename() {
    const open = this.road.need('open');
    const watchlistName = this.road.state.name.trim();
    return this.send(this.watchlists.rename(open.watchlistId, watchlistName, this.whereToLook), {
      once: this.road.nextChange(),
      ok: () => {
        // The road holds the list twice, as the open one and among all, so both get the new name;
        // otherwise the overview would show the old one.
        const renamed = { ...open, watchlistName };
        const lists = this.road.state.lists?.map((one) =>
          one.watchlistId === open.watchlistId ? renamed : one,
        );
        this.road.set({ open: renamed, lists });
        return 'renamed';
      },
      failed: (why) => this.refuseName(why),
    });
  }

  deleteWatchlistTQN() {
    const open = this.road.need('open');
    return this.send(this.watchlists.deleteWatchlistTQN(open, this.whereToLook), {
      once: this.road.nextChange(),
      ok: () => {
        // A longer name is cut without a sign of it: "Global Technology" becomes "Global Techn".
        const name = open.watchlistName.slice(0, most.letters);
        const { Txt_WL_Success_Delete_Txt: before, Txt_WL_Success_Delete_Txt1: after } = this.text;
        this.toast(`${before} " ${name} "${after}`, { variation: 'positive' });
        return 'deleted';
      },
      // He may have deleted it on another phone. Either way it is gone.
      failed: (why) => (why.customCode === 'NO_SUCH_LIST' ? 'deleted' : this.fail(why)),
    });
  }
}
