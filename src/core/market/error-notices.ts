import { Injectable } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { isGone, isNotFetched } from '#base/fetch-first';
import { CallFailure } from '#core/calls/failure';
import { Lasts } from '#core/session/lasts';

/** Where the customer can see whether something was done: in one of the usual places, or as the text says. */
export type WhereToLook =
  'accounts' | 'planned' | 'fundOrders' | 'applications' | 'settings' | { readonly text: string };

/** An error for the customer. A `CallFailure` is one too; without texts the popup shows its own. */
export interface ErrorNotice {
  readonly customTitle?: string;
  readonly customMessage?: string;
  /** Makes it the notice of an unknown outcome. */
  readonly whereToLook?: WhereToLook;
  /** The popup has words of its own for it: too many codes were wrong, say, or a document can't be opened. */
  readonly about?: 'Codes' | 'Document' | 'Network' | 'Release' | 'Reload' | 'Done';
  /** The popup offers to. */
  readonly tryAgain?: () => void;
}

/** A call that got no answer, or a script that did not come. */
export const isOffline = (error: ErrorNotice): boolean =>
  isNotFetched(error) || (error instanceof CallFailure && error.status === null);

/** What the container's error popup is to show. `AppUtils` hands it on to screens. */
@Injectable({ providedIn: 'root' })
export class ErrorNotices {
  readonly errors = new Subject<ErrorNotice>();
  /** False while the popup shows one. */
  @Lasts('page') readonly hasReadErrors = new BehaviorSubject(true);

  /** @param tryAgain does it once more, where nothing but the network was missing. */
  notifyError(error: ErrorNotice, tryAgain?: () => void): void {
    this.hasReadErrors.next(false);
    if (isGone(error)) this.errors.next({ about: 'Release', tryAgain: () => location.reload() });
    else this.errors.next(tryAgain && isOffline(error) ? { about: 'Network', tryAgain } : error);
  }
}
