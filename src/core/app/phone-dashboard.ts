import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { CommonService } from '#core/market/common-service';
import { WayBack } from './way-back';

/** `canActivate` of a dashboard: where the phone has one of its own, whoever heads for home gets there. */
export const unlessPhoneHasDashboard: CanActivateFn = () => {
  if (!inject(CommonService).isCoreDashboardEnabled) return true;
  inject(WayBack).backNative();
  return false;
};
