import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import {
  catchError,
  defer,
  EMPTY,
  finalize,
  forkJoin,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { pageOf } from '#base/addresses';
import { isPlainObject } from '#base/same';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { settings } from '#base/settings';
import type { LinkParameters } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { type Fields, parameters } from '#core/calls/request';
import type { EventOf, LinkOptions, MetaEvent } from '#core/domains/meta-event';
import { Lasts } from '#core/session/lasts';
import { NotificationService } from '#core/step-up/notification-service';
import { linkOutTo } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { LinkRequest } from '../providers/calls';
import { FdmApiService } from '../providers/fdm-api-service';
import type { Cause } from './cause';

/** Milliseconds. */
const coverTime = 5000;
const tapWindow = 300;
/** The phone's screen has slid over the page by then. */
const slideTime = 450;

/** The ways from a design-system page to the other generations. Each ends once the customer is handed over. */
@Injectable({ providedIn: 'root' })
export class LinkOuts {
  private readonly providers = inject(FdmApiService);
  private readonly bridge = inject(BridgeService);
  private readonly bus = inject(NotificationService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly store = inject(AppStore);
  private readonly router = inject(Router);
  @Lasts('page') private lastNativeTap = -Infinity;

  /** A provider's first answer only: a later one would pull the customer away again. */
  parametersOf(
    event: MetaEvent & { readonly options: LinkOptions },
    cause: Cause,
  ): Observable<LinkParameters | undefined> {
    const { params, argConfig } = event.options;
    if (!argConfig) return of(params);
    const { forwardedResult, kvPayload } = cause;
    const eventPayload = cause.event.payload;
    const request: LinkRequest = { schema: event, args: { forwardedResult, eventPayload } };
    const given = [
      argConfig.withArgs ? request : eventPayload,
      ...(argConfig.isKvEnabled ? [kvPayload] : []),
    ];
    return this.providers.getData(argConfig.methodName, given).pipe(
      take(1),
      map((answer) => (isPlainObject(answer) ? answer : undefined)),
    );
  }

  /**
   * The screen that opens takes the phone's cover away; when none does, that is done here. With `takesPlace` no way
   * leads back here from the screen.
   */
  toContainer(event: EventOf<'linkoutR47'>, cause: Cause, takesPlace: boolean): Observable<unknown> {
    let hasLeft = false;
    return forkJoin([this.cover(), this.parametersOf(event, cause)]).pipe(
      tap(([, params]) => {
        hasLeft = true;
        this.bridge.setWebViewAsFullScreen(false);
        this.bus.notify(linkOutTo(event.options.link, params, takesPlace));
      }),
      finalize(() => hasLeft || this.uncover()),
    );
  }

  toLegacy(event: EventOf<'linkoutKT'>, cause: Cause): Observable<unknown> {
    const { link, loader } = event.options;
    const covered = defer(() => {
      if (!loader?.enabled) return of(true);
      // No scope's timer: the cover has to go whatever has ended by then.
      setTimeout(() => this.uncover(), loader.timeout ?? coverTime);
      return this.cover();
    });
    return this.parametersOf(event, cause).pipe(
      switchMap((params) => covered.pipe(map(() => params))),
      tap((params) => {
        this.bridge.setWebViewAsFullScreen(false);
        this.ktHelper.navigateToKT(link, params, true);
      }),
    );
  }

  /** The page stays tappable until the phone's screen is there: a tap soon after another counts for nothing. */
  toNative(event: EventOf<'linkoutNative'>, cause: Cause): Observable<unknown> {
    const isRepeated = Date.now() - this.lastNativeTap < tapWindow;
    this.lastNativeTap = Date.now();
    if (isRepeated) return EMPTY;
    return this.parametersOf(event, cause).pipe(
      tap((params) => {
        screenOwner.giveTo('phone');
        this.bridge.applySecureFlag(false);
        this.bridge.openNativeScreenWithId(event.options.link, event.options.text ?? params ?? null);
        if (this.store.getValue('isWKbinary')) return;
        session.scope.after(slideTime, () => {
          // A link of the phone's may have brought the next screen already.
          if (screenOwner.current === 'phone') void this.router.navigateByUrl('/none');
        });
      }),
    );
  }

  toDesktopSite(event: EventOf<'linkoutKeslBAU'>, cause: Cause): Observable<unknown> {
    return this.parametersOf(event, cause).pipe(
      tap((params = {}) => {
        const search = parameters(params as Fields).toString();
        const { link } = event.options;
        const page = pageOf(settings.desktopSite.address, `${link}${search && `?${search}`}`);
        if (!page) throw new Error(`The desktop site has no page "${link}"`);
        location.assign(page);
      }),
    );
  }

  /** A picture of the page with a loader on it. Where the phone has none, the hand-over shows. */
  private cover(): Observable<unknown> {
    return this.bridge.showScreenshotWithLoader(true).pipe(catchError(() => of(false)));
  }

  private uncover(): void {
    this.bridge.showScreenshotWithLoader(false).subscribe({ error: () => {} });
  }
}
