import { inject, Injector } from '@angular/core';
import { defer, switchMap } from 'rxjs';
import type { TxnJournal } from '#core/app/profiles';

/** The journal of the card screens, fetched when money has moved for the first time. */
export function txnJournal(): TxnJournal {
  const injector = inject(Injector);
  const fetched = defer(() => import('#business/cards/txn-journal-service'));
  return {
    refreshAPICardTxnsList: (cardIds) =>
      fetched.pipe(
        switchMap(({ TxnJournalService }) => injector.get(TxnJournalService).refreshAPICardTxnsList(cardIds)),
      ),
  };
}
