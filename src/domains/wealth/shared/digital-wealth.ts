import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import { AppStore } from '#core/stores/app-store';

/** For the first screens of digital wealth: what the customer does from there on has its steps, until he begins elsewhere. */
export const beginDigitalWealth: CanActivateFn = () => {
  inject(CommonService).isKrqFlow = true;
  return true;
};

/** Whether the customer belongs to digital wealth, wherever he has come from. */
export const isDigitalWealth = (): boolean =>
  inject(CommonService).getCustomerSegment(inject(AppStore).getCustomerProfile()?.customerSegment) ===
  segments.digitalWealth;
