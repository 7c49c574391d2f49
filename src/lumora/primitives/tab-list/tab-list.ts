import { type AfterViewChecked, Component, ElementRef, inject } from '@angular/core';

const steps: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -1, ArrowDown: 1 };

function middleOf(element: Element): number {
  const { left, width } = element.getBoundingClientRect();
  return left + width / 2;
}

/**
 * A bar of the buttons that it is given, each with the role "tab". The arrow keys press the neighbour.
 * With the class "equal" they share its width.
 */
@Component({
  selector: 'lumora-uiux-tab-list',
  host: { role: 'tablist', '(keydown)': 'step($event)' },
  template: '<ng-content />',
  styles: `
    :host {
      display: flex;
      overflow-x: auto;
      box-shadow: inset 0 -1px var(--line);
      scrollbar-width: none;
    }

    :host([aria-orientation='vertical']) {
      flex-direction: column;
    }

    :host ::ng-deep button {
      flex: none;
      min-height: calc(var(--touch) + var(--space-1));
      padding: 0 var(--space-4);
      border: 0;
      outline-offset: -3px;
      background: none;
      color: var(--ink-soft);
      font-weight: 600;
      cursor: pointer;
    }

    :host(.equal) ::ng-deep button {
      flex: 1;
    }

    :host ::ng-deep button[aria-selected='true'] {
      box-shadow: inset 0 -3px var(--action);
      color: var(--action);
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
    const current = host.querySelector('[aria-selected="true"]');
    if (!current || current === this.revealed || host.clientWidth === 0) return;
    this.revealed = current;
    host.scrollLeft += middleOf(current) - middleOf(host);
  }

  protected step(event: KeyboardEvent): void {
    const by = steps[event.key];
    const isUpright = this.host.getAttribute('aria-orientation') === 'vertical';
    if (!by || isUpright !== /Up|Down/.test(event.key)) return;
    event.preventDefault();
    const { tabs } = this;
    const next = tabs[(tabs.indexOf(event.target as HTMLElement) + by + tabs.length) % tabs.length];
    next?.focus();
    next?.click();
  }
}
