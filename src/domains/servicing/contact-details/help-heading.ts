/*
 * Shows a title and, where `about` names a subject, a help button that opens a sheet with the
 * texts for it. `isExplaining` is the sheet's state: the button sets it and the sheet's `no`
 * clears it.
 */
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { Texts } from './texts';

/** The heading of a part of the form. Where there is more to know about it, an icon beside it opens that. */
@Component({
  selector: 'help-heading',
  imports: [controls],
  template: `
    <h2>{{ title }}</h2>
    @if (help; as help) {
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="title + ': ' + texts.Lbl_DemoEdit_Help"
        (click)="isExplaining = true"
      >
        <line-icon name="help" />
      </button>
      <question-sheet
        [status]="isExplaining"
        [title]="help.title"
        [text]="help.text"
        [noText]="texts.Demo_Lvq_Txt_DemoEdit_Help_Close"
        (no)="isExplaining = false"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      align-items: center;
      margin-top: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class HelpHeading {
  @Input({ required: true }) texts!: Readonly<Texts['DemoUpdate_200']>;
  @Input({ required: true }) title!: string;
  @Input() about?: 'Email' | 'Contact' | 'Address';
  protected isExplaining = false;

  /**
   * `Email` reads `Txt_DemoEdit_Email_Help_Title` and `Txt_DemoEdit_Email_Help_Desc`, so a new
   * subject needs both texts. Without `about` this is undefined, and the template draws neither
   * button nor sheet.
   */
  protected get help() {
    const { about, texts } = this;
    return (
      about && {
        title: texts[`Txt_DemoEdit_${about}_Help_Title`],
        text: texts[`Txt_DemoEdit_${about}_Help_Desc`],
      }
    );
  }
}
