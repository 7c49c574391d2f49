import { inject } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

/**
 * Neither phone nor browser says that a screen reader is on, but its taps give it away: they press a mouse button
 * that counts no click, or touch with a finger that has no number. From the first of them the pages spare the
 * customer what only helps the eye.
 */
export function noticeScreenReader(): void {
  const store = inject(AppStore);
  const notice = ({ isTrusted }: Event, isSpoken: boolean) => {
    if (isTrusted && isSpoken) store.setValue('isAccessibilityEnabled', true);
  };
  const options = { capture: true, passive: true };
  document.addEventListener('mousedown', (press) => notice(press, press.detail === 0), options);
  document.addEventListener(
    'touchstart',
    (touch) => notice(touch, touch.touches[0]?.identifier === -1),
    options,
  );
}
