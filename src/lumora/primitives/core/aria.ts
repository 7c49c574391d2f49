import { Directive, Input } from '@angular/core';

/** What a screen reader is told about an element. A field that is missing or empty leaves its attribute off. */
export interface Aria {
  readonly role?: string;
  readonly tabindex?: number | string;
  readonly ariaLabel?: string;
  readonly ariaLevel?: number | string;
  readonly ariaHidden?: boolean | string;
  readonly ariaSelected?: boolean | string;
  /** Of a row of tabs. */
  readonly ariaOrientation?: string;
  /** Of a picture. */
  readonly alt?: string;
}

/** Providers write yes and no as texts, too. */
export const isYes = (flag: unknown): boolean => flag === true || flag === 'true';

/** `[lumoraAria]="record"` writes the record's attributes on any element. */
@Directive({
  selector: '[lumoraAria]',
  host: {
    '[attr.role]': 'written("role")',
    '[attr.tabindex]': 'written("tabindex")',
    '[attr.aria-label]': 'written("ariaLabel")',
    '[attr.aria-level]': 'written("ariaLevel")',
    '[attr.aria-hidden]': 'written("ariaHidden")',
    '[attr.aria-selected]': 'written("ariaSelected")',
  },
})
export class AriaAttributes {
  @Input() lumoraAria?: Aria;

  protected written(field: keyof Aria): string | null {
    return String(this.lumoraAria?.[field] ?? '') || null;
  }
}
