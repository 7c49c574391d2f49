import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cashRoad } from '../qr-cash/public';
import { QrpayApiService } from './qrpay-api-service';
import { qrRoad, steps, whilePaying } from './road';

/**
 * Who has not switched it on yet does that first. Where the bank can't be asked, it says so of the first code. Only
 * the guard of a route above has made sure that there is a customer.
 */
const switchedOn: CanActivateFn = () => {
  const router = inject(Router);
  return inject(QrpayApiService)
    .isSwitchedOn()
    .pipe(
      catchError(() => of(true)),
      map((isOn) => isOn || router.parseUrl(steps.enable)),
    );
};

/** Customers pay shops and people at home and abroad by their QR codes. */
export const qrPayment = defineDomain({
  name: 'qr-payment',
  routes: [
    {
      path: steps.enable,
      canActivate: [signedOn],
      loadComponent: () => import('./screens/enable').then((screen) => screen.EnableQrPayment),
    },
    {
      path: steps.terms,
      canActivate: [signedOn],
      loadComponent: () => import('./screens/terms').then((screen) => screen.QrPaymentTerms),
    },
    {
      path: steps.enabled,
      canActivate: [signedOn],
      children: [
        {
          path: '',
          canActivate: [switchedOn],
          loadComponent: () => import('./screens/enabled').then((screen) => screen.QrPaymentEnabled),
        },
      ],
    },
    {
      path: steps.scan,
      data: { link: 'LUMORA_QRPAYMENT' },
      canActivate: [signedOn],
      children: [
        {
          path: '',
          // From here, the road to cash begins, too.
          canActivate: [qrRoad.step(), cashRoad.step(), switchedOn],
          loadComponent: () => import('./screens/scan').then((screen) => screen.ScanCode),
        },
      ],
    },
    {
      path: steps.amount,
      canActivate: [signedOn, whilePaying],
      loadComponent: () => import('./screens/amount').then((screen) => screen.ChooseAmount),
    },
    {
      path: steps.review,
      canActivate: [signedOn, qrRoad.step((payment) => payment.amount && !payment.payment.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewPayment),
    },
    {
      path: steps.result,
      canActivate: [signedOn, qrRoad.step(({ payment }) => payment.outcome)],
      loadComponent: () => import('./screens/result').then((screen) => screen.PaymentResult),
    },
  ],
});
