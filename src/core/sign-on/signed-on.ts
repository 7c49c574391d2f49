import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { session } from '#base/session';
import { CallFailure } from '#core/calls/failure';
import { tryLater } from '#core/routing/unreachable';
import { AppStore } from '#core/stores/app-store';
import { LoginService } from './login-service';

/** `canActivate` of every route behind the sign-on: who is not signed on does that first. */
export const signedOn: CanActivateFn = (_route, { url }) => {
  const login = inject(LoginService);
  const store = inject(AppStore);
  const router = inject(Router);
  const signOnPage = router.parseUrl('/main');
  if (login.isLoggedIn) return true;
  if (session.state === 'signOffUnheard' || session.state === 'signingOn') return signOnPage;

  const signOnAgain = () => {
    // The legacy pages may still believe in the session.
    if (session.state === 'customer') login.clearSession('endedByBank');
    store.addVistStore('sessionExpired', true);
    return signOnPage;
  };
  return login.resume().pipe(
    map((isKnown) => isKnown || signOnAgain()),
    catchError((error: unknown) =>
      of(error instanceof CallFailure && error.status === 401 ? signOnAgain() : tryLater(router, url)),
    ),
  );
};
