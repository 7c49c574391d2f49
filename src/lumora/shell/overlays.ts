/*
 * Draws the layers above the base page in the order of the stack, the toasts over them, and on top
 * either the splash or the waiting spinner. What shows is held by the injected services; the
 * component's own state is only whether screen readers may hear it. A sheet that wants to close
 * removes nothing here: it sends a wish to its layer's backWishes. The texts of spoken toasts
 * stand in one place at a time, in the last layer or, without layers, directly in the shell.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { Modal } from '#core/controls/modal';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { LayoutEngine } from '../frame/layout-engine';
import { ToastList, Toasts } from '../frame/toasts';
import { BottomSheet } from '../primitives/bottom-sheet/bottom-sheet';
import { Splash } from '../primitives/splash/splash';
import { LayoutStack } from '../stack/layout-stack';
import { Splashes } from '../stack/splashes';
import { LumoraService } from '../stores/lumora-service';
import { EngineTexts } from '../texts';
import { CoreShell } from './core-shell';

/** All that lies over the base page: sheets, modal screens, the splash, the spinner and the toasts. */
@Component({
  selector: 'lumora-overlays',
  imports: [BottomSheet, CoreShell, LayoutEngine, Modal, NgTemplateOutlet, Splash, ToastList],
  host: { '[attr.aria-hidden]': 'isUnspoken() || null' },
  template: `
    <lumora-core-shell>
      @for (layer of stack.overlays(); track layer) {
        @let isScreen = layer.kind === 'screen';
        <lumora-uiux-bottomsheet
          animate.leave="leaving"
          [class.screen]="isScreen"
          [status]="true"
          [variation]="isScreen || stack.isBottomSheet ? undefined : 'dialog'"
          [animationType]="isScreen ? 'RightLeft' : 'BottomUp'"
          [detached]="stack.isDetached(layer)"
          [(expanded)]="layer.isExpanded"
          (wayOut)="layer.backWishes.next()"
        >
          @for (showing of layer.shown(); track showing) {
            <lumora-widget-layout-engine [layer]="layer" [showing]="showing" />
          }
          @if ($last) {
            <ng-container *ngTemplateOutlet="spoken" />
          }
        </lumora-uiux-bottomsheet>
      } @empty {
        <ng-container *ngTemplateOutlet="spoken" />
      }
      <!-- Those that the customer has taken along to a screen of the container. -->
      <div class="loose">
        <lumora-toasts edge="top" />
        <lumora-toasts edge="bottom" />
      </div>
      @if (splashes.current(); as view) {
        <dialog [modal]="true" [attr.aria-label]="view.message || texts().Txt_Loading">
          <lumora-uiux-v2-splash
            [textInput]="view.message"
            [showLoader]="view.loader"
            [splashAria]="view.splashAria"
          />
        </dialog>
      } @else if (lumoraService.isLoading) {
        <dialog class="waiting" [modal]="true" [attr.aria-label]="texts().Txt_Loading">
          <span class="spinner"></span>
        </dialog>
      }
    </lumora-core-shell>

    <!-- Outside the topmost dialog nothing is heard. -->
    <ng-template #spoken>
      @for (toast of toasts.spoken(); track toast) {
        <p class="visually-hidden" role="alert">{{ toast.srMessage }}</p>
      }
    </ng-template>
  `,
  styles: `
    .screen {
      --page-ground: var(--ground);
    }

    .loose {
      position: fixed;
      z-index: 20;
      inset: env(safe-area-inset-top) 0 calc(var(--keyboard, 0px) + env(safe-area-inset-bottom));
      display: grid;
      align-content: space-between;
      max-width: var(--column);
      margin-inline: auto;
      pointer-events: none;
    }

    /* The dialog in it slides away meanwhile. */
    .leaving {
      pointer-events: none;
      animation: linger var(--calm);
    }

    @keyframes linger {
    }

    dialog {
      width: 100%;
      max-width: none;
      height: 100%;
      max-height: none;
      padding: 0;
      border: 0;
      outline: none;
      background: none;
      color: inherit;
    }

    dialog::backdrop {
      background: none;
    }

    .waiting[open] {
      display: grid;
      place-items: center;
      background: var(--veil);
      color: var(--paper);
    }
  `,
})
export class Overlays {
  /**
   * A layer of the kind "screen" slides in from the right and gets no variation; another rises
   * from below, as a "dialog" unless isBottomSheet holds. On leaving, the empty "linger" animation
   * keeps the element in the document for as long as its dialog needs to slide away, and taps pass
   * through it meanwhile.
   */
  protected readonly stack = inject(LayoutStack);
  /**
   * Goes before the spinner: while a splash is current, isLoading is not looked at, so the two
   * dialogs never stand over each other. A splash with an empty message is announced with the
   * loading text.
   */
  protected readonly splashes = inject(Splashes);
  /**
   * Spoken toasts are tracked by identity, so one that stays keeps its element when others come or
   * go. When another layer becomes the last, they are rendered anew inside it.
   */
  protected readonly toasts = inject(Toasts);
  protected readonly lumoraService = inject(LumoraService);
  protected readonly texts = inject(EngineTexts).current;

  /** A step-up has the screen reader to itself. */
  protected readonly isUnspoken = signal(false);

  /**
   * The latest notice wins and nothing is counted: after two with true, a single false makes the
   * overlays audible again. Only a strict true hides them; missing extras count as false. The host
   * binding turns false into null, which takes the attribute away instead of writing "false".
   */
  constructor() {
    inject(NotificationService)
      .notificationObservable.pipe(
        filter(({ code }) => code === codes.LUMORA_ACCESSIBILITY_ARIA_HIDDEN),
        takeUntilDestroyed(),
      )
      .subscribe(({ extras }) => this.isUnspoken.set(extras === true));
  }
}
