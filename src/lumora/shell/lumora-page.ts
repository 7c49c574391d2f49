/*
 * Draws the lowest layer of the route and passes on to it what the router and the phone report.
 * When a navigation ends, the address's layoutId goes to the base page, which opens the page and
 * moves its state from "opening" to "idle" or "failed". The template follows that state: a
 * spinner, the layer's pages, or a text with a retry button. Back presses go to whatever layer is
 * on top of the stack, which may be a sheet over this page.
 */
import { Component, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationEnd, Router } from '@angular/router';
import { filter, switchMap, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { dashboard } from '#core/app/lumora-pages';
import { BridgeService } from '#core/bridge/bridge-service';
import { Keyboard } from '#core/controls/keyboard';
import { LayoutEngine } from '../frame/layout-engine';
import { Button } from '../primitives/button/button';
import { SheetHeader } from '../primitives/sheet-header/sheet-header';
import { Loader } from '../providers/loader';
import { LayoutStack } from '../stack/layout-stack';
import { EngineTexts } from '../texts';
import { BasePage } from './base-page';
import { ClientDelight } from './client-delight';
import { CoreShell } from './core-shell';
import { Shell } from './shell';

/** The screen of the route "/lumora". It stays while one base page follows another. */
@Component({
  selector: 'lumora-page',
  imports: [Button, CoreShell, LayoutEngine, SheetHeader],
  providers: [BasePage],
  host: { '(click)': 'unfocusKeyboard($event)' },
  template: `
    @let state = base.state();
    <lumora-core-shell role="main">
      <!-- The pages that a link only passes are not drawn. -->
      @for (
        showing of state === 'opening' && stack.overlays().length === 0 ? [] : base.layer.shown();
        track showing
      ) {
        <lumora-widget-layout-engine [layer]="base.layer" [showing]="showing" />
      } @empty {
        <lumora-uiux-v2-bs-header headerIcon="c-back" [stopPanning]="true" (iconAction)="base.layer.back()" />
        <div role="status">
          @if (state === 'opening') {
            <span class="spinner"></span>
            <span class="visually-hidden">{{ texts().Txt_Loading }}</span>
          } @else if (state === 'failed') {
            <h1>{{ texts().Hdr_NoPage }}</h1>
            <p>{{ texts().Txt_NoPage }}</p>
            <lumora-uiux-v2-button variation="primary" [text]="texts().Btn_Retry" (action)="base.retry()" />
          }
        </div>
      }
    </lumora-core-shell>
  `,
  styles: `
    lumora-core-shell {
      --page-ground: var(--ground);
      display: flex;
      flex-direction: column;
      height: calc(100dvh - var(--keyboard, 0px));
      overflow: hidden;
    }

    [role='status'] {
      display: grid;
      justify-items: center;
      gap: var(--space-4);
      margin-block: auto;
      padding: var(--space-5) var(--space-5) var(--space-8);
      text-align: center;
    }

    h1 {
      font-size: var(--text-l);
    }

    p,
    .spinner {
      color: var(--ink-soft);
    }
  `,
})
export class LumoraPage {
  /**
   * Provided by this component, so it begins and ends with it: its clean-up, which keeps the trail
   * for a return, runs when this screen goes.
   */
  protected readonly base = inject(BasePage);
  protected readonly stack = inject(LayoutStack);
  protected readonly texts = inject(EngineTexts).current;

  constructor() {
    // The result is dropped: injecting creates the service if it does not exist yet, and no more
    // is needed here.
    inject(Shell);
    inject(Keyboard);
    // Tags of these pages say all that they mean, and nothing of the screen before.
    inject(AnalyticsEngine).setDefaultValue({});
    const [route, bridge, loader, delight] = [
      inject(ActivatedRoute),
      inject(BridgeService),
      inject(Loader),
      inject(ClientDelight),
    ];
    // The order counts: the page is entered first, then back presses are listened to. switchMap
    // drops the former subscription, so that after three navigations one press still counts once.
    // A missing layoutId is null, which would slip past the default value of arrive; undefined
    // lets it become ''.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        tap(() => this.base.arrive(route.snapshot.queryParamMap.get('layoutId') ?? undefined)),
        switchMap(() => bridge.onBackPressed()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.handleBackAction());

    effect(() => {
      const { layer, state } = this.base;
      // No page will come to take the phone's loader away.
      if (state() !== 'opening' && !this.stack.top()?.current()) loader.takeOver();
      // The top layer is asked, not the base one: with a sheet over the dashboard nothing is
      // offered yet. The effect may come by here often, but the service itself asks only once in a
      // session.
      if (state() === 'idle' && this.stack.top()?.current()?.page.id === dashboard)
        delight.checkForClientDelight(layer.scope);
    });
  }

  /** A tap beside the field puts the phone's keyboard away; one on what has just made way for the field does not. */
  protected unfocusKeyboard({ target }: Event): void {
    const field = document.activeElement;
    const tapped = target as Element;
    // An inner handler may have removed the tapped element before the click bubbles up to here.
    // Cut off from its parents, closest would no longer find the button it stood in.
    const isBeside = tapped.isConnected && !tapped.closest('input, textarea, label, button, .entry');
    if (isBeside && field instanceof HTMLElement && field.matches('input, textarea')) field.blur();
  }

  /**
   * Whoever listens to backWishes decides for himself what back means, and the layer is not moved
   * from here. Without a listener the wish would be lost, so the layer goes back on its own.
   */
  private handleBackAction(): void {
    const top = this.stack.top();
    if (top?.backWishes.observed) top.backWishes.next();
    else top?.back();
  }
}
