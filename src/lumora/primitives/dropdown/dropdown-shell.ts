import { Component, ElementRef, Input, signal, ViewChild } from '@angular/core';
import { fieldId } from '#core/controls/field-id';
import type { Aria } from '../core/aria';
import { isBlackListed, type TapLists } from '../core/tap-list';
import { LumoraUiuxBase } from '../core/uiux-base';
import { ClickElseWhere } from '../directives/click-elsewhere';
import { Icon } from '../icon/icon';

/** Pixels that the list keeps from the screen's edge. */
const margin = 16;

/** A head that opens a list. The host gives both: the head's content is marked `dropdownHead`, the rest is the list. */
@Component({
  selector: 'lumora-uiux-dropdown-shell',
  imports: [ClickElseWhere, Icon],
  host: { '(keydown.escape)': 'escape($event)', '(focusout)': 'leave($event)' },
  template: `
    @let layer = zIndex ?? 0;
    @if (overlay && isOpen) {
      <div
        class="layer"
        aria-hidden="true"
        [style.z-index]="layer + 5"
        (click)="tapLayer()"
        (touchstart)="touchLayer($event)"
      ></div>
    }
    <div
      [enableClick]="isOpen && !overlay"
      (lumoraUiuxClickElseWhere)="closeDropdown()"
      lumoraUiuxClickElseWhere
    >
      <button
        #head
        type="button"
        class="lvq-dr-select crsr-pnt lvq-dropdown-div2"
        [class]="look"
        [class.lvq-dr-select-border]="isOpen"
        [class.lvq-dr-selectErrBorder]="error"
        [class.lv-disabled]="isDisabled"
        [disabled]="isDisabled"
        [attr.aria-expanded]="isOpen"
        [attr.aria-controls]="id"
        [attr.aria-label]="aria?.ariaLabel || null"
        (click)="tapHead()"
      >
        <span><ng-content select="[dropdownHead]" /></span>
        <lumora-uiux-v2-image-loader-component
          variation="xsmall"
          color="neutral"
          [src]="isOpen ? 'c-chevron-up' : 'c-chevron-down'"
        />
      </button>
      <div
        #panel
        class="panel"
        [id]="id"
        [hidden]="!isOpen"
        [style]="drp_style()"
        [style.z-index]="layer + 10"
      >
        <ng-content />
      </div>
    </div>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .layer {
      position: fixed;
      inset: 0;
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      width: 100%;
      min-height: 3.5rem;
      padding: var(--space-1) var(--space-4);
      border: 1px solid var(--ink-soft);
      border-radius: var(--radius-m);
      background: var(--paper);
      text-align: start;
    }

    button > span {
      flex: 1;
      min-width: 0;
    }

    .lvq-dr-select-border {
      border-color: var(--action);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    .lvq-dr-selectErrBorder {
      border-color: var(--bad);
      box-shadow: inset 0 0 0 1px var(--bad);
    }

    button.lv-disabled {
      cursor: default;
    }

    .panel {
      position: absolute;
      inset-inline: 0;
      margin-block: var(--space-1);
      padding-inline: var(--space-4);
      overflow-y: auto;
      overscroll-behavior: contain;
      border: var(--hairline) solid var(--line);
      border-radius: var(--radius-m);
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }
  `,
})
export class DropdownShell extends LumoraUiuxBase {
  /** While the list is open, a tap beside it does nothing but close it. */
  @Input() overlay?: boolean;
  /** It does not open. */
  @Input() isDisabled?: boolean;
  /** What is chosen is wrong. */
  @Input() error?: boolean;
  /** That of the page. */
  @Input() zIndex?: number;
  /** The head's key is "div2", that of the layer over the page "div1". */
  @Input() uiuxWhitelistedClickEvents?: TapLists;
  /** Names the head in place of its content. */
  @Input('dropdownAria') override aria?: Aria;

  @ViewChild('head', { static: true }) private head!: ElementRef<HTMLElement>;
  @ViewChild('panel', { static: true }) private panel!: ElementRef<HTMLElement>;

  dr_state: 'hide' | 'show' = 'hide';
  /** The host sets it when the list has changed. */
  recalculateHeight = false;

  protected readonly id = fieldId();
  protected readonly drp_style = signal({});

  protected get isOpen(): boolean {
    return this.dr_state !== 'hide';
  }

  toggleDropdown(): void {
    if (this.isOpen) return this.closeDropdown();
    this.dr_state = 'show';
    this.recalculateHeight = true;
  }

  closeDropdown(): void {
    if (this.panel.nativeElement.contains(document.activeElement)) this.head.nativeElement.focus();
    this.dr_state = 'hide';
  }

  protected tapHead(): void {
    if (!isBlackListed(this.uiuxWhitelistedClickEvents, 'div2')) this.toggleDropdown();
  }

  protected tapLayer(): void {
    if (!this.isDisabled && !isBlackListed(this.uiuxWhitelistedClickEvents, 'div1')) this.closeDropdown();
  }

  /** With the layer gone, the rest of this touch would tap what lay under it. */
  protected touchLayer(event: Event): void {
    event.preventDefault();
    this.closeDropdown();
  }

  /** The sheet around an open list stays. */
  protected escape(event: Event): void {
    if (this.isOpen) event.preventDefault();
    this.closeDropdown();
  }

  /** A press on a row's text gives the focus to what lies around the dropdown, which is no leaving. */
  protected leave({ relatedTarget: next }: FocusEvent): void {
    if (next instanceof Node && !this.host.contains(next) && !next.contains(this.host))
      this.dr_state = 'hide';
  }

  protected override lvAfterViewChecked(): void {
    if (!this.isOpen || !this.recalculateHeight) return;
    this.recalculateHeight = false;
    const { top: above, bottom } = this.head.nativeElement.getBoundingClientRect();
    const below = innerHeight - bottom;
    const opensUp = this.panel.nativeElement.scrollHeight + margin > below && above > below;
    this.drp_style.set({
      [opensUp ? 'bottom' : 'top']: '100%',
      'max-height': `${(opensUp ? above : below) - margin}px`,
    });
  }
}
