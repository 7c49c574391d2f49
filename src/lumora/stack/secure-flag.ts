import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { screenOwner } from '#base/screen-owner';
import { BridgeService } from '#core/bridge/bridge-service';
import { CommonService } from '#core/market/common-service';
import { Lasts } from '#core/session/lasts';
import { screenOwners } from '#core/session/shared-news';
import { LayoutStack } from './layout-stack';

/** Keeps the phone from making pictures of pages that hold secrets. */
@Injectable({ providedIn: 'root' })
export class SecureFlag {
  private readonly stack = inject(LayoutStack);
  private readonly common = inject(CommonService);
  private readonly owner = toSignal(screenOwners(), { initialValue: screenOwner.current });
  @Lasts('page') private readonly holders = signal(0);

  /** Another generation's screen is not ours to protect, and on the way back the flag is set anew. */
  private readonly isSecure = computed(() => {
    if (this.owner() === 'legacy' || this.owner() === 'phone') return false;
    const listed = this.common.getLumoraProperty('securedPages', []);
    return (
      this.holders() > 0 || (Array.isArray(listed) && listed.includes(this.stack.top()?.current()?.page.id))
    );
  });

  constructor() {
    const bridge = inject(BridgeService);
    effect(() => bridge.applySecureFlag(this.isSecure()));
  }

  /** For a page that is `secured`, wherever it is drawn: a low sheet leaves it in sight. Until the function is called. */
  hold(): () => void {
    this.holders.update((count) => count + 1);
    return () => this.holders.update((count) => count - 1);
  }
}
