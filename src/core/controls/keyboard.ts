import { inject, Injectable } from '@angular/core';
import { AppStore } from '#core/stores/app-store';

/** The keyboard for digits is lower than the one for letters. */
const heightKey = () =>
  document.activeElement?.matches('[inputmode=numeric], [inputmode=decimal], [type=tel], [type=number]')
    ? 'numericKeyboardHeight'
    : 'keyboardHeight';

/**
 * The phone draws its keyboard over the page. Styles find its height in `--keyboard`: pages, their actions and
 * bottom sheets keep above it by themselves.
 */
@Injectable({ providedIn: 'root' })
export class Keyboard {
  private readonly store = inject(AppStore);

  constructor() {
    addEventListener('native.keyboardshow', (event) => {
      if ('keyboardHeight' in event) this.height = Number(event.keyboardHeight);
      this.lift(document.activeElement);
    });
    addEventListener('native.keyboardhide', () => this.lower());
  }

  /** In pixels, as the keyboard for the field in focus was last seen; 0 if it never was. */
  get height(): number {
    return this.store.getValue(heightKey()) ?? 0;
  }

  set height(height: number) {
    this.store.setValue(heightKey(), height);
  }

  /** Makes room for the keyboard, and keeps the field in view. */
  lift(field: Element | null): void {
    this.cover(this.height);
    field?.scrollIntoView({ block: 'center' });
  }

  lower(): void {
    this.cover(0);
  }

  private cover(height: number): void {
    document.documentElement.style.setProperty('--keyboard', `${height}px`);
  }
}
