import { inject, Injectable } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { proposed } from '#base/told';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';

/** The people, or one of their accounts, as a tap, an order or a link names them. */
interface Named {
  readonly relationshipId?: unknown;
  readonly accountId?: unknown;
}

interface Owned {
  readonly accountId: string;
  /** Whose it is, where the bank's list of accounts says so. */
  readonly relationshipId?: string;
}

const textIn = (value: unknown): string | undefined => (typeof value === 'string' && value) || undefined;

/**
 * Whose investments the customer looks at: his own, or those that he holds with others. He chooses once in a visit, in any
 * room, and all others begin with them.
 */
@Injectable({ providedIn: 'root' })
export class ChosenInvestor {
  private readonly store = inject(AppStore);
  /** Missing until he has chosen. */
  @Lasts('session') relationshipId?: string = undefined;
  /** The one of their accounts that he has used last. */
  @Lasts('session') accountId?: string = undefined;

  /** Where nobody is named, his choice stays. */
  choose(named: Named): void {
    const accountId = textIn(named.accountId);
    const relationshipId = textIn(named.relationshipId) ?? this.ownerOf(accountId);
    if (!accountId && !relationshipId) return;
    if (accountId || relationshipId !== this.relationshipId) this.accountId = accountId;
    this.relationshipId = relationshipId;
  }

  readonly isChosen = ({ relationshipId }: Pick<Owned, 'relationshipId'>): boolean =>
    relationshipId !== undefined && relationshipId === this.relationshipId;

  readonly owns = ({ accountId, relationshipId }: Owned): boolean =>
    this.isChosen({ relationshipId: relationshipId || this.ownerOf(accountId) });

  /** What lies in the account that he has used last; if nothing does, in any of theirs; or else all of it. */
  theirsAmong<Item>(all: readonly Item[], accountOf: (item: Item) => Owned): readonly Item[] {
    const profile = this.store.getCustomerProfile();
    const isInLast = (one: Item) => isSameAccount(profile, accountOf(one).accountId, this.accountId);
    const lists = [all.filter(isInLast), all.filter((one) => this.owns(accountOf(one)))];
    return lists.find(({ length }) => length > 0) ?? all;
  }

  /** With which of these a room begins. */
  accountIn<Account extends Owned>(accounts: readonly Account[]): Account | undefined {
    return proposed(this.theirsAmong(accounts, (account) => account));
  }

  private ownerOf(accountId: string | undefined): string | undefined {
    return accountBy(this.store.getCustomerProfile(), accountId)?.cloakedRelNo;
  }
}

/** For the routes of rooms, whose addresses are links. Who goes back keeps what he has chosen since. */
export const followsInvestor: CanActivateFn = ({ queryParams }) => {
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') inject(ChosenInvestor).choose(queryParams);
  return true;
};
