import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { AppStore } from '#core/stores/app-store';
import { LoginService } from './login-service';

/** `canActivate` of every route behind the sign-on: who is not signed on does that first. */
export const signedOn: CanActivateFn = () => {
  const login = inject(LoginService);
  const store = inject(AppStore);
  const signOnPage = inject(Router).parseUrl('/main');
  if (login.isLoggedIn) return true;
  return login.resume().pipe(
    catchError(() => of(false)),
    map((isKnown) => {
      if (isKnown) return true;
      store.addVistStore('sessionExpired', true);
      return signOnPage;
    }),
  );
};
