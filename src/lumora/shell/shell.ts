import { ApplicationRef, createComponent, inject, Injectable } from '@angular/core';
import { memberAt } from '#base/member-at';
import { screenOwner } from '#base/screen-owner';
import { comesBack } from '#core/session/comes-back';
import type { Lazy } from '#core/domains/domain';
import type { OpenEvent } from '#core/domains/meta-event';
import { CommonService } from '#core/market/common-service';
import { NotificationService } from '#core/step-up/notification-service';
import { errorPageCode, lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import type { Cause } from '../engine/cause';
import { Failures } from '../engine/failures';
import { MetadataService } from '../metadata/metadata-service';
import type { PreparedPage } from '../metadata/prepare';
import { LayoutStack } from '../stack/layout-stack';
import { Overlays } from './overlays';

/** The extras of `OPEN_BOTTOMSHEET`. */
export interface SheetRequest {
  readonly pageObject: PreparedPage;
  readonly eventArgs?: Partial<OpenEvent> & Pick<Cause, 'forwardedResult'>;
}

/** Sets the design system up in the document, when it is first needed, and hears what the app asks of its sheets. */
@Injectable({ providedIn: 'root' })
export class Shell {
  private readonly stack = inject(LayoutStack);
  private readonly common = inject(CommonService);
  private readonly metadata = inject(MetadataService);
  private readonly failures = inject(Failures);

  constructor() {
    const app = inject(ApplicationRef);
    const overlays = createComponent(Overlays, { environmentInjector: app.injector });
    const wrapper = document.getElementById('lumora-bottomsheet-wrapper') ?? document.body;
    wrapper.append(overlays.location.nativeElement as HTMLElement);
    app.attachView(overlays.hostView);

    inject(NotificationService).notificationObservable.subscribe(({ code, extras }) => {
      if (code === codes.CLOSE_BOTTOMSHEET) this.stack.closeDrawer(Number(memberAt(extras, 'length') ?? 1));
      if (code === errorPageCode) this.showErrorPage();
    });

    // In a web view of its own the page stays while the phone's screen lies over it, and nobody says that this has gone.
    comesBack().subscribe(() => {
      if (screenOwner.current === 'phone' && this.stack.top()) screenOwner.giveTo('container');
    });
  }

  openBottomSheet({ pageObject, eventArgs }: SheetRequest): void {
    this.stack.show({ ...pageObject, viewmode: 'drawer' }, eventArgs, eventArgs);
  }

  lumoraAppLaunch(launchAssets?: readonly Lazy<unknown>[]): void {
    this.metadata.lumoraAppLaunch(launchAssets);
  }

  /** A dialog gives way to the market's error page, for good. */
  private showErrorPage(): void {
    const [top, id] = [this.stack.top(), this.common.getLumoraProperty('errorPageId', undefined)];
    if (this.stack.isBottomSheet || top?.kind !== 'sheet' || typeof id !== 'string') return;
    this.metadata.getPreparedMeta(id).subscribe({
      next: (page) => {
        top.forget(top.history());
        top.show({ page, header: { showBackArrow: false } });
      },
      error: (error: unknown) => this.failures.tell(`BS:${id}`, error),
    });
  }
}
