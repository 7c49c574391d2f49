import { type AfterViewInit, DestroyRef, Directive, ElementRef, inject } from '@angular/core';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';

/** Tells the app that the element lies over the page, for as long as it exists. */
@Directive({ selector: '[lumoraUiuxOverlay]' })
export class Overlay implements AfterViewInit {
  private readonly extras = { target: inject<ElementRef<HTMLElement>>(ElementRef).nativeElement };
  private readonly bus = inject(NotificationService);
  private readonly life = inject(DestroyRef);

  ngAfterViewInit(): void {
    const { extras } = this;
    this.bus.notify({ ...notifications.overlayOpened, extras });
    this.life.onDestroy(() => this.bus.notify({ ...notifications.overlayClosed, extras }));
  }
}
