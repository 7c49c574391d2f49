/*
 * Shows the customer's addresses block by block, as the layout sets them out, and passes on each
 * change he makes. No edited copy is kept here: a change is worked out as a new value and emitted,
 * and it shows once the parent hands it back in `addresses`. Typing, picking and a search hit all
 * end in writeAll, while removing an address and switching letters emit directly. `held` is what
 * errors, rewritten lines and the mail switch are measured against. The component itself remembers
 * only the block on view, the fields left and the blocks where the search had no match.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, EventEmitter, Input, type OnInit, Output } from '@angular/core';
import type { ToggleButton } from '#core/controls/button-toggle';
import { controls } from '#core/controls/controls';
import { HelpHeading } from '../help-heading';
import type { AddressLists } from '../lists';
import type { Address, AddressKind } from '../records';
import type { DemographicRules } from '../rules';
import type { Shared, Texts } from '../texts';
import { DemoAddressSearchComponent } from './address-search';
import { DemoKladrSelectorComponent } from './kladr-selector';
import {
  type AddressBlock,
  addressFault,
  type AddressField,
  type AddressLayout,
  fieldsFor,
  isBlank,
  isLeftOut,
  type MailSwitch,
  picked,
  rewritten,
  wordsFor,
} from './fields';
import { isShown, isTurnedOn, switched, withAddress, withoutAddress, type WrittenAddresses } from './letters';
import { linesOf } from './lines';

/** The customer's addresses, by the market's table of blocks and fields. */
@Component({
  selector: 'address-editor',
  imports: [controls, DemoAddressSearchComponent, DemoKladrSelectorComponent, HelpHeading, NgTemplateOutlet],
  template: `
    @if (layout.showsOne) {
      <p id="address-type">{{ texts.Lbl_DemoEdit_AddressType }}</p>
      <zorv-button-toggle
        aria-labelledby="address-type"
        [buttonList]="types"
        (selectedOptionBtn)="shown = $event.id"
      />
    }
    @if (layout.isFolded) {
      <help-heading
        [texts]="texts"
        [title]="texts.Hdr_DemoEdit_Address"
        [about]="rules.hideHelpIcon ? undefined : 'Address'"
      />
    }
    @if (rules.demographic_showToolTip === true) {
      <zorv-text-desc>{{ texts.Txt_DemoEdit_StreetDistrictNofocusDesc1 }}</zorv-text-desc>
    }
    @for (block of blocks; track block.kind) {
      @let address = addresses.addressDetails[block.kind] ?? {};
      @let title = texts[block.title];
      <ng-template #fields>
        <div class="fields">
          @if (canSearch(block, address)) {
            <address-search
              [texts]="texts"
              [rules]="rules"
              [label]="texts[searchLabel(block, address)]"
              [block]="title"
              [country]="address.countryName ?? ''"
              (addressEmitter)="find(block, $event)"
              (noneFits)="unfound.add(block.kind)"
            />
          }
          @for (field of fieldsFor(block, address, rules); track field.api) {
            @let value = address[field.api] ?? '';
            @let options = field.list ? lists[field.list](address) : [];
            @if (field.level; as level) {
              <kladr-selector
                [texts]="texts"
                [rules]="rules"
                [level]="level"
                [label]="texts[field.label]"
                [a11yAria]="nameOf(block, field)"
                [value]="value"
                [address]="address"
                [errorText]="errorOf(block, field, address)"
                (outputParamsEmitter)="pick(block, field, $event.label, $event.code)"
              />
            } @else if (options.length) {
              <list-field
                [label]="texts[field.label]"
                [a11yAria]="nameOf(block, field)"
                [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_DemoEdit_No_SearchRecords }"
                [options]="options"
                [chosen]="value ? { label: value } : undefined"
                [errorText]="errorOf(block, field, address)"
                (chosenChange)="pick(block, field, $event.label)"
              />
            } @else {
              <zorv-textbox
                [labelText]="texts[field.label]"
                [a11yAria]="nameOf(block, field)"
                [value]="value"
                [maxlength]="field.limit"
                [readonly]="isReadOnly(block, field, address)"
                [errorText]="errorOf(block, field, address)"
                (onChangeEmitter)="write(block, field, $event)"
                (focusOutEmitter)="left.add(block.kind + field.api)"
              />
            }
          } @empty {
            <p class="fixed">{{ linesOf(address, texts.names).join('\\n') }}</p>
            <zorv-text-desc
              >{{ texts.profile.Txt_DemoProfile_registeredAddressDesc1 }}
              {{ texts.profile.Txt_DemoProfile_registeredAddressCTA }}</zorv-text-desc
            >
          }
          @if (block.mailSwitch; as mail) {
            @let label = texts[mail.off ? 'Lbl_DemoEdit_MailaddressIndicator' : 'Lbl_ForToggleSwitch'];
            <zorv-switch
              [toggleSwitchLabel]="label"
              [a11yAria]="mail.off ? '' : title + ', ' + label"
              [toggleState]="isTurnedOn(mail, addresses)"
              [disableSwitch]="!mail.off && isBlank(address)"
              (toggleOutPut)="turnLetters(mail, $event.switchState)"
            />
          }
          @if (block.isOptional && !isBlank(address)) {
            <button type="button" class="link" (click)="remove(block)">
              {{ texts.Btn_DemoEdit_RemoveAddress }}
            </button>
          }
        </div>
      </ng-template>
      @if (layout.isFolded) {
        <details class="card" [open]="$first">
          <summary list-row>{{ title }}</summary>
          <ng-container [ngTemplateOutlet]="fields" />
        </details>
      } @else {
        <card-section [title]="title"><ng-container [ngTemplateOutlet]="fields" /></card-section>
      }
    }
    <notice-box kind="bad" [text]="lacksLetterbox ? texts.Err_DemoEdit_MailTo : ''" />
  `,
  styles: `
    :host,
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }

    .fixed {
      white-space: pre-line;
    }
  `,
})
export class AddressEditor implements OnInit {
  @Input({ required: true }) texts!: Texts['DemoUpdate_200'] & Shared;
  @Input({ required: true }) rules!: DemographicRules;
  @Input({ required: true }) layout!: AddressLayout;
  /**
   * Read but not altered here. Every handler builds a new value from it, so the parent has to pass
   * the emitted one back before the next change, or that change would start from the old state.
   */
  @Input({ required: true }) addresses!: WrittenAddresses;
  /** As the bank has them. */
  @Input({ required: true }) held!: WrittenAddresses;
  /**
   * The template calls the field's list with the address as it stands. An empty result turns the
   * field into a textbox, so one field can be picked in one country and typed in another.
   */
  @Input({ required: true }) lists!: AddressLists;
  /** Letters had an address, and have none now. */
  @Input() lacksLetterbox = false;
  @Output() readonly addressesChange = new EventEmitter<WrittenAddresses>();

  /**
   * A template reaches only members of its class, so the imported functions it calls are put on
   * the instance.
   */
  readonly fieldsFor = fieldsFor;
  readonly isBlank = isBlank;
  readonly isTurnedOn = isTurnedOn;
  readonly linesOf = linesOf;
  /** Fields that the customer has been in: only there does he want to hear what is wrong. */
  readonly left = new Set<string>();
  /** Addresses that the search doesn't know. */
  readonly unfound = new Set<AddressKind>();
  types: readonly ToggleButton[] = [];
  /**
   * Kind of the block that the toggle has selected. It matters only where the layout shows one
   * block at a time.
   */
  shown?: string;

  /**
   * Waits for the inputs, since a constructor would run before the layout and texts are set. The
   * toggle's buttons are built once, here. With no blocks, there are no buttons and `shown` stays
   * undefined.
   */
  ngOnInit(): void {
    this.shown = this.layout.blocks[0]?.kind;
    this.types = this.layout.blocks.map(({ kind, title }) => ({
      id: kind,
      label: this.texts[title],
      selected: kind === this.shown,
    }));
  }

  /**
   * Worked out anew on each read, so blocks can come and go with the addresses. The template
   * tracks them by kind, which keeps a block's controls in place while its address object is
   * replaced.
   */
  get blocks(): readonly AddressBlock[] {
    const { layout, shown, addresses } = this;
    return layout.blocks.filter((block) =>
      layout.showsOne ? block.kind === shown : isShown(block, addresses),
    );
  }

  /** Several addresses have fields of one name. */
  nameOf({ title }: AddressBlock, { label }: AddressField): string {
    // With two blocks on view this gives the block's title, a comma and the field's label. With
    // one block the label is clear by itself, and the result is empty.
    return this.blocks.length > 1 ? `${this.texts[title]}, ${this.texts[label]}` : '';
  }

  /**
   * Block and market must both agree. The lists are asked with the current address, so the answer
   * can change as the customer edits it.
   */
  canSearch(block: AddressBlock, address: Address): boolean {
    return block.isSearched === true && this.lists.isSearched(address);
  }

  /**
   * Any kind but mailing gets the residential words. The literal types let the result index the
   * texts. An address with nothing but a country is not blank, so it already gets the words for
   * changing one.
   */
  searchLabel({ kind }: AddressBlock, address: Address) {
    const of = kind === 'mailing' ? 'Mailing' : 'Residential';
    return isBlank(address)
      ? (`Lbl_DemoEdit_SearchFor${of}Add` as const)
      : (`Lbl_DemoEdit_ClickHereToChange${of}Add` as const);
  }

  /**
   * A field that the search fills in stays locked only while the block can be searched and the
   * customer hasn't said that nothing fits. Without a search he has to be able to type it. Only
   * textboxes are given this; lists stay open.
   */
  isReadOnly(block: AddressBlock, { isFixed, isFound }: AddressField, address: Address): boolean {
    const comesFromSearch = isFound && this.canSearch(block, address) && !this.unfound.has(block.kind);
    return Boolean(isFixed || comesFromSearch);
  }

  /**
   * One that the bank holds can be too long: the customer sees it whole, and why it can't stay so. Once he changes an
   * address, he also sees what the bank has always lacked of it.
   */
  errorOf(block: AddressBlock, field: AddressField, address: Address): string {
    // An optional block with nothing in it has no faults, even in fields that are otherwise
    // required.
    const fault = isLeftOut(block, address) ? undefined : addressFault(field, address);
    const held = this.held.addressDetails[block.kind];
    // Compared by identity: an address that is still the held object counts as unchanged, and any
    // copy as changed. So if the bank has no postal code, a required one is reported as soon as
    // the customer alters the town, though he was never in that field.
    const isLacking = held !== undefined && held !== address && addressFault(field, held) !== undefined;
    // Too long shows at once. Empty or short waits until the field was left or the bank's own
    // address has a fault there. The key joins both names, as in "workpostalCode", so equal fields
    // of two blocks stay apart.
    return fault && (fault === 'Length' || isLacking || this.left.has(block.kind + field.api))
      ? wordsFor(field, fault, this.texts, this.rules)
      : '';
  }

  /**
   * Changes this one field and nothing that depends on it, unlike pick. Where the block has no
   * address yet, spreading undefined gives an empty object, and the first text creates the
   * address.
   */
  write(block: AddressBlock, { api }: AddressField, text: string): void {
    this.writeAll(block, { ...this.addresses.addressDetails[block.kind], [api]: text });
  }

  /**
   * A picked value may drop others: `picked` leaves out what the field clears and stores the
   * classifier's code if there is one. The state before is kept to see what went. If a new region
   * removes a town, the town counts as left and its error shows at once; a town that was empty
   * before isn't marked.
   */
  pick(block: AddressBlock, field: AddressField, text: string, kladrCode?: string): void {
    const before = this.addresses.addressDetails[block.kind];
    const address = picked(before, field, text, this.rules, kladrCode);
    // He hears that what has gone is needed again.
    for (const api of field.clears ?? []) if (before?.[api] && !address[api]) this.left.add(block.kind + api);
    this.writeAll(block, address);
  }

  /** What it has no word of is no part of the address. */
  find(block: AddressBlock, found: Address): void {
    // A hit takes back an earlier "none fits", so the fields that come from the search are locked
    // again.
    this.unfound.delete(block.kind);
    // The found address replaces the old one whole, except for the country, which is spread in
    // last and so wins over the one found. Only a missing country falls back to the market's; an
    // empty one stays, and counts as local anyway.
    const { countryName } = this.addresses.addressDetails[block.kind] ?? {};
    this.writeAll(block, { ...found, countryName: countryName ?? this.rules.demographic_CountryName });
  }

  /**
   * Marks in `left` and `unfound` stay. They do no harm while the optional block is blank, but
   * count again once something is written there.
   */
  remove({ kind }: AddressBlock): void {
    this.addressesChange.emit(withoutAddress(this.addresses, kind));
  }

  /**
   * The held state goes along so that turning the switch there and back can end where the bank has
   * it, even if letters went to a third address.
   */
  turnLetters(mail: MailSwitch, isOn: boolean): void {
    this.addressesChange.emit(switched(this.addresses, mail, isOn, this.held));
  }

  /**
   * Common end of write, pick and find. In a block with a street field, `rewritten` drops the
   * address lines. If the parts then equal the held ones, it returns the held object, lines
   * included, so undoing an edit leaves no change behind.
   */
  private writeAll(block: AddressBlock, written: Address): void {
    const { kind } = block;
    const address = rewritten(block, written, this.held.addressDetails[kind]);
    this.addressesChange.emit(withAddress(this.addresses, kind, address));
  }
}
