import { inject, Injectable } from '@angular/core';
import { type Observable, of, Subject, switchMap } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import { Proofs } from './proofs';

/** "left": the customer has closed the set-up before its end. */
export type SetUpOutcome = 'success' | 'error' | 'left';

/** The set-up of the soft token for a customer who is about to sign something. The sheets draw it. */
@Injectable({ providedIn: 'root' })
export class SigningSetUp {
  private readonly token = inject(PhoneToken);
  private readonly common = inject(CommonService);
  private readonly proofs = inject(Proofs);
  @Lasts('session') private outcome?: Subject<SetUpOutcome> = undefined;
  @Lasts('session') state: 'unused' | 'open' | 'closed' = 'unused';

  constructor() {
    this.proofs.left.subscribe(() => this.end('left'));
  }

  /** A success at once for who has a token in this phone, and where the market offers none. */
  whereNeeded(): Observable<SetUpOutcome> {
    return this.token
      .findHolder()
      .pipe(
        switchMap((holder) =>
          holder === holders.customer || !this.common.isDigipassEnable
            ? of('success' as const)
            : this.begin(),
        ),
      );
  }

  /** Delivers one outcome. A set-up that is still open counts as left. */
  begin(): Observable<SetUpOutcome> {
    this.end('left');
    this.state = 'open';
    this.outcome = new Subject();
    this.proofs.begun.next();
    return this.outcome.asObservable();
  }

  end(how: SetUpOutcome): void {
    if (this.state !== 'open') return;
    this.state = 'closed';
    this.outcome?.next(how);
    this.outcome?.complete();
  }
}
