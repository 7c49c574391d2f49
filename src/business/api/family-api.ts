import { Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { isPlainObject } from '#base/same';
import { perSession } from '#base/session';
import { isSet, listed } from '#core/calls/reply';
import { ApiBase } from './api-base';

/** A child of the customer's who banks here, too. */
export interface Child {
  readonly childFullName: string;
  readonly childCustomerId: string;
  /** The parent alone settles what the child's card can do. False: the child does. */
  readonly parentChildToggleFlag?: boolean;
  readonly childDebitCard?: {
    readonly childDebitCardId: string;
    /** Masked. */
    readonly childDisplayDebitCardNumber: string;
    readonly cardFace: string;
    readonly zorvCardStatusCode: string;
  };
}

type Told = EntryOf<Reply<'myFamily/childList'>['childDetails']>;

/** The card has a record of its own within the child's, or none. Its id is what makes it one, whatever that is called. */
function cardIn(child: Told): Child['childDebitCard'] {
  const records: readonly unknown[] = [child, ...Object.values(child).flat()];
  const isCard = (one: unknown): one is Told => isPlainObject(one) && Boolean(one['childDebitCardId']);
  const {
    childDebitCardId,
    childDisplayDebitCardNumber = '',
    cardFace = '',
    zorvCardStatusCode = '',
  } = records.find(isCard) ?? {};
  return childDebitCardId
    ? { childDebitCardId, childDisplayDebitCardNumber, cardFace, zorvCardStatusCode }
    : undefined;
}

/** What parents see of their children, and settle for them. */
@Injectable({ providedIn: 'root' })
export class FamilyApi extends ApiBase {
  /** By child, what the bank has last said yes to: its list needn't tell it. */
  private readonly toggled = perSession(() => new Map<string, boolean>());

  getChildList() {
    return this.call('myFamily/childList').pipe(
      map(({ childDetails }) => ({
        childDetails: listed('childCustomerId', childDetails).map((told): Child => {
          const { childCustomerId, childFullName = '' } = told;
          const parentChildToggleFlag =
            isSet(told.parentChildToggleFlag) ?? this.toggled().get(childCustomerId);
          return { childCustomerId, childFullName, parentChildToggleFlag, childDebitCard: cardIn(told) };
        }),
      })),
    );
  }

  parentalToggleUpd({ childCustomerId }: Child, parentChildToggleFlag: boolean) {
    const forget = () => void this.toggled().delete(childCustomerId);
    return this.call('myFamily/parentalToggleUpd', { body: { parentChildToggleFlag, childCustomerId } }).pipe(
      tap({
        next: () => this.toggled().set(childCustomerId, parentChildToggleFlag),
        error: forget,
      }),
    );
  }
}
