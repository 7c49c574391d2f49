import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Kind } from '#core/controls/typing';
import { type Aria, AriaAttributes } from '../core/aria';
import { isBlackListed, type TapLists } from '../core/tap-list';
import { colourOf } from '../core/variations';
import { type BoxTraits, EntryBox, EntryButton, EntryMessage } from '../text-entry/parts';
import { amount, dateGrouping, grouped, limited, restricted, type Rule } from '../text-entry/rules';
import { AmountCapableEntry } from '../text-entry/text-entry';
import { type Behaviour, behaviourOf } from './behaviours';

type Part = 'titleText' | 'value' | 'message' | 'innerIconName' | 'clearIconName' | 'specialCharacterDisp';
type InputAria = Aria & { readonly [part in Part]?: Aria };

/** A line of text under its title, with a message below. The variation says what is typed: see `behaviours.ts`. */
@Component({
  selector: 'lumora-uiux-v2-input',
  imports: [AriaAttributes, EntryBox, EntryButton, EntryMessage],
  template: `
    @if (shimmers || isShimmer) {
      <span class="shimmer"></span>
    } @else {
      <div
        class="field-box"
        [class]="(bgContainer ?? '') + (status === 'error' ? ' lumorav2-bg-container-ﬁelds-error' : '')"
        [class.untitled]="!title"
        [class.large]="behaviour.isLarge"
        (mousedown)="focusFromFrame($event)"
        (focusout)="leave($event)"
      >
        @if (prefix) {
          <span
            class="field-sign lvq-attr-input-lbl-02 lumora-input-prefix"
            [class]="currencyLblCssClass"
            [id]="id + '-prefix'"
            >{{ prefix }}</span
          >
        }
        <input
          #box
          [class.measured]="specialCharacter"
          [style.--characterLength.ch]="(text || placeholder || '').length"
          [entryBox]="traits"
          (input)="take($event)"
          (focus)="enter($event)"
          (keydown.enter)="confirm()"
        />
        @if (title) {
          <label class="lvq-attr-input-lbl-01" [for]="id" [style.color]="titleColour">{{ title }}</label>
        }
        @if (specialCharacter) {
          <span
            class="field-sign suffix"
            [class.lumora-special-char]="!text"
            [id]="id + '-suffix'"
            [lumoraAria]="aria?.specialCharacterDisp"
            >{{ text || placeholder ? specialCharacter : '' }}</span
          >
        }
        @if (showsCross) {
          <button
            type="button"
            entryButton="c-clear"
            [class]="'lvq-attr-input-' + (isDate ? 'date-icon2' : 'icon2')"
            [attr.aria-label]="iconAria?.clearIconName?.ariaLabel || texts().Btn_Clear"
            (click)="clearInput()"
          ></button>
        } @else if (showsIcon) {
          <button
            type="button"
            [class]="'lvq-attr-input-' + (isDate ? 'date-icon1 ' : 'icon1 ') + (innerIconCssClass ?? '')"
            [entryButton]="innerIconName || behaviour.icon || 'c-edit'"
            [color]="innerIconFill || (behaviour.iconRole === 'tick' ? 'positive' : 'lblue')"
            [size]="innerIconSize"
            [disabled]="isLocked"
            [tabIndex]="iconActs ? 0 : -1"
            [attr.aria-hidden]="!iconActs || null"
            [attr.aria-label]="iconName"
            (click)="tapIcon($event)"
          ></button>
        }
        @if (iconVariation) {
          <button
            type="button"
            color="lblue"
            [entryButton]="iconVariation"
            [disabled]="mutesTitle"
            [attr.aria-label]="texts().Btn_MoreAbout"
            (click)="titleIconClicked.emit($event)"
          ></button>
        }
      </div>
      <entry-message
        [id]="id + '-message'"
        [text]="status === 'error' ? errorMsg : message || hintMsg"
        [status]="status"
        [variation]="status ? undefined : hintVariation"
        [aria]="aria?.message"
      />
    }
  `,
  styles: `
    .large {
      font-size: var(--text-l);
    }

    /* The box ends with its text, so that the sign follows it. */
    .field-box > input.measured {
      flex: 0 1 calc(var(--characterLength) + 2px);
      font-variant-numeric: tabular-nums;
      text-overflow: clip;
    }

    .suffix {
      flex: 1;
      margin-left: calc(-1 * var(--space-2));
    }

    .lumora-special-char,
    .lumora-input-prefix {
      color: var(--ink-soft);
    }
  `,
})
export class InputField extends AmountCapableEntry {
  /** Names the field. */
  @Input() titleText?: string;
  /** The title's colour. */
  @Input() labelVariation?: string;
  /** The title's colour while there is a value, if `showCustomLabelVariation` says so. */
  @Input() customLabelVariation?: string;
  @Input() showCustomLabelVariation?: boolean;
  /** When false, only screen readers get the title. */
  @Input() isShowLabel?: boolean;
  /** An icon that belongs to the title and explains it; its key is "lbl-01". */
  @Input() iconVariation?: string;
  /** Stands before the text, as a currency does. */
  @Input() prefix?: string;
  @Input() currencyLblCssClass?: string;
  /** Follows the text, as "%" does. */
  @Input() specialCharacter?: string;
  /** Under the field, unless `message` or an error is. */
  @Input() hintMsg?: string;
  @Input() message?: string;
  @Input() hintVariation?: string;
  /** Under the field while `isError` is on. */
  @Input() errorMsg?: string;
  @Input() isError?: boolean;
  /** The message gets a tick. */
  @Input() isSuccess?: boolean;
  /** The value is still loading, as in the state "shimmer". */
  @Input() isShimmer?: boolean;
  /** A class for the frame. */
  @Input() bgContainer?: string;
  /** The icon at the right, and its look. */
  @Input() innerIconName?: string;
  @Input() innerIconFill?: string;
  @Input() innerIconSize?: string;
  @Input() innerIconCssClass?: string;
  /** When false, or with `hideRightIcon`, there is neither icon nor cross. */
  @Input() showRightIcon?: boolean;
  @Input() hideRightIcon?: boolean;
  /** In "v3" every tap on the icon is reported, with the anchor for a tooltip. */
  @Input() inputVersion?: 'v2' | 'v3';
  /** The whole text has to match the pattern that `regExToValidate`, or else `restrictType`, names. */
  @Input() regexValidation?: boolean;
  @Input() regExToValidate?: string;
  /** At most this many characters: in groups, digits; of an amount, digits before the decimal sign. */
  @Input() maxLimit?: number;
  /** It gives the focus up at once, for a host that opens a list or a calendar on `focusIn`. */
  @Input() enableBlur?: boolean;
  /** Enter puts the phone's keyboard away. */
  @Input() enableCloseKeyPad?: boolean;
  /** The icon opens the host's calendar. */
  @Input() isFromCalendar?: boolean;
  @Input() uiuxWhitelistedClickEvents?: TapLists;
  /** Names the field, or each of its parts. */
  @Input('inputAria') override aria?: InputAria;
  /** Names the icons of a date. */
  @Input() inputDateAria?: InputAria;
  @Output() readonly iconClicked = new EventEmitter<void>();
  @Output() readonly tooltipRightIcon = new EventEmitter<HTMLElement>();
  @Output() readonly titleIconClicked = new EventEmitter<MouseEvent>();

  private hasUnreported = false;

  protected get behaviour(): Behaviour {
    return behaviourOf(this.look) ?? {};
  }

  protected get title(): string | undefined {
    return this.isShowLabel === false ? undefined : this.titleText;
  }

  protected get titleColour(): string | undefined {
    if (this.isReadonly && !this.behaviour.keepsTitle) return colourOf('UI-6');
    return colourOf(
      this.showCustomLabelVariation && this.text ? this.customLabelVariation : this.labelVariation,
    );
  }

  protected get mutesTitle(): boolean {
    return isBlackListed(this.uiuxWhitelistedClickEvents, 'lbl-01');
  }

  protected get status(): 'error' | 'success' | undefined {
    if (this.isError) return this.isDisabled ? undefined : 'error';
    return this.isSuccess ? 'success' : undefined;
  }

  protected get isDate(): boolean {
    return this.behaviour.grouping === dateGrouping;
  }

  private get hasIcons(): boolean {
    return !this.hideRightIcon && this.showRightIcon !== false && this.behaviour.iconRole !== 'none';
  }

  protected get showsCross(): boolean {
    return this.hasIcons && this.isEditing && this.text !== '' && !this.behaviour.hasNoCross;
  }

  protected get showsIcon(): boolean {
    if (this.behaviour.iconRole === 'tick') return this.hasIcons && this.text !== '';
    return this.hasIcons && !this.isReadonly && (this.iconActs || !this.isEditing);
  }

  /** An icon that only leads into the box is no stop of its own for keys and screen readers. */
  protected get iconActs(): boolean {
    return this.opensSomething || this.inputVersion === 'v3';
  }

  private get opensSomething(): boolean {
    return this.behaviour.iconRole === 'action' || Boolean(this.isFromCalendar);
  }

  protected get iconAria(): InputAria | undefined {
    return (this.isDate ? this.inputDateAria : undefined) ?? this.aria;
  }

  protected get iconName(): string {
    const { Btn_Calendar, Btn_Edit, Btn_MoreAbout } = this.texts();
    const usual = this.isFromCalendar ? Btn_Calendar : this.behaviour.icon ? Btn_MoreAbout : Btn_Edit;
    return this.iconAria?.innerIconName?.ariaLabel || usual;
  }

  protected override get kind(): Kind {
    const { isAmount, grouping, restrictType } = this.behaviour;
    if (isAmount) return 'amount';
    return super.kind === 'text' && (grouping || restrictType === 'NumericOnly') ? 'number' : super.kind;
  }

  protected override get rules(): readonly Rule[] {
    const { behaviour, maxLimit, regex, regexValidation, regExToValidate } = this;
    if (behaviour.grouping) return [grouped(behaviour.grouping, maxLimit)];
    if (behaviour.isAmount) return [amount(this.notationOf(this.prefix), maxLimit)];
    if (behaviour.isJudgedByHost) return [];
    const restrictType = this.restrictType || behaviour.restrictType;
    return [restricted({ restrictType, regex, regexValidation, regExToValidate }), limited(maxLimit)];
  }

  protected override get boxAria(): Aria {
    const { aria } = this;
    const ariaLabel = aria?.value?.ariaLabel || aria?.titleText?.ariaLabel || aria?.ariaLabel;
    return { ...aria?.value, ariaLabel: ariaLabel || (this.title ? '' : this.titleText || this.placeholder) };
  }

  protected override get traits(): BoxTraits {
    const parts = [this.prefix && 'prefix', this.specialCharacter && 'suffix', 'message'].filter(Boolean);
    return {
      ...super.traits,
      inputMode: this.enableBlur ? 'none' : this.inputMode,
      placeholder: this.placeholder === this.title ? '' : this.placeholder,
      invalid: this.status === 'error',
      describedBy: parts.map((part) => `${this.id}-${part}`).join(' '),
    };
  }

  override clearInput(): void {
    super.clearInput();
    this.finish();
  }

  protected override report(): void {
    if (this.behaviour.isJudgedByHost) this.hasUnreported = true;
    else super.report();
  }

  protected override enter(event: FocusEvent): void {
    super.enter(event);
    if (this.enableBlur) this.inputBox?.nativeElement.blur();
  }

  protected override finish(): void {
    if (this.hasUnreported) super.report();
    this.hasUnreported = false;
  }

  protected confirm(): void {
    this.finish();
    if (this.enableCloseKeyPad) this.inputBox?.nativeElement.blur();
  }

  protected focusFromFrame(event: Event): void {
    if ((event.target as Element).closest('button, input')) return;
    event.preventDefault();
    this.focusInputElement();
  }

  protected tapIcon({ currentTarget }: Event): void {
    if (this.iconActs) this.iconClicked.emit();
    if (this.opensSomething) return;
    if (this.iconActs) this.tooltipRightIcon.emit(currentTarget as HTMLElement);
    this.focusInputElement();
  }
}
