import { Component, EventEmitter, Input, type OnInit, Output } from '@angular/core';
import { fillIn } from '#base/text';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { type Address, type AddressKind, type ContactDetails, DemoAddressKind } from '../records';
import type { DemographicRules } from '../rules';
import type { Texts } from '../texts';
import { type AddressBlock, addressFault, type AddressField, type AddressLayout, fieldsFor } from './layout';

/** What can be picked for a field, given the rest of its address. */
export type AddressLists = Readonly<
  Record<NonNullable<AddressField['list']>, (address: Address) => readonly SelectorRow[]>
>;

export type WrittenAddresses = Pick<ContactDetails, 'addressDetails' | 'mailTo'>;

/** The customer's addresses, by the market's table of blocks and fields. */
@Component({
  selector: 'address-editor',
  imports: [controls],
  template: `
    @if (layout.showsOne) {
      <p id="address-type">{{ texts.Lbl_DemoEdit_AddressType }}</p>
      <zorv-button-toggle
        aria-labelledby="address-type"
        [buttonList]="types"
        (selectedOptionBtn)="shown = $event.id"
      />
    }
    @for (block of blocks; track block.kind) {
      @let address = addresses.addressDetails[block.kind] ?? {};
      <card-section [title]="texts[block.title]">
        <div class="fields">
          @for (field of fieldsFor(block, address, rules); track field.api) {
            @let value = address[field.api] ?? '';
            @if (field.list; as list) {
              <list-field
                [label]="texts[field.label]"
                [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_DemoEdit_No_SearchRecords }"
                [options]="lists[list](address)"
                [chosen]="value ? { label: value } : undefined"
                (chosenChange)="write(block, field, $event.label)"
              />
            } @else {
              <zorv-textbox
                [labelText]="texts[field.label]"
                [value]="value"
                [maxlength]="field.limit"
                [errorText]="errorOf(block, field, address)"
                (onChangeEmitter)="write(block, field, $event)"
                (focusOutEmitter)="left.add(block.kind + field.api)"
              />
            }
          }
          @if (block.mailSwitch; as mail) {
            <zorv-switch
              [toggleSwitchLabel]="texts.Lbl_DemoEdit_MailaddressIndicator"
              [toggleState]="addresses.mailTo === mail.on"
              (toggleOutPut)="redirect($event.switchState ? mail.on : mail.off)"
            />
          }
        </div>
      </card-section>
    }
  `,
  styles: `
    :host,
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
  `,
})
export class AddressEditor implements OnInit {
  @Input({ required: true }) texts!: Texts['DemoUpdate200'];
  @Input({ required: true }) rules!: DemographicRules;
  @Input({ required: true }) layout!: AddressLayout;
  @Input({ required: true }) addresses!: WrittenAddresses;
  @Input({ required: true }) lists!: AddressLists;
  @Output() readonly addressesChange = new EventEmitter<WrittenAddresses>();

  readonly fieldsFor = fieldsFor;
  /** Fields that the customer has been in: only there does he want to hear what is wrong. */
  readonly left = new Set<string>();
  types: readonly ToggleButton[] = [];
  shown?: string;

  ngOnInit(): void {
    this.shown = this.layout.blocks[0]?.kind;
    this.types = this.layout.blocks.map(({ kind, title }) => ({
      id: kind,
      label: this.texts[title],
      selected: kind === this.shown,
    }));
  }

  get blocks(): readonly AddressBlock[] {
    const { layout, shown, addresses } = this;
    return layout.blocks.filter(({ kind }) =>
      layout.showsOne ? kind === shown : kind !== DemoAddressKind.mailing || addresses.mailTo === kind,
    );
  }

  /** One that the bank holds can be too long: the customer sees it whole, and why it can't stay so. */
  errorOf({ kind }: AddressBlock, field: AddressField, address: Address): string {
    const fault = addressFault(field, address);
    return fault && (fault === 'Length' || this.left.has(kind + field.api))
      ? fillIn(this.texts[`Err_DemoEdit_Address${fault}`], { limit: field.limit ?? '' })
      : '';
  }

  write({ kind }: AddressBlock, { api, clears = [] }: AddressField, text: string): void {
    const { addressDetails } = this.addresses;
    const cleared = Object.fromEntries(clears.map((name) => [name, '']));
    const address = { ...addressDetails[kind], ...cleared, [api]: text };
    this.change({ addressDetails: { ...addressDetails, [kind]: address } });
  }

  /** An address for letters begins as the home address, each time anew. */
  redirect(mailTo: AddressKind): void {
    const { addressDetails } = this.addresses;
    this.change({
      mailTo,
      addressDetails: { ...addressDetails, mailing: { ...addressDetails.residential } },
    });
  }

  private change(change: Partial<WrittenAddresses>): void {
    this.addressesChange.emit({ ...this.addresses, ...change });
  }
}
