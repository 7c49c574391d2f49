import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

/** The keyboard for digits is lower than the one for letters. */
const heightKey = () =>
  document.activeElement?.matches('[inputmode=numeric], [inputmode=decimal], [type=tel], [type=number]')
    ? 'numericKeyboardHeight'
    : 'keyboardHeight';

const makeRoom = (height: number) => document.documentElement.style.setProperty('--keyboard', `${height}px`);

/**
 * The phone draws its keyboard over the page. Styles find its height in `--keyboard`: pages, their actions and
 * bottom sheets keep above it by themselves.
 */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  private readonly store = inject(AppStore);

  constructor() {
    addEventListener('native.keyboardshow', (event) => {
      const key = heightKey();
      if ('keyboardHeight' in event) this.store.setValue(key, Number(event.keyboardHeight));
      // Some phones don't say it: then it is as high as it was last seen.
      makeRoom(this.store.getValue(key) ?? 0);
      document.activeElement?.scrollIntoView({ block: 'center' });
    });
    addEventListener('native.keyboardhide', () => makeRoom(0));
  }
}
