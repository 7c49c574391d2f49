import { inject, Injectable } from '@angular/core';
import { finalize, type Observable } from 'rxjs';
import { session } from '#base/session';
import type { LinkParameters } from '#core/app/lumora-pages';
import type { Header } from '#core/domains/meta-event';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import type { PageId } from '../builders/steps';
import { Failures } from '../engine/failures';
import { Theme } from '../frame/theme';
import { type Answer, LayoutStack } from '../stack/layout-stack';
import { type SheetRequest, Shell } from './shell';

/** What providers and screens may do with pages by themselves. Where a page's step can do it, that is shorter. */
@Injectable({ providedIn: 'root' })
export class WidgetService {
  private readonly stack = inject(LayoutStack);
  private readonly bus = inject(NotificationService);
  private readonly failures = inject(Failures);
  private readonly theme = inject(Theme);

  readonly getSegmentTheme = () => this.theme.getSegmentTheme();
  /**
   * Closes all sheets, and opens the link's chain of pages. With `skipsOpening` the pages wait for
   * `executeCacheDeepLinkScreenPages`.
   */
  readonly handlingDeeplinkAndDrop = (key: string, params?: LinkParameters | null, skipsOpening?: boolean) =>
    this.stack.handlingDeeplinkAndDrop(key, params ?? undefined, skipsOpening);
  readonly executeCacheDeepLinkScreenPages = () => this.stack.executeCacheDeepLinkScreenPages();

  constructor() {
    inject(Shell);
  }

  /** Opens a page as a sheet, over a container screen too. Its entry gets the parameters. */
  createBS(
    { targetPage, ...header }: Header & { readonly targetPage: PageId },
    params?: LinkParameters,
  ): void {
    const scope = session.scope.child();
    this.stack
      .runnerFor(scope)
      .admit(targetPage, params)
      .pipe(finalize(() => scope.end()))
      .subscribe({
        next: (pageObject) => {
          const extras: SheetRequest = {
            pageObject,
            eventArgs: { header, forwardedResult: { key: '', params } },
          };
          this.bus.notify({ ...codes.LUMORA, code: codes.OPEN_BOTTOMSHEET, message: 'create BS', extras });
        },
        error: (error: unknown) => this.failures.tell(`createBS():${targetPage}`, error),
      });
  }

  /**
   * Puts a page in the customer's way, such as a disclaimer, and waits for its `answer` step. Gives nothing when he
   * leaves it. Its entry gets the other arguments, and may answer without showing.
   */
  interdictPage(
    interdictionKey: string,
    { targetPage }: { readonly targetPage: PageId },
    check?: string | boolean,
    extra?: LinkParameters,
  ): Observable<Answer | undefined> {
    return this.stack.ask(targetPage, { ...extra, interdictionKey, check });
  }
}
