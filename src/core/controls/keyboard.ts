import { Injectable } from '@angular/core';

/**
 * The phone draws its keyboard over the page. Styles find its height in `--keyboard`: pages, their actions and
 * bottom sheets keep above it by themselves.
 */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  constructor() {
    addEventListener('native.keyboardshow', (event) => {
      if ('keyboardHeight' in event) this.cover(Number(event.keyboardHeight));
      document.activeElement?.scrollIntoView({ block: 'center' });
    });
    addEventListener('native.keyboardhide', () => this.cover(0));
  }

  private cover(height: number): void {
    document.documentElement.style.setProperty('--keyboard', `${height}px`);
  }
}
