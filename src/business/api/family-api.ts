import { Injectable } from '@angular/core';
import { having, needed, readBy } from '#core/calls/reply';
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

/** What parents see of their children. */
@Injectable({ providedIn: 'root' })
export class FamilyApi extends ApiBase {
  getChildList() {
    return this.call('myFamily/childList').pipe(
      readBy(({ childDetails }) => ({
        childDetails: having('childCustomerId', needed(childDetails)).map(
          ({ childDebitCard: card, ...told }): Child => ({
            childFullName: '',
            ...told,
            childDebitCard: card?.childDebitCardId
              ? {
                  childDisplayDebitCardNumber: '',
                  cardFace: '',
                  zorvCardStatusCode: '',
                  ...card,
                  childDebitCardId: card.childDebitCardId,
                }
              : undefined,
          }),
        ),
      })),
    );
  }
}
