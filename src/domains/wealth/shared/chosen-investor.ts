import { inject, Injectable } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { proposed } from '#base/told';
import type { LinkParameters } from '#core/app/lumora-pages';
import { Lasts } from '#core/session/lasts';
import { AppStore } from '#core/stores/app-store';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';

interface Owned {
  readonly accountId: string;
  /** Whose it is, where the list of accounts says so. */
  readonly relationshipId?: string;
}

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

  choose(relationshipId: string): void {
    if (relationshipId !== this.relationshipId) this.accountId = undefined;
    this.relationshipId = relationshipId;
  }

  chooseAccount(account: Owned): void {
    this.relationshipId = this.ownerOf(account);
    this.accountId = account.accountId;
  }

  /** A link can name the people, or one of their accounts. Where it names none, his choice stays. */
  follow({ relationshipId, accountId }: LinkParameters): void {
    if (typeof relationshipId === 'string') this.choose(relationshipId);
    if (typeof accountId === 'string') this.chooseAccount({ accountId });
  }

  owns(account: Owned): boolean {
    return this.relationshipId !== undefined && this.ownerOf(account) === this.relationshipId;
  }

  /** With which of these a room begins: the one that he has used last, another of theirs, or else the first. */
  accountIn<Account extends Owned>(accounts: readonly Account[]): Account | undefined {
    const profile = this.store.getCustomerProfile();
    const last = accounts.find(({ accountId }) => isSameAccount(profile, accountId, this.accountId));
    return last ?? proposed(accounts, (one) => this.owns(one));
  }

  private ownerOf({ accountId, relationshipId }: Owned): string | undefined {
    return relationshipId || accountBy(this.store.getCustomerProfile(), accountId)?.cloakedRelNo;
  }
}

/** For the routes of rooms, whose addresses are links. Who goes back keeps what he has chosen since. */
export const followsInvestor: CanActivateFn = ({ queryParams }) => {
  if (inject(Router).currentNavigation()?.trigger !== 'popstate') inject(ChosenInvestor).follow(queryParams);
  return true;
};
