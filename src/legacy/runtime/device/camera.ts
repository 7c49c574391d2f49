/** The phone's camera, for pictures of cheques and for bar codes. */
import type { Scope } from '#base/scope';
import { bridge } from '#bridge/bridge';
import type { CameraState } from '#bridge/families/cameras';
import { KT } from '../../record/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { holdPageFor } from '../page/loader';
import { showAjaxErrorPopup } from '../page/network';
import { commonTexts } from '../texts';
import { question } from './question';

const check = question<CameraState>();

/** Whether the phone can take pictures now. `use` tells it what for. */
export function deviceCameraCheck(use: string, scope: Scope): Promise<boolean> {
  KT.sessionTimeout.extendServerSession();
  return isCameraReady(check.ask(bridge.isCameraAvailable, use), scope);
}

/** The phone answers here, whoever asked. */
export const isCameraAvailableCallback = (camera: boolean, _use: string, memory: boolean): void =>
  check.settle({ camera, memory });

/** Holds the page until the phone has answered. Where there is no camera to be had, the customer learns why, if he is still there. */
export async function isCameraReady(answer: Promise<CameraState>, scope: Scope): Promise<boolean> {
  try {
    const { camera, memory } = await scope.during(holdPageFor(answer, scope));
    if (!camera) showAjaxErrorPopup('', KT.getErrorMsg().cameraAvailabilityError.message);
    else if (!memory) showAjaxErrorPopup('', commonTexts.cameraNeedsMemory);
    return camera && memory;
  } catch (error) {
    const problem = `${firstTags.nativeFuncNotAvail}${String(error)}`;
    SiteCatalystAPI.addToSiteCatalystErrorTracking(firstTags.internalError, problem);
    showAjaxErrorPopup('', commonTexts.cameraNotReached);
    return false;
  }
}
