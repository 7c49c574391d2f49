import { Component, Input, ViewChild } from '@angular/core';
import type { Aria } from '../../../primitives/core/aria';
import type { Changes } from '../../../primitives/core/changes';
import { DropdownShell } from '../../../primitives/dropdown/dropdown-shell';
import { basics } from '../../core/basics';
import type { ButtonRecord } from '../../core/button-record';
import { LabelIconGroupV2 } from '../../rows/label-icon-group-v2/label-icon-group-v2';
import { ChoiceList, goesOn, isTicked, type Option } from '../choice-list';
import { OptionRow } from '../option-row';

export interface DropdownOption extends Option {
  /** What the closed field shows, and the list, too, unless there is a `title`. */
  readonly selection?: string;
  readonly title?: string;
  readonly helperText?: string;
}

/** Says why there is nothing to choose from. */
interface ErrorOption {
  readonly title?: string;
  readonly imageIcon?: string;
  readonly variation?: string;
  readonly actionButton?: ButtonRecord;
  readonly a11yAria?: Aria;
  readonly a11yUIUXAria?: Readonly<Record<string, unknown>>;
}

/** A field that opens a list, of which one option can be chosen. */
@Component({
  selector: 'lumora-widget-basic-v2-drpdwn-sel',
  imports: [basics, DropdownShell, LabelIconGroupV2, OptionRow],
  template: `
    <div class="lv-stack" [lumoraAria]="a11yAria">
      <lumora-uiux-dropdown-shell
        [variation]="variation"
        [zIndex]="zIndex"
        [uiuxWhitelistedClickEvents]="uiuxWhitelistedClickEvents"
        [dropdownAria]="ariaOf('dropdown')"
        (keydown)="optionsKeyListner($event)"
      >
        <ng-container dropdownHead>
          <lumora-uiux-v2-label
            *shows="field('label', 'lbl1', { anchor: 'labelTooltip' })"
            [variation]="selection ? 'small-neutral' : 'neutral'"
            [contentValue]="label"
          />
          <lumora-uiux-v2-label *shows="field('selection', 'lbl2')" [contentValue]="selection" />
        </ng-container>
        <div class="lv-lines">
          @for (row of rows; track $index) {
            <lumora-option-row [tick]="row" [clears]="true" (ticked)="choose(row.index, $event)">
              <lumora-uiux-v2-label
                [contentValue]="row.option?.title ?? row.option?.selection"
                [state]="row.state"
              />
            </lumora-option-row>
          } @empty {
            @for (item of errOptions; track $index) {
              <div class="crsr-pnt" [class]="hook('err', $index)">
                <lumora-widget-basic-v2-label-icon-group
                  [title]="item.title"
                  [imageIcon]="item.imageIcon"
                  [variation]="item.variation"
                  [actionButton]="item.actionButton"
                  [allowClick]="hears('errItmClicked')"
                  [a11yAria]="item.a11yAria"
                  [a11yUIUXAria]="item.a11yUIUXAria"
                  (events)="report('errItmClicked', $event.originalEvent, { item, index: $index })"
                />
              </div>
            }
          }
        </div>
      </lumora-uiux-dropdown-shell>
      <lumora-uiux-v2-label *shows="field('hlpTxt', 'lbl3')" class="lv-note" [contentValue]="hlpTxt" />
      <lumora-uiux-v2-label *shows="field('addHlpTxt', 'lbl4')" class="lv-note" [contentValue]="addHlpTxt" />
    </div>
  `,
  styles: `
    .lv-note {
      padding-inline: var(--space-4);
    }

    .lv-lines > div {
      padding-block: var(--space-3);
    }
  `,
})
export class DrpdwnSelV2 extends ChoiceList<DropdownOption, 'errItmClicked'> {
  /** Names the field. */
  @Input() label?: string;
  /** This option is chosen when the options come. */
  @Input() preSelectedIndex?: number;
  /** They show while there are no options. */
  @Input() errOptions?: readonly ErrorOption[];
  /** A hint under the field, until a choice is taken back. */
  @Input() hlpTxt?: string;
  /** The chosen option's `helperText` shows under the field, too. */
  @Input() enableAddHlpTxt?: boolean;

  protected override readonly hookKey = 'drpdwn-sel';

  @ViewChild(DropdownShell) private readonly dropdown?: DropdownShell;
  /** The customer has taken his choice back, so none is made for him when the same options come again. */
  private wasCleared = false;

  get selection(): string | undefined {
    return this.chosen?.selection;
  }

  get addHlpTxt(): string | undefined {
    return this.enableAddHlpTxt ? this.chosen?.helperText : undefined;
  }

  /** Placeholders would hide the failures. */
  protected override get all(): readonly DropdownOption[] | undefined {
    return this.options ?? (this.errOptions && []);
  }

  private get chosen(): DropdownOption | undefined {
    return this.options?.find(isTicked);
  }

  override lvDataChange(changes: Changes): void {
    super.lvDataChange(changes);
    const change = changes['options'];
    if (change && !goesOn(this.options, change.previousValue as typeof this.options)) this.wasCleared = false;
    if (this.dropdown && (change || changes['errOptions'])) this.dropdown.recalculateHeight = true;
    if (changes['preSelectedIndex'] || (change && !this.chosen && !this.wasCleared)) this.preselect();
  }

  protected choose(index: number, checked: boolean): void {
    this.wasCleared = !checked;
    if (!checked) this.hlpTxt = undefined;
    this.dropdown?.closeDropdown();
    this.checkboxChanged(index, checked);
  }

  /** Escape is the control's own. */
  protected override optionsKeyListner(event: KeyboardEvent): void {
    if (event.key === 'Tab' || event.key === 'Esc') this.dropdown?.closeDropdown();
    else super.optionsKeyListner(event);
  }

  private preselect(): void {
    const { options, preSelectedIndex } = this;
    if (preSelectedIndex == null || !options?.length) return;
    // Served pages may write it as a text.
    const index = Number(preSelectedIndex);
    if (options[index]) this.tick(index, true);
    else console.warn('dropdown preselection error');
  }
}
