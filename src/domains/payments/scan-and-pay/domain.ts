import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { map } from 'rxjs';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { scanRoad, steps, whilePaying } from './road';
import { ScanPayService } from './scan-pay-service';

/** Who has not switched it on yet does that first. */
const switchedOn: CanActivateFn = () => {
  const router = inject(Router);
  return inject(ScanPayService)
    .getIsScanPayActivated()
    .pipe(map((isOn) => isOn || router.parseUrl(steps.enable)));
};

/** Customers pay by scanning a QR code. */
export const scanAndPay = defineDomain({
  name: 'scan-and-pay',
  routes: [
    {
      path: steps.scan,
      data: { link: 'SCANANDPAY' },
      canActivate: [signedOn],
      children: [
        {
          path: '',
          // Whether the phone is his is known only once the guard above has let the customer in.
          canActivate: [scanRoad.step(), switchedOn],
          loadComponent: () => import('./screens/scan').then((screen) => screen.Scan),
        },
      ],
    },
    {
      path: steps.enable,
      canActivate: [signedOn],
      loadComponent: () => import('./screens/enable').then((screen) => screen.EnableScanAndPay),
    },
    {
      path: steps.pay,
      canActivate: [signedOn, whilePaying],
      loadComponent: () => import('./screens/pay-code').then((screen) => screen.PayCode),
    },
    {
      path: steps.checkFields,
      canActivate: [signedOn, whilePaying],
      loadComponent: () => import('./screens/check-fields').then((screen) => screen.CheckFields),
    },
    {
      path: steps.result,
      canActivate: [signedOn, scanRoad.step(({ payment }) => payment.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.CodePaid),
    },
  ],
});
