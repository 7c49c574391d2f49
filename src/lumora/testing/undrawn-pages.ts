import { createEnvironmentInjector, EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { type LinkParameters, LumoraPages } from '#core/app/lumora-pages';
import { AnimationService } from '#core/routing/animation-service';
import { BasePage } from '../shell/base-page';
import type { Showing } from '../stack/layer';
import { LayoutStack } from '../stack/layout-stack';
import { UndrawnPage } from './undrawn-page';

/** The design-system pages of a started app, as its shell opens and closes them, but for the drawing. */
export class UndrawnPages {
  private readonly stack = TestBed.inject(LayoutStack);
  private readonly base: BasePage;
  private readonly shown = new Map<Showing, { readonly page: UndrawnPage; readonly close: () => void }>();

  /** @param leave hears of screens that are no design-system pages. */
  constructor(leave: (address: string) => void) {
    const injector = createEnvironmentInjector([BasePage], TestBed.inject(EnvironmentInjector));
    this.base = injector.get(BasePage);
    vi.spyOn(TestBed.inject(AnimationService), 'routingService').mockImplementation(
      (_direction, _current, target, { queryParams } = {}) => {
        if (target === '/lumora') this.base.arrive(queryParams?.['layoutId'] as string | undefined);
        else leave(target);
      },
    );
  }

  follow(key: string, params?: LinkParameters): void {
    TestBed.inject(LumoraPages).navigateWithDeeplink(key, params);
  }

  get isBusy(): boolean {
    return this.base.state() === 'opening' || this.top?.isBusy === true;
  }

  /** The page or sheet that the customer can use. */
  get top(): UndrawnPage | undefined {
    const showing = this.stack.top()?.current();
    return showing && this.shown.get(showing)?.page;
  }

  get hasWayBack(): boolean {
    const [top, ...others] = this.stack.layers().toReversed();
    return others.length > 0 || (top?.history().length ?? 0) > 1;
  }

  back(): void {
    this.stack.back();
  }

  /** Does what the framework would: pages come and go with what the stack holds. */
  tick(): void {
    TestBed.tick();
    const now = this.stack.layers().flatMap((layer) => {
      const showing = layer.current();
      return showing ? [{ layer, showing }] : [];
    });
    for (const [showing, { close }] of this.shown) if (!now.some((one) => one.showing === showing)) close();
    for (const { layer, showing } of now) {
      if (this.shown.has(showing)) continue;
      const scope = layer.scope.child();
      const page = new UndrawnPage(showing, this.stack.runnerFor(scope), scope);
      this.shown.set(showing, { page, close: () => scope.end() });
      scope.onEnd(() => this.shown.delete(showing));
    }
  }
}
