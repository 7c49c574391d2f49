import { inject, Injectable } from '@angular/core';
import { Scope } from '#base/scope';
import { session } from '#base/session';
import { LumoraPages } from '#core/app/lumora-pages';
import { Lasts } from '#core/session/lasts';
import { LoginService } from '#core/sign-on/login-service';
import { AppStore } from '#core/stores/app-store';
import type { Notice } from '#domains/access/sign-on/public';
import { holdRoad } from '#lumora/providers/visit';

/** A sign-on that has begun, and may be left before it is through. */
@Injectable({ providedIn: 'root' })
export class HalfMadeSignOn {
  private readonly login = inject(LoginService);
  private readonly pages = inject(LumoraPages);
  private readonly store = inject(AppStore);
  @Lasts('session') private isHeld = false;

  /** With the first secret that is sent. Whoever then leaves the pages is signed off, whatever the bank has made of it. */
  begin(): void {
    if (session.state === 'signingOn' && this.isHeld) return;
    session.beginSignOn();
    this.isHeld = true;
    const attempt = new Scope();
    holdRoad(attempt);
    attempt.onEnd(() => session.isSigningOn && this.login.clearSession('abandoned'));
  }

  /** The session's end takes the pages with it, and all notices: the next page is opened anew, and says why. */
  leaveFor(page: string, notice?: Notice): undefined {
    this.login.clearSession('abandoned');
    this.store.addVistStore('signOnNotice', notice);
    this.pages.show(page);
  }
}
