import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { chosenInvestor } from '#base/investor';
import { accountLabel } from '#base/text';
import { foremost } from '#base/told';
import { AppStore } from '#core/stores/app-store';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';
import { relationshipBy } from './relationships';

/** The people, or one of their accounts, as a tap, an order or a link names them. */
interface NamedInvestor {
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
  get relationshipId(): string | undefined {
    return chosenInvestor().relationshipId;
  }

  /** The one of their accounts that he has used last. */
  get accountId(): string | undefined {
    return chosenInvestor().accountId;
  }

  /** Where nobody is named, his choice stays. */
  choose(named: NamedInvestor): void {
    const accountId = textIn(named.accountId);
    const relationshipId = textIn(named.relationshipId) ?? this.ownerOf(accountId);
    if (!accountId && !relationshipId) return;
    const staysTheirs = !accountId && relationshipId === this.relationshipId;
    Object.assign(chosenInvestor(), { relationshipId, accountId: staysTheirs ? this.accountId : accountId });
  }

  readonly isChosen = ({ relationshipId }: Pick<Owned, 'relationshipId'>): boolean =>
    relationshipId !== undefined && relationshipId === this.relationshipId;

  /** Where he has chosen nobody, or the bank doesn't say whose an account is, it may be theirs. */
  readonly mayOwn = ({ accountId, relationshipId }: Owned): boolean => {
    const owner = relationshipId || this.ownerOf(accountId);
    return !owner || !this.relationshipId || owner === this.relationshipId;
  };

  /** What lies in the account that he has used last; if nothing does, in any of theirs. */
  theirsAmong<Item>(all: readonly Item[], accountOf: (item: Item) => Owned): readonly Item[] {
    const profile = this.store.getCustomerProfile();
    const inLast = all.filter((one) => isSameAccount(profile, accountOf(one).accountId, this.accountId));
    return inLast.length > 0 ? inLast : all.filter((one) => this.mayOwn(accountOf(one)));
  }

  /** With which of these a room begins. Where none is theirs, it is the first. */
  accountIn<Account extends Owned>(accounts: readonly Account[]): Account | undefined {
    return foremost([...this.theirsAmong(accounts, (account) => account), ...accounts]);
  }

  /** What the customer calls the account that he has used last, or all in which they hold investments. */
  get accountName(): string {
    const profile = this.store.getCustomerProfile();
    const last = accountLabel(accountBy(profile, this.accountId));
    return last || relationshipBy(profile, this.relationshipId ?? '').accountNames;
  }

  private ownerOf(accountId: string | undefined): string | undefined {
    return accountBy(this.store.getCustomerProfile(), accountId)?.cloakedRelNo;
  }
}

/** For the routes of rooms, whose addresses are links. Who goes back keeps what he has chosen since. */
export const followsInvestor: CanActivateFn = ({ queryParamMap: named }) => {
  // Portfolios call them otherwise.
  const relationshipId = named.get('relationshipId') ?? named.get('selectedRelationShipId');
  // The history knows nothing yet of an address to which he goes for the first time.
  const isBack = inject(Router).currentNavigation()?.trigger === 'popstate' && inject(Location).getState();
  if (!isBack) inject(ChosenInvestor).choose({ relationshipId, accountId: named.get('accountId') });
  return true;
};
