import { Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { perSession } from '#base/session';
import { isSet } from '#base/told';
import { listed } from '#core/calls/reply';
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

function cardIn({
  childDebitCardId,
  childDisplayDebitCardNumber = '',
  ...card
}: Told): Child['childDebitCard'] {
  const { cardFace = '', zorvCardStatusCode = '' } = card;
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
    return this.call('myFamily/parentalToggleUpd', { body: { parentChildToggleFlag, childCustomerId } }).pipe(
      tap({
        next: () => this.toggled().set(childCustomerId, parentChildToggleFlag),
        error: () => this.toggled().delete(childCustomerId),
      }),
    );
  }
}
