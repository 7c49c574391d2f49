import { Injectable } from '@angular/core';
import { BehaviorSubject, Subject } from 'rxjs';
import { Lasts } from '#core/session/lasts';

/** Where the customer can see whether something was done: in one of the usual places, or as the text says. */
export type WhereToLook = 'accounts' | 'applications' | 'settings' | { readonly text: string };

/** An error for the customer. A `CallFailure` is one too; without texts the popup shows its own. */
export interface ErrorNotice {
  readonly customTitle?: string;
  readonly customMessage?: string;
  /** Makes it the notice of an unknown outcome. */
  readonly whereToLook?: WhereToLook;
  /** The popup has words of its own for it: too many codes were wrong, or a document can't be opened. */
  readonly about?: 'Codes' | 'Document';
}

/** What the container's error popup is to show. `AppUtils` hands it on to screens. */
@Injectable({ providedIn: 'root' })
export class ErrorNotices {
  readonly errors = new Subject<ErrorNotice>();
  /** False while the popup shows one. */
  @Lasts('page') readonly hasReadErrors = new BehaviorSubject(true);

  notifyError(error: ErrorNotice): void {
    this.hasReadErrors.next(false);
    this.errors.next(error);
  }
}
