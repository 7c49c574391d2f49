import { type AfterViewChecked, Component, ElementRef, inject } from '@angular/core';
import { pressByKey, stopAtCurrent } from '#base/tabs';
import { toMiddle } from '../core/to-middle';

/** A bar of the buttons that it is given, each with the role "tab". With the class "equal" they share its width. */
@Component({
  selector: 'lumora-uiux-tab-list',
  host: { class: 'segments', role: 'tablist', '(keydown)': 'step($event)' },
  template: '<ng-content />',
  styles: `
    /* Leaves room for the frame around what has the focus. */
    :host {
      margin: calc(-1 * var(--space-2));
      padding: var(--space-2);
    }

    :host(.segments) {
      flex-wrap: var(--row);
      overflow-x: auto;
      scrollbar-width: none;
    }

    :host([aria-orientation='vertical']) {
      flex-direction: column;
    }

    :host ::ng-deep > button {
      flex: 1 0 auto;
      max-width: 100%;
      padding-inline: var(--space-4);
    }

    :host(.equal) ::ng-deep > button {
      flex: 1;
    }
  `,
})
export class TabList implements AfterViewChecked {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private revealed: Element | null = null;

  get tabs(): readonly HTMLElement[] {
    return [...this.host.querySelectorAll('button')];
  }

  /** In a bar that is too long for the screen, the current tab comes to the middle. The page does not move. */
  ngAfterViewChecked(): void {
    const { host } = this;
    stopAtCurrent(this.tabs);
    const current = host.querySelector('[aria-selected="true"]');
    if (!current || current === this.revealed || host.clientWidth === 0) return;
    this.revealed = current;
    toMiddle(current, host);
  }

  protected step(event: KeyboardEvent): void {
    pressByKey(event, this.tabs, this.host.getAttribute('aria-orientation') === 'vertical');
  }
}
