import { onOutsideLink } from '#base/markup';
import { isCameraAvailableCallback } from './camera';
import { isThick } from './helper';
import { nativeCallForChildBrowser } from './links';
import { setGeoLocationService } from './position';

onOutsideLink(nativeCallForChildBrowser);

export const globals = {
  isThick: isThick(),
  isCameraAvailableCallback,
  setGeoLocationService,
};
