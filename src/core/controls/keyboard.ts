import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

/**
 * The phone draws its keyboard over the page. Styles find its height in `--keyboard`: pages, their actions and
 * bottom sheets keep above it by themselves.
 */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  constructor() {
    const store = inject(AppStore);
    addEventListener('native.keyboardshow', (event) => {
      if ('keyboardHeight' in event) {
        const height = Number(event.keyboardHeight);
        store.setValue('keyboardHeight', height);
        this.cover(height);
      }
      document.activeElement?.scrollIntoView({ block: 'center' });
    });
    addEventListener('native.keyboardhide', () => this.cover(0));
  }

  private cover(height: number): void {
    document.documentElement.style.setProperty('--keyboard', `${height}px`);
  }
}
