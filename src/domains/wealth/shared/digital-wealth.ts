import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { CommonService } from '#core/market/common-service';

/** For the first screens of digital wealth: what the customer does from there on has its steps, until he begins elsewhere. */
export const beginDigitalWealth: CanActivateFn = () => {
  inject(CommonService).isKrqFlow = true;
  return true;
};
