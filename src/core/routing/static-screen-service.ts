import { Injectable } from '@angular/core';
import { session } from '#base/session';
import { Lasts } from '#core/session/lasts';
import { showPicture } from './picture';
import { outside, type Side, slide } from './slide';

/** Milliseconds after which a picture goes by itself: a screen that fails must not stay hidden behind it. */
const longestStay = 5000;

/**
 * Pictures of the old screen that stay in sight until the new one is drawn and clears them. Elements are named
 * by id; an element that is not there stands for the whole app.
 */
@Injectable({ providedIn: 'root' })
export class StaticScreenService {
  @Lasts('session') private screenshot?: HTMLElement = undefined;
  @Lasts('session') private foreshadow?: HTMLElement = undefined;

  /** Takes a picture of the app and runs the callback, which goes to the next screen. */
  screenShotAndCallBack(callback: () => void): void {
    this.autoScrollPositionWithScreenShotAndCallBack('', callback);
  }

  autoScrollPositionWithScreenShotAndCallBack(elementId: string, callback: () => void): void {
    this.autoScrollPositionWithScreenShot(elementId);
    callback();
  }

  autoScrollPositionWithScreenShot(elementId: string): void {
    this.clearScreenShot();
    this.screenshot = take(elementId, false);
  }

  /** A shaded picture, which can leave to a side. */
  screenCaptureWithForeshadow(elementId: string): void {
    this.clearForeshadow();
    this.foreshadow = take(elementId, true);
  }

  /** The same under the name that scrolling screens know. */
  autoScrollPositionWithForeshadow(elementId: string): void {
    this.screenCaptureWithForeshadow(elementId);
  }

  /** Puts the picture behind the new screen, which may then move in over it. */
  screenshotBringToBack(): void {
    if (this.screenshot) this.screenshot.style.zIndex = '-1';
  }

  clearScreenShot(): void {
    this.screenshot?.remove();
  }

  clearForeshadow(): void {
    this.foreshadow?.remove();
  }

  clearForeshadowRight(): void {
    this.leave('right');
  }

  clearForeshadowDown(): void {
    this.leave('below');
  }

  private leave(side: Side): void {
    const picture = this.foreshadow;
    if (picture) slide(picture, 'none', outside[side]).onfinish = () => picture.remove();
  }
}

function take(elementId: string, shaded: boolean): HTMLElement | undefined {
  const element = document.getElementById(elementId) ?? document.querySelector('app');
  if (!element) return undefined;
  const picture = showPicture(element, shaded);
  const stay = session.scope.child();
  stay.onEnd(() => picture.remove());
  stay.after(longestStay, () => stay.end());
  return picture;
}
